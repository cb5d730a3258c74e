// A save is first due, then out, then answered. Only one is out at a time; what changes meanwhile makes the next due.
#include "base/yard/Saving.h"

#include "base/QUESTS.h"
#include "base/SaveRecord.h"
#include "base/UPDATES.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/Placing.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/drills/WMATTACK.h"
#include "battle/units/UnitsArmy.h"
#include "buildings/BuildingBase.h"
#include "core/global/Armies.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/Player.h"
#include "core/global/Settings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceManager.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

#include <ranges>

using namespace platform;

namespace {

constexpr int usualSaveDelay = 2, usualPageInterval = 25;
/// A fight never comes to rest, so its changes go out after so many seconds at the latest.
constexpr int longestUnsavedAttack = 15, longestUnsavedComputerFight = 20;
/// After so many calls of `SaveB`, a save that is still out is given up.
constexpr int mostSaveTries = 10;

int trySaveCount = 0;
std::int64_t _lastSaveRequest = 0, _lastSaved = 0; ///< by the game clock
bool _saveOver = false;                            ///< from the last save of an attack on
int _lastPaged = 0;                                ///< seconds since the last answer to an update-save
bool _paging = false;                              ///< until the next one

int flagOr(const char* name, int usual) {
    const int flag = GLOBAL::FlagGet(name);
    return flag != 0 ? flag : usual;
}

bool isTimeToPage() {
    const int interval = flagOr("pageinterval", usualPageInterval);
    return _lastPaged >= interval && !_paging && !BASE::_saving && GLOBAL::Timestamp() - _lastSaved >= interval;
}

bool isTimeToSave() {
    const int delay = flagOr("savedelay", usualSaveDelay);
    const std::int64_t requestAge = GLOBAL::Timestamp() - _lastSaveRequest;
    const std::int64_t saveAge = GLOBAL::Timestamp() - _lastSaved;
    if (GLOBAL::_mode == Mode::Attack)
        return requestAge > 2 * delay || saveAge > longestUnsavedAttack;
    if (GLOBAL::_mode == Mode::WmAttack || GOGOBAR::_attacking)
        return requestAge > 2 * delay || saveAge > longestUnsavedComputerFight;
    // What has changed while a save was out waits for its answer first, however late that comes.
    const std::int64_t waited = std::min(requestAge, saveAge);
    return (waited >= delay && waited <= 3 * delay) || BASE::_loadBase;
}

bool isBuildingOnTheMove() {
    return std::ranges::any_of(BASE::_buildingsAll | std::views::values, &BuildingBase::isOnTheMove);
}

bool isFightOnOwnBase() {
    return GOGOBAR::isDrilling() || WMATTACK::_inProgress;
}

/// `Save` takes no request after the last one of an attack, but that one may have to be made again.
void makeDue() {
    _lastSaveRequest = GLOBAL::Timestamp();
    ++BASE::_saveCounterA;
}

bool dropDueRequests() {
    BASE::_saveCounterB = BASE::_saveCounterA;
    return false;
}

/// A building that reaches off the map goes back to where it stood at the save before. Mines may lie out there.
void restorePosition(BuildingBase& building) {
    const auto before = GLOBAL::_buildingsAllOnInit.find(building._id);
    if (building._type != BuildingType::Mine && before != GLOBAL::_buildingsAllOnInit.end() &&
        BASE::BuildBlockers(building, {.ignoreTiles = true}))
        building.setPosition(before->second);
}

void notePositions() {
    std::map<int, Point> positions;
    for (const auto& [id, building] : BASE::_buildingsAll) {
        if (isHome())
            restorePosition(*building);
        positions[id] = building->position();
    }
    GLOBAL::_buildingsAllOnInit = std::move(positions);
}

/// From here on, changes are counted anew.
void beginNewDeltas() {
    BASE::CalcResources();
    BASE::SaveDeltaResources();
    if (GLOBAL::_mode == Mode::Build)
        return;
    ATTACK::SaveDeltaLoot();
    GLOBAL::SaveAttackersDeltaResources();
}

SaveRecord makeSaveRecord() {
    SaveRecord record{.isCampaignAttack = GLOBAL::_mode == Mode::WmAttack && GLOBAL::_advancedMap == 0,
                      .appliedupdates = UPDATES::exportAppliedUpdates()};
    if (isHome())
        record.quests = QUESTS::Export();
    if (BASE::_baseID != BASE::home)
        return record;
    record.selfInfo = {.points = BASE::_basePoints,
                       .basevalue = BASE::_baseValue,
                       .aiattacks = WMATTACK::Export(),
                       .monsterbaiter = GOGOBAR::Export()};
    if (isHome())
        record.selfInfo->stats = {GLOBAL::_whatsnewid, GLOBAL::_otherStats};
    return record;
}

void takeNews(const SaveAnswer& answer) {
    if (answer.credits)
        BASE::noteCredit(*answer.credits);
    BASE::_isProtected = answer.protectedUntil;
    if (answer.fan)
        QUESTS::_global["bonus_fan"] = 1;
    if (answer.bookmarked)
        QUESTS::_global["bonus_bookmark"] = 1;
    UPDATES::Process(answer.updates);
}

} // namespace

