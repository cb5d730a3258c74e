// First all the actions that there are, then which building is offered which.

#include "base/windows/BuildingActions.h"

#include "base/BuildingOptions.h"
#include "base/ShortagePopups.h"
#include "base/defences/MineAndTowerExchanges.h"
#include "base/defences/MineFactory.h"
#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/drills/GOGOBAR.h"
#include "buildings/kinds/BuildingLoot.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PowerPlant.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "features/generals/AdmiralActions.h"
#include "features/guild/GuildInfoManager.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StorePurchases.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/world/MAPROOM.h"
#include "launcher/GlobalConfig.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

#include <ranges>

using namespace platform;

namespace {
namespace actions {

using enum BuildingAction::Look;
using List = std::vector<BuildingAction>;

// ---- What they do, where that takes more than a call ----

void collectFromAll(BuildingBase&) {
    // The building whose button was pressed plays no part: the loop goes over all buildings, and
    // the cast skips those that are not harvesters.
    for (const auto& building : BASE::_buildingsAll | std::views::values)
        if (auto* harvester = building->as<BuildingResource>())
            harvester->sendBank();
}

/// The work may have ended since the button appeared; the store has boosts for what these buildings do next.
void speedUpWork(BuildingBase& building) {
    // The state is tested again at the click, not taken from the moment when the button was made.
    // A building that is neither under repair nor at work gets the store's base tab if it is a
    // producer, an academy or a harvester; for others the click does nothing.
    if (building._repairing || building.isUnderWork())
        STORE::QuickSpeedup(building);
    else if (BASE::IsProducerType(building._type) || BASE::IsAcademyType(building._type) ||
             building._class == BuildingKind::Resource)
        STORE::ShowB(STORE::Tab::Base);
}

void offerUpgrade(BuildingBase& building) {
    // The upgrade button is offered without looking at the cost, so a building that has no further
    // upgrade to pay for ends up here and shows its description as a tip instead.
    if (building.UpgradeCost())
        BuildingOptions::Show(building);
    else
        TextTipManager::getInstance().addTip(building.Description());
}

void switchOverdrive(BuildingBase& plant) {
    // Serves both `overdrive` and `stopOverdrive`: the same request is sent either way, with no
    // direction in it. The cast is not checked, so offer these actions only to a Building6.
    plant.as<Building6>()->sendOverdrive();
}

void openProduction(BuildingBase& producer) {
    // Shared by the airfield, the barracks and the war factory. The cast must succeed, so a new
    // entrance that uses this function needs a building that is a BuildingProducer.
    PRODUCTION::Show(*producer.as<BuildingProducer>());
}

// ---- Captions with figures ----

std::string amountToCollect(const BuildingBase& building) {
    const auto* heap = building.as<BuildingLoot>();
    // What is not a heap is taken for a harvester without a check, so this caption suits only the
    // two actions `collect` and `loot`, which are offered by building class.
    const int amount = heap ? heap->value() : building.as<BuildingResource>()->_stored;
    return Locales::Get("btn_bank", positional(amount));
}

std::string numberOfNextMine(const BuildingBase&) {
    // Counts the mine about to be placed, not those already there: with 3 flags and a limit of 10
    // the caption ends in "4/10". `whileIdle` offers the button only while a mine can be placed,
    // so the number is meant for that moment.
    return Locales::Get("btn_place_flag") + ' ' + std::to_string(MineFactory::_flagCount + 1) + '/' +
           std::to_string(MineFactory::_flagLimit);
}

std::string drawingsInUse(const BuildingBase& tower) {
    // Two lines: how the tower's drawing slots are used, then the usual caption.
    return DefenceDrawingInfoManager::getInstance().getBuildingGridUseInfoString(tower) + '\n' +
           Locales::Get("btn_defenceDrawings");
}

// ---- The actions ----

// clang-format off
constexpr BuildingAction
    collect{.key = "collect", .label = "btn_bank", .icon = "collect",
            .run = [](BuildingBase& harvester) { harvester.as<BuildingResource>()->sendBank(); },
            .look = Inviting, .text = amountToCollect},
    collectAll{"collectall", "btn_bankall", "collectAll", collectFromAll, Inviting},
    loot{.key = "loot", .label = "btn_bank", .icon = "collect",
         .run = [](BuildingBase& heap) { heap.as<BuildingLoot>()->PickWorker(); },
         .look = Inviting, .text = amountToCollect},

    repair{"repair", "ui_worker_stacktitle_repairing", "repair", [](BuildingBase& building) { building.Repair(); }},
    repairAll{"repairall", "btn_repairall", "repairall", [](BuildingBase&) { POPUPS::DisplayRepairAll(); }},
    speedUp{"sp", "btn_speedup", "speedup", speedUpWork},
    cancelBuild{"cancelbuild", "btn_cancel_build", "close", [](BuildingBase& site) { site.BuildCancel(); }, Drastic},
    cancelUpgrade{"cancelupgrade", "btn_cancel_upgrade", "cancelupgrade",
                  [](BuildingBase& site) { site.UpgradeCancel(); }, Drastic},
    upgrade{"upgrade", "btn_upgrade", "upgrade", offerUpgrade},
    help{.key = "help", .label = "btn_help", .run = [](BuildingBase& building) { building.Help(); }},

