#pragma once

#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralOptData.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

namespace wire {
class RseAdmiralOpen;
} // namespace wire

/// The own generals, known once the hub or the command centre was opened.
namespace AdmiralSystem {

bool visitDataLoaded();
int getAdmiralCount();
/// Those who are posted first; then by quality, experience and id.
Generals getAdmiralList();
Generals getAdmiralListWithOutPos();
std::optional<AdmiralOptData> getAdmiralOptDataByGeneralId(int id);
/// All of the table, without records.
Generals getAllAdmiralList();
/// The same; those whom the player has ever had are open.
Generals getCollectList();

/// One, until the server has told.
int getVisitCurCountByIndex(int scene);
/// By the server's clock.
std::int64_t getVisitFinishTimeByIndex(int scene);

bool getScene3HasCreditExplore();
/// The price of a general in soul.
int getChargeSoul();

/// Whether a paid visit to that scene spends a ticket first.
inline std::array<bool, AdmiralTypes::sceneCount> selectItemList{true, true, true};

// What the server's answers change

struct Visits {
    std::vector<int> freeVisitCnt, finishVisitTime; ///< by scene
    bool hasCreditVisit = false;
};
void storeVisits(Visits visits);
void storeOwnGenerals(const wire::RseAdmiralOpen& answer);
/// The very first general.
void startCollection(int admiralId);
void processCollectList(int admiralId);
enum class ListChange { Remove = -1, Merge = 0, Append = 1 };
/// A record is merged into the own list and the own line-up, where they hold that general.
void changeAdniralList(ListChange change, const wire::AdmiralData& record);
void remove(int admiralId);

} // namespace AdmiralSystem

namespace GLOBAL {

inline int yesterdayBuyTimesNum = 0, todayBuyTimesNum = 0;

} // namespace GLOBAL