void BASE::Save(Urgency urgency) {
    if (_saveOver)
        return;
    makeDue();
    if (urgency == Urgency::AtOnce)
        SaveB();
}

void BASE::saveEndOfAttack() {
    if (std::exchange(_saveOver, true))
        return;
    makeDue();
    SaveB();
}

void BASE::Tick() {
    Units::healTick();
    BaseLevel();
    if (isSaveDue() && isTimeToSave())
        SaveB();
    if (isTimeToPage())
        Page();
    ++_lastPaged;
}

bool BASE::SaveB() {
    // Every selected building is on the move, so what is due is not dropped but waits until it has been put down.
    if (isBuildingOnTheMove()) {
        _lastSaveRequest = GLOBAL::Timestamp();
        return false;
    }
    if (trySaveCount > mostSaveTries) {
        trySaveCount = 0;
        _saving = false;
    }
    ++trySaveCount;
    if (isFightOnOwnBase() || isView(GLOBAL::_mode) || _loading)
        return dropDueRequests();
    if (_saving)
        return false;
    if (GLOBAL::_catchup)
        return dropDueRequests();

    _saving = true;
    _saveCounterB = _saveCounterA;
    if (reportsChanges())
        CommunicateWatcher::requestBaseBattleModify();
    CalcBaseValue();
    notePositions();
    beginNewDeltas();
    GLOBAL::_timePlayed = 0;
    CommunicateWatcher::requestSave(makeSaveRecord());
    return true;
}

void BASE::saveProcess(const SaveAnswer& answer) {
    _saving = false;
    trySaveCount = 0;
    GLOBAL::CleanAttackersDeltaResources();
    CleanDeltaResources();
    if (GLOBAL::_mode != Mode::Build)
        ATTACK::CleanLoot();
    _lastSaved = GLOBAL::Timestamp();
    takeNews(answer);

    // What has changed since this save was made would be lost with the base, and the way home waits for an attack's
    // last.
    const bool isNextOut = isSaveDue() && (_loadBase || _saveOver) && SaveB();
    if (_loadBase && !isNextOut)
        LoadBaseB();
}

void BASE::updateSaveProcess(const UpdateSaveAnswer& answer) {
    _lastPaged = wholePartInt(Random::shared().between(0, 5));
    _paging = false;
    GLOBAL::SetFlags(answer.flags);
    GLOBAL::_unreadMessages = answer.unreadmessages;
    takeNews(answer);
    // While a save is due, the stock here holds changes of which the server may not have heard.
    if (isHome() && !isSaveDue()) {
        setStock(Resource::Metal, answer.r1.value_or(_resources.r1));
        setStock(Resource::Oil, answer.r2.value_or(_resources.r2));
    }
    if (answer.giftsentcount)
        QUESTS::_global["bonus_gifts"] = *answer.giftsentcount;
    QUESTS::Check();
}

void BASE::Page() {
    _paging = true;
    const Mode mode = isAttack(GLOBAL::_mode) ? Mode::Attack : isView(GLOBAL::_mode) ? Mode::View : GLOBAL::_mode;
    CommunicateWatcher::requestUpdateSave({{"baseid", _loadedBaseID},
                                           {"version", GLOBAL::_version},
                                           {"appliedupdates", UPDATES::exportAppliedUpdates()},
                                           {"type", nameOf(mode)}});
}

std::vector<ArmyRecord> BASE::AttackerCreaturesExport() {
    std::vector<ArmyRecord> army = GLOBAL::_attackerCreatures["defaults"];
    std::erase_if(army, [](const ArmyRecord& unit) { return unit.health == 0; });
    for (ArmyRecord& unit : army)
        unit.type = unit.type < 0 ? -unit.type - 1 : unit.type;
    return army;
}

bool BASE::CanSave() {
    return !GLOBAL::_catchup && !_saving && !_loading && isHome();
}

bool BASE::_blockSave() {
    return isFightOnOwnBase() || isBuildingOnTheMove();
}

bool BASE::reportsChanges() {
    const bool isDefending = DefenceManager::getInstance().isStart || DefenceClass::isInDenfece;
    return isHome() && !_loading && TUTORIAL::_completed && !GOGOBAR::isDrilling() && !isDefending;
}

// ---- What happens to it ----

void BASE::beginSaving() {
    _lastSaved = GLOBAL::Timestamp();
    Save();
}

void BASE::endSaving() {
    _saveCounterA = _saveCounterB = 0;
    _saving = _saveOver = _paging = false;
    _lastSaved = _lastPaged = 0;
}

void BASE::saveFailed() {
    if (std::exchange(_saving, false))
        makeDue();
}

void BASE::lineIsBack() {
    const bool wasUnsaved = !isSaved();
    _saveCounterA = _saveCounterB = 0;
    _saving = false;
    if (wasUnsaved)
        makeDue();
}
