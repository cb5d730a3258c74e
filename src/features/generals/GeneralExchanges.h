#pragma once

#include "features/generals/rules/AdmiralTypes.h"

#include <string>
#include <vector>

/// Generals: looking at them, recruiting, and all that is done with them. The answers go to `AdmiralSystem`.
namespace CommunicateWatcher {

void requestOwnGenerals();
void requestCommandCentre();
/// Those whom that player has posted; the answer goes on to the rank lists.
void requestGeneralsOf(const std::string& userId);

struct Visit {
    int scene = 0; ///< or `AdmiralTypes::soulExchange`
    bool isFree = false;
    int price = 0;
    int ticket = 0;
};
void sendAdmiralVisit(const Visit& visit);
bool awaitsVisit();

struct GeneralOperation {
    AdmiralOpt type;
    int id = 0;
    int otherID = 0;
    int itemID = 0;
    int costSoul = 0;
    int addProp = 0;
};
void sendAdmiralOpt(const GeneralOperation& operation);
void sendBanishSeveral(const std::vector<int>& ids);

struct SkillOperation {
    SkillOpt type;
    int admiralid = 0;
    int skillid = 0;
    int learnskill = 0; ///< this and the next are records of the bag
    int expendskill = 0;
};
void sendAdmiralSkillOpt(const SkillOperation& operation);

/// Its rows of the handler table.
void bindGeneralHandlers();

} // namespace CommunicateWatcher