    overdrive{"overdrive", "btn_overdrive", "power", switchOverdrive, Drastic},
    stopOverdrive{"overdrive", "btn_stop_overdrive", "stopoverload", switchOverdrive, Drastic},
    rally{"rally", "btn_set_rally_point", "flag",
          [](BuildingBase& producer) { producer.as<BuildingProducer>()->SetRallyPoint(); }, Inviting},

    upgradeAll{"upgradeall", "btn_upgradeall", "upgradeall", [](BuildingBase&) { STORE::ShowB(STORE::Tab::Base); }},
    moveInRow{.key = "moveInRow", .label = "btn_moveInRow", .icon = "moverow", .run = BASE::MoveInRow,
              .keepsPopUpOpen = true},
    rotate{.key = "rotate", .label = "btn_rotate", .icon = "refresh",
           .run = [](BuildingBase& lead) { lead.rotateBuildingsInRow(); }, .keepsPopUpOpen = true},
    arrange{.key = "arrange", .label = "btn_arrange", .icon = "arrange",
            .run = [](BuildingBase& lead) { lead.arrangeBuildingsInRow(); }, .keepsPopUpOpen = true},

    placeMine{.key = "placemine", .label = "btn_place_flag", .icon = "placeMine",
              .run = [](BuildingBase&) { MineFactory::PlaceMine(); }, .look = Inviting, .text = numberOfNextMine},
    ejectAll{"ejectall", "btn_eject_all", "out",
             [](BuildingBase& bunker) { bunker.as<Building22>()->EjectAll(); }, Drastic},
    lightPower{"LightTower", "btn_addPower", "lightpiece",
               [](BuildingBase& tower) { CommunicateWatcher::requestLightPower(*tower.as<Building46>(), LightPowerOp::Open); },
               Inviting},
    remake{"aigoChange", "btn_change", "gear", [](BuildingBase& mortar) { mortar.as<Building20>()->showChangeWindow(); },
           Inviting},
    drawings{.key = "defenceDrawings", .label = "btn_defenceDrawings", .icon = "defenceDrawings",
             .run = DefenceDrawingInfoManager::onClickDefenceDrawingEntrance,
             .look = Inviting, .text = drawingsInUse},

