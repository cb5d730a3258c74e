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

namespace GLOBAL {

inline int yesterdayBuyTimesNum = 0, todayBuyTimesNum = 0;

} // namespace GLOBAL

/// The own generals, known once the hub or the command centre was opened.
namespace AdmiralSystem {

/// Those who are posted first; then by quality, experience and id.
Generals getAdmiralList();
Generals getAdmiralListWithOutPos();
std::optional<AdmiralOptData> getAdmiralOptDataByGeneralId(int id);
/// All of the table, without records; those whom the player has ever had are open.
Generals getCollectList();

int getVisitCurCountByIndex(int scene);
/// By the game clock.
std::int64_t getVisitFinishTimeByIndex(int scene);

inline bool _isLoaded = false;

inline bool visitDataLoaded() {
    return _isLoaded;
}
inline Records _own;
inline int getAdmiralCount() {
    return static_cast<int>(_own.size());
}
inline int _soul4Admiral = 0;
/// The price of a general in soul.
inline int getChargeSoul() {
    return _soul4Admiral;
}

/// Whether a paid visit to that scene spends a ticket first.
inline std::array<bool, AdmiralTypes::sceneCount> selectItemList{true, true, true};

void storeOwnGenerals(const wire::RseAdmiralOpen& answer);
void append(const wire::AdmiralData& record);
/// Into the own list and the own line-up, where they hold that general.
void merge(const wire::AdmiralData& record);
void remove(int admiralId);

struct Visits {
    std::vector<int> freeVisitCnt, finishVisitTime; ///< by scene
    bool hasCreditVisit;
};
inline std::vector<int> _collectLst;
inline Visits _visits{};
inline bool getScene3HasCreditExplore() {
    return _visits.hasCreditVisit;
}

} // namespace AdmiralSystem
