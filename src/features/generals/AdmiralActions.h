#pragma once

#include "features/generals/AdmiralOptData.h"

#include <optional>

/// What the player can do with generals. The server keeps them all: nothing changes but by its answers.
namespace AdmiralSystem {

void opeAdmiralWindow();
void openAdmiralCenterWindow();
void openAdmiralAddWindow(const AdmiralOptData& general, BattleAbility ability);
void openAdmiralAddEXPWindow(const AdmiralOptData& general);
void openAdmiralDelWindow(const AdmiralOptData& general);

/// The one whom the window of the own generals shows, also after it has closed.
const std::optional<AdmiralOptData>& getCurrentOptAdmiral();
void selectCurrentAdmiral(const AdmiralOptData& general);

/// These two do nothing while one of them waits for its answer.
void exploreAdmiral(int scene);
void chargeAdmiral();

void admiralPosition(const AdmiralOptData& general, AdmiralOpt postOrTakeOff);
void admiralChangeOrPos(const AdmiralOptData& general, const std::optional<AdmiralOptData>& onTheSlot);
void admiralDel(const AdmiralOptData& general);
void transAdniral(const AdmiralOptData& giver, const AdmiralOptData& receiver);
void addExp(const AdmiralOptData& general, int itemId);
void addAdmiralAbility(const AdmiralOptData& general, BattleAbility ability, int points, int soul);

/// Books are named by their records in the bag. These two tell the player if the general's level is too low.
void learnSkill(const AdmiralOptData& general, const SkillBookInfoData& book, int bookRecord);
void raiseSkill(const AdmiralOptData& general, const AdmiralSkillOptData& skill, int bookRecord = 0);

/// The panel that sets both sides' generals against each other. A second start only closes it.
void openAttackPanel();
void closeAttackPanel();

} // namespace AdmiralSystem
