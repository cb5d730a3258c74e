// Every change of base takes one road: LoadBase saves what is being left, LoadBaseB enters the new mode, Load empties
// the map and asks the server. The answer goes on in Loading.cpp.
#include "base/yard/Switching.h"

#include "base/QUESTS.h"
#include "base/UPDATES.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/EnterMode.h"
#include "base/yard/LastSave.h"
#include "base/yard/Loading.h"
#include "base/yard/Placing.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/UIManager.h"
#include "battle/drills/WMATTACK.h"
#include "battle/effects/FX.h"
#include "battle/effects/Fire.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsSearch.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/Player.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "display/BuildingOverlay.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "features/defence/DefenceManager.h"
#include "features/generals/AdmiralActions.h"
#include "features/world/CampaignStage.h"
#include "features/world/MAPROOM.h"
#include "features/world/WorldExchanges.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/time/Clock.h"
#include "ui/Dialogs.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

// The save's answer normally goes on to LoadBaseB. If none has come after this time, the timer
// does so itself and notes the base as left unsaved.
constexpr Duration patienceForSave = 10s;
Timer saveDeadline;

/// The advanced world map knows no computer bases of its own kind.
Mode modeToAskFor() {
    if (GLOBAL::_advancedMap == 0)
        return GLOBAL::_mode;
    // Only the request is made coarser. GLOBAL::_mode keeps the exact mode, which the rest of the
    // game goes on reading.
    if (isAttack(GLOBAL::_mode))
        return Mode::Attack;
    return isView(GLOBAL::_mode) ? Mode::View : GLOBAL::_mode;
}

/// Darker than for other waits: the map goes, and another one comes.
void coverMap() {
    PLEASEWAIT::Show(WaitText::RandomTip, Dim::Dark);
}

void removeBuildings() {
    // Walks over a copy, so that a building which takes itself out of _buildingsAll while it is
    // cleaned cannot upset the loop.
    for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsAll))
        building->Clean();
    for (BASE::BuildingMap* buildings :
         {&BASE::_buildingsAll, &BASE::_buildingsMain, &BASE::_buildingsWalls, &BASE::_buildingsTowers,
          &BASE::_buildingsStorage, &BASE::_buildingsCatchup, &BASE::_buildingsFast})
        buildings->clear();
    Buildings::Clear();
    BASE::_buildingsStored.clear();
    BASE::movingBuildings.clear();
    GLOBAL::_buildingsAllOnInit.clear();
    GLOBAL::_selectedBuilding = GLOBAL::_newBuilding = GLOBAL::_rallyPointSelectedBuilding = {};
    GLOBAL::Clear();
}

} // namespace

// There are three ways on from here: after a save begun here, after a save that was already under
// way, or at once. In the first two the target stays parked in _loadBase until the save's answer
// or the deadline picks it up.
void BASE::LoadBase(const std::string& baseId, Mode mode) {
    SOUNDS::StopAll();
    if (_loading)
        return;
    // Parked before anything is sent, so that the answer and the timer both find it. The own base
    // is entered in Build mode whatever was passed. A further call during the wait replaces the
    // target.
    _loadBase = {baseId, baseId == home ? Mode::Build : mode};
    // A further call does not extend the wait: one made 6 seconds after the first still has only 4
    // seconds to go.
    if (!saveDeadline.isRunning())
        saveDeadline.once(patienceForSave, [] {
            _leftUnsaved = true;
            LoadBaseB();
        });

    const bool savesFirst = isHome() && GLOBAL::_advancedMap == 0;
    if (savesFirst) {
        BuildingDeselect(); // a building on the move holds the save back
        coverMap();
        Save(Urgency::AtOnce);
    }
    // Must come before LoadBaseB: the check reports only while the mode is still that of the own
    // base, and Cleanup later removes the units it counts.
    GLOBAL::forcePeopleCheck();
    if (!savesFirst && !_saving)
        LoadBaseB();
}

