/*
 * Holds the player's own generals, the ids ever collected and the state of visits, and builds
 * lists from them afresh at each query. storeOwnGenerals replaces the records and the collection
 * as a whole, while changeAdniralList applies one change at a time. A change to a posted general
 * is carried on into the line-up, the skills that count and the stats on the map.
 */
#include "features/generals/AdmiralStaff.h"

#include "core/global/Player.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AllTechLogic.h"
#include "generals.pb.h"

#include <tuple>

namespace {

// Set by the first full answer and not cleared here.
bool _isLoaded = false;
AdmiralSystem::Records _own;
std::vector<int> _collectLst; ///< all whom the player has ever had
AdmiralSystem::Visits _visits;
int _soul4Admiral = 0;

// The server's list may be shorter than the number of scenes; a scene beyond its end counts as 0.
// The scene must not be negative.
int entryOfScene(const std::vector<int>& entries, int scene) {
    return scene < std::ssize(entries) ? entries[scene] : 0;
}

/// The record that is held stays the same object, so that the windows which share it follow.
void synAdmiralData(const AdmiralSystem::Records& records, const wire::AdmiralData& received) {
    if (const auto held = std::ranges::find(records, received.admiralid(), &wire::AdmiralData::admiralid);
        held != records.end())
        **held = received;
}

// The own list and the line-up are separate, so both take the record. The skills are chosen before
// the bonuses are updated, since the stats read then draw on that choice.
void merge(const wire::AdmiralData& record) {
    synAdmiralData(_own, record);
    // A general off duty gives no bonuses, so the work ends here, before the line-up pointer is
    // used.
    if (!AdmiralSystem::checkHasPostion(record.admiralid()))
        return;
    synAdmiralData(*AdmiralSystem::getMyAdmiralData(), record);
    AdmiralSkillSystem::processSkillData(BASE::_loginID, AdmiralSystem::known(AdmiralSystem::getMyAdmiralData()));
    AllTechLogic::updateBufProperties();
}

} // namespace

// ---- Lists ----

bool AdmiralSystem::visitDataLoaded() {
    return _isLoaded;
}

// Counts disabled generals too, so it can exceed the length of getAdmiralList.
int AdmiralSystem::getAdmiralCount() {
    return static_cast<int>(_own.size());
}

Generals AdmiralSystem::getAdmiralList() {
    Generals generals = enabled(&_own);
    // The tuple is compared from left to right, highest first: use type 1 with quality 2 comes
    // before use type 0 with quality 5. The id settles what is otherwise equal.
    std::ranges::sort(generals, std::greater(), [](const AdmiralOptData& general) {
        return std::tuple(general.serverData->usetype(), general.dataBase->quality, general.exp(), general.id());
    });
    return generals;
}

Generals AdmiralSystem::getAdmiralListWithOutPos() {
    Generals generals = getAdmiralList();
    std::erase_if(generals, std::mem_fn(&AdmiralOptData::isPosted));
    return generals;
}

std::optional<AdmiralOptData> AdmiralSystem::getAdmiralOptDataByGeneralId(int id) {
    const Generals generals = enabled(&_own);
    const auto general = std::ranges::find(generals, id, &AdmiralOptData::id);
    return general == generals.end() ? std::nullopt : std::optional(*general);
}

Generals AdmiralSystem::getAllAdmiralList() {
    Generals generals;
    // The row has to be a reference, because its address is kept in the result.
    for (const AdmiralBaseData& row : AdmiralBaseData::getAllAdmiralList()) {
        if (row.enable)
            generals.push_back({.dataBase = &row});
    }
    return generals;
}

Generals AdmiralSystem::getCollectList() {
    Generals generals = getAllAdmiralList();
    for (AdmiralOptData& general : generals)
        general.isOpen = std::ranges::count(_collectLst, general.id()) > 0;
    return generals;
}

// ---- Visits ----

int AdmiralSystem::getVisitCurCountByIndex(int scene) {
    return _isLoaded ? entryOfScene(_visits.freeVisitCnt, scene) : 1;
}

std::int64_t AdmiralSystem::getVisitFinishTimeByIndex(int scene) {
    // A time in the past makes a visit look finished until the answer comes.
    constexpr int longAgo = 100;
    return _isLoaded ? entryOfScene(_visits.finishVisitTime, scene) : longAgo;
}

bool AdmiralSystem::getScene3HasCreditExplore() {
    return _visits.hasCreditVisit;
}

int AdmiralSystem::getChargeSoul() {
    return _soul4Admiral;
}

// ---- Changes ----

void AdmiralSystem::storeVisits(Visits visits) {
    // This does not mark the data as loaded: counts and times stored here show only once
    // storeOwnGenerals has run.
    _visits = std::move(visits);
}

void AdmiralSystem::storeOwnGenerals(const wire::RseAdmiralOpen& answer) {
    _isLoaded = true;
    _soul4Admiral = answer.soul4admiral();
    _collectLst.assign(answer.collectlst().begin(), answer.collectlst().end());
    // New objects are made here, so whoever still holds a former record no longer follows it.
    _own.clear();
    for (const wire::AdmiralData& record : answer.admiral())
        _own.push_back(std::make_shared<wire::AdmiralData>(record));
}

void AdmiralSystem::startCollection(int admiralId) {
    _collectLst = {admiralId};
}

void AdmiralSystem::processCollectList(int admiralId) {
    if (std::ranges::count(_collectLst, admiralId) == 0)
        _collectLst.push_back(admiralId);
}

void AdmiralSystem::changeAdniralList(ListChange change, const wire::AdmiralData& record) {
    if (change == ListChange::Merge)
        return merge(record);
    if (change == ListChange::Remove)
        return remove(record.admiralid());
    // No search for an existing record is made, so the general must be new to the list.
    _own.push_back(std::make_shared<wire::AdmiralData>(record));
    processCollectList(record.admiralid());
}

void AdmiralSystem::remove(int admiralId) {
    // The collection keeps the id, since it tells who was ever owned.
    std::erase_if(_own, [&](const auto& record) { return record->admiralid() == admiralId; });
}