    stance{"chooseDefenceMode", "btn_chooseDefenceMode", "shield",
           [](BuildingBase&) { WindowManager::getInstance().openWindow(WindowManager::DefenceModeWindow); },
           Inviting},
    generals{"generalCenter", "general_centerBtn", "generalCenter",
             [](BuildingBase&) { AdmiralSystem::openAdmiralCenterWindow(); },
             Inviting},
    guild{"openChatUI", "btn_guildEntrance", "guildEntrance",
          [](BuildingBase&) { GuildInfoManager::getInstance().openGuildWindow(); }, Inviting};
// clang-format on

/// The buildings that are entered, each through a button "Open".
constexpr struct {
    // Compared with the building's type in `whileIdle`. Each type stands here once; a second row
    // for the same type would give its building a second "Open" button.
    BuildingType type;
    // Becomes the key of the action, and so the name of its button. It differs from row to row
    // although caption and icon are the same, which lets one entrance be found by name.
    std::string_view key;
    // A plain function pointer, so the lambdas in the table cannot capture anything; whatever they
    // need must come from the building passed in or from global state.
    void (*open)(BuildingBase&);
} entrances[] = {
    {BuildingType::MineFactory, "minefactory", [](BuildingBase&) { MineFactory::Show(); }},
    {BuildingType::WarRoom, "map", [](BuildingBase&) { GLOBAL::ShowMap(); }},
    {BuildingType::Airfield, "airfield", openProduction},
    {BuildingType::Barracks, "barracks", openProduction},
    {BuildingType::WarFactory, "warfactory", openProduction},
    {BuildingType::DrillBar, "bar", [](BuildingBase&) { GOGOBAR::Show(); }},
    {BuildingType::Bunker, "bunker", [](BuildingBase& bunker) { bunker.as<Building22>()->showWindow(); }},
    {BuildingType::Academy, "academy", Academy::Show},
    {BuildingType::TechCentre, "techcenter", Academy::Show},
    {BuildingType::WeaponCentre, "weaponCenter", [](BuildingBase&) { WeaponCenterSystem::openWeaponCenter(); }},
};

// ---- Which building is offered which ----

bool isDamaged(const BuildingBase& building) {
    return building._hp < building._hpMax;
}

List whileRepairing() {
    // The count includes the selected building, which is itself damaged when this is called. Two
    // therefore means that at least one other needs repair, and only then is repairing all of them
    // worth a button.
    const auto damaged =
        std::ranges::count_if(BASE::_buildingsAll, [](auto& entry) { return isDamaged(*entry.second); });
    return damaged >= 2 ? List{speedUp, repairAll} : List{speedUp};
}

/// For a building that is whole, and on which no work is done.
List whileIdle(const BuildingBase& building) {
    using enum BuildingType;
    const BuildingType type = building._type;
    // The order of the statements below is the order of the buttons. Those that assign replace the
    // whole list, so they must stay ahead of those that append. A harvester ends up with
    // `collect`, `collectAll` and `upgrade`, the barracks with "Open", `upgrade` and `rally`.
    List list;
    if (building._class == BuildingKind::Resource)
        list = {collect, collectAll};
    if (type == PowerPlant)
        list = {overdrive};
    // The leading colons reach the class; the bare name means the building type here, because of
    // the `using enum` above.
    if (type == MineFactory && ::MineFactory::canPlaceMine())
        list = {placeMine};
    for (const auto& entrance : entrances)
        if (entrance.type == type)
            list.push_back({entrance.key, "btn_open", "enter", entrance.open});

    if (type != Mine)
        list.push_back(upgrade);
    // Goes by class, whereas moving in a row goes by type: a building of the wall class that is
    // not of type Wall gets the first button but not the second.
    if (building._class == BuildingKind::Wall)
        list.push_back(upgradeAll);
    if (type == Wall)
        list.push_back(moveInRow);
    if (type == Barracks || type == WarFactory)
        list.push_back(rally);
    // The cast yields null for other buildings, which skips them; an empty bunker has nobody to
    // eject.
    if (const auto* bunker = building.as<Building22>(); bunker && bunker->housed() > 0)
        list.push_back(ejectAll);
    return list;
}

List byState(const BuildingBase& building) {
    // From here on the first state that applies decides and the later ones are not looked at, so
    // the order of these tests is a ranking. Away from home it ends at once with `help`.
    if (!isHome())
        return {help};
    // Ahead of the damage test, so a damaged plant in overdrive must be stopped before `repair` is
    // offered. Once a repair is running, the test is passed over and the repair's own buttons
    // appear.
    if (building.isOverdriven() && !building._repairing)
        return {stopOverdrive};
    // Damage outranks building and upgrading: a damaged building in the middle of an upgrade shows
    // `repair`, not the buttons to speed up or cancel the upgrade.
    if (isDamaged(building))
        return building._repairing ? whileRepairing() : List{repair};
    // While a row of walls is being moved, these two take the place of the idle buttons. Both keep
    // the pop-up open, so they can be pressed repeatedly.
    if (building.movingInRow)
        return {rotate, arrange};
    // Until the tutorial is completed a building site can only be sped up, not cancelled.
    if (building._countdownBuild > 0)
        return TUTORIAL::_completed ? List{speedUp, cancelBuild} : List{speedUp};
    if (building.isUpgrading())
        return {speedUp, cancelUpgrade};
    return whileIdle(building);
}

/// These stay through damage and upgrades.
void addExtras(List& list, const BuildingBase& building) {
    using enum BuildingType;
    const BuildingType type = building._type;
    // Only first construction counts against it. A tower being upgraded still stands and keeps its
    // extra buttons.
    const bool stands = building._countdownBuild == 0;
    if (type == CommandCentre && GlobalConfig::GuideDefense)
        list.insert(list.end(), {stance, generals});
    // Needs both the general chat switch and the guild manager's consent; the switch is tested
    // first, so with chat off the manager is not asked.
    if (type == CommandCentre && GlobalConfig::Chat_Func_On && GuildInfoManager::getInstance().couldOpenGuild())
        list.push_back(guild);
    if (type == PrismTower && stands)
        list.push_back(lightPower);
    if (type == Mortar)
        list.push_back(remake);
    // Whether a building can hold drawings comes from its properties, not from a list of types
    // here, so a new kind of tower needs no change in this function.
    if (building._buildingProps.takesDrawings() && stands && GlobalConfig::DefenseDrawings)
        list.push_back(drawings);
}

} // namespace actions
} // namespace

std::string BuildingAction::captionFor(const BuildingBase& building) const {
    // An action with a `text` function has its caption worked out from the building at the time of
    // the call; the others have a fixed one, looked up by `label`.
    return text ? text(building) : Locales::Get(label);
}

std::vector<BuildingAction> actionsOf(const BuildingBase& building) {
    // A heap returns before state and extras are considered, so damage or being away from home
    // does not change its single button.
    if (building._class == BuildingKind::Loot)
        return {actions::loot};
    std::vector<BuildingAction> list = actions::byState(building);
    // Appended after the buttons for the state, and so to their right. A command centre being
    // upgraded has `speedUp` and `cancelUpgrade`, and can gain `stance`, `generals` and `guild`,
    // which makes five. Another extra for it would go beyond the limit that the header promises.
    actions::addExtras(list, building);
    return list;
}