// The exchange empties the slot, so of the save's answer and the timer only the first starts a
// load. It also keeps the target in a local, because GLOBAL::Setup ends in BASE::Setup, which
// resets _loadBase before Load reads the id. The mode has to be set first, since Load asks for a
// base in the present mode.
void BASE::LoadBaseB() {
    if (const std::optional<ParkedLoad> load = std::exchange(_loadBase, {})) {
        GLOBAL::Setup(load->mode);
        Load(load->baseId);
    }
}

void BASE::Setup() {
    // A timer left running would fire on the next base and mark it as left unsaved.
    saveDeadline.stop();
    _loadBase.reset();
    endSaving();
    _isProtected = _isProtectedWM = _damagedBaseWarnTime = 0;
    _deltaResources = _savedDeltaResources = {};
    GLOBAL::Clear();
    UIManager::clear();
    Units::LoadAIType();
}

void BASE::Load(const std::string& baseId) {
    GameExitPlatform::setNeedSave(lastSave);
    // From here on LoadBase, CheckBaseHelp and BeginAttack turn back, so no second change of base
    // can start on a half-empty map.
    _loading = true;
    _baseID = baseId;
    takeLevel(0);

    GLOBAL::WaitHide();
    Cleanup();
    // The count is read before it is raised: the first load sees 0 and shows no cover, the second
    // sees 1 and does.
    if (GLOBAL::_loadCount++ > 0) // the loading screen covers the first
        coverMap();
    POPUPS::Setup();
    GMainDisplay::Clean();
    ATTACK::Setup();
    QUESTS::Setup();
    UPDATES::Setup();
    BuildingOverlay::Clear();
    Fire::Clear();

    GLOBAL::_catchup = true;
    // Sent last, so that the answer meets a map that is already empty.
    CommunicateWatcher::requestLoad(baseId, modeToAskFor());
}

void BASE::Cleanup() {
    _catchUpPass.endLifetime();
    DefenceManager::getInstance().clear();
    PATHING::quadMap.clear();
    MAP::hideCanNotPutTroopsArea();
    Units::Clear();
    Projectiles::Clear();
    FX::Clear();
    renewLayers();
    removeBuildings();
    WMATTACK::_inProgress = false;
    // Setup clears these too, but Load can also be called without it.
    _deltaResources = _savedDeltaResources = {};
}

void BASE::friendVisitedSucc(const BaseObject& base) {
    MAPROOM::scout(base);
}

void BASE::CheckBaseHelp() {
    if (_helpVisits.empty() || _loading)
        return;
    // A copy, because the erase below moves the next entry into the front's place.
    const std::string helped = _helpVisits.front();
    _helpVisits.erase(_helpVisits.begin());
    if (_blockSave())
        return;
    // The way home needs no lookup and saves as any other change does. A friend's base must first
    // be found by the server.
    if (helped == home)
        LoadBase();
    else
        CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, helped, helped);
}

void BASE::BeginAttack(Mode mode, StormCard card) {
    if (_loading)
        return;
    // Set before the server agrees, because attackProcess goes by this mode: permission that
    // arrives when the mode is no longer an attack is ignored.
    GLOBAL::_mode = mode;
    ATTACK::sendArmyCount = ATTACK::MAX_ATTACK_TIME;
    ATTACK::finalAttackTime = ATTACK::_countdown;
    GLOBAL::attackTickStart = false;
    UIManager::showSendTroops();
    CommunicateWatcher::requestAttack(AttackMessage::Start, card);
    if (mode == Mode::WmAttack)
        PlayerGuideLog::getInstance().log("fightPVE1", std::to_string(GLOBAL::pveLevel));
    AdmiralSystem::openAttackPanel();
}

void BASE::attackProcess() {
    if (!isAttack(GLOBAL::_mode))
        return;
    GLOBAL::WaitHide();
    ATTACK::Start();
    _loading = false;
}
