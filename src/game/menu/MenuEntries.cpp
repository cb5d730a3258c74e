/*
 * Holds the tables behind the main menu's three tabs: what each icon is called, what a tap does,
 * when it is offered and which countdown it shows. The menu asks `menuEntriesOf` for a tab,
 * filters it with `isPresent`, and calls `open` or `secondsLeft` later. The conditions and actions
 * are functions, so they read the state of the game when called and not when the tables are built.
 */
#include "game/menu/MenuEntries.h"

#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Selecting.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/units/Unit.h"
#include "buildings/Buildings.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/text/Locales.h"
#include "features/activities/ActivityTerms.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/TopUpRewards.h"
#include "features/generals/AdmiralActions.h"
#include "features/guild/GuildCfg.h"
#include "features/guild/GuildInfoManager.h"
#include "features/ranks/RankReplies.h"
#include "features/social/Velmar.h"
#include "features/store/BagInfo.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StorePurchases.h"
#include "features/store/VipFunctions.h"
#include "features/weapons/TechSystem.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/config/ConfigDecoder.h"
#include "ui/GiftWindow.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

namespace {

using Windows = WindowManager;

// When an icon is offered

bool isPhp() {
    return GLOBAL::configuration().isPhp;
}

bool isTowerOnSale() {
    // A negative level means that the tower shop is not for sale at all, even while its activity
    // runs. With 10, players from level 10 on see the icon.
    const int lowestLevel = GlobalReference::minLevelToBuyTower;
    return InnerActivitySystem::getActivityIsRunning(InnerActivitySystem::ACTIVITY_TYPE_TOWER_SHOP) &&
           lowestLevel >= 0 && BASE::levelNow().level >= lowestLevel;
}

// What a tap does

void offerSpeedup(BuildingBase& building) {
    // The building is selected first, without its info, so that the speed-up has a selected
    // building to go with it.
    BASE::BuildingSelect(building, BASE::Info::No);
    STORE::QuickSpeedup(building);
}

/// Leads to the building's own window; to its card in the catalogue if there is none; to a speed-up if it is busy.
Action enters(const GLOBAL::BuildingRef& building, BuildingType type, std::function<void(BuildingBase&)> showWindow) {
    // Holds a reference to the global building reference, not the building it names now. The table
    // is built once, and a building put up, replaced or removed later is still found at the tap.
    return [&building, type, showWindow] {
        if (!building)
            return Buildings::Show(type);
        // Repairs and upgrades come before the building's own window: while either runs, the tap
        // offers to shorten it.
        if (building->_repairing || building->isUpgrading())
            return offerSpeedup(*building);
        // Set before the window opens, so that code which goes by the selected building finds the
        // one that was tapped.
        GLOBAL::_selectedBuilding = building;
        showWindow(*building);
    };
}

void showProduction(BuildingBase& building) {
    // The cast is dereferenced unchecked, so this may be given only to entries whose building is a
    // `BuildingProducer`, as the airfield, war factory and barracks are here.
    PRODUCTION::Show(*building.as<BuildingProducer>());
}

void openBuild() {
    // The building the worker is busy with, or null if there is no worker or it is idle. If that
    // site is under repair or work, the tap offers to speed it up; otherwise the catalogue opens.
    BuildingBase* site = BASE::_worker && BASE::_worker->isBusy() ? BASE::_worker->targetBuilding() : nullptr;
    if (site && (site->_repairing || site->isUnderWork()))
        offerSpeedup(*site);
    else
        Buildings::Show();
}

void openGuild() {
    // The level needed to found a guild guards the whole window. If it is 8, a player at 7 gets
    // only a tip naming 8, and one at 8 gets in.
    const int needed = guildCfg().createLimit().needLv;
    if (BASE::levelNow().level < needed)
        TextTipManager::getInstance().addTip(Locales::Get("guildLvlNotEnough", positional(needed)));
    else
        GuildInfoManager::getInstance().openGuildWindow();
}

void openVipClub() {
    // Checks the switch again at the tap, since it may have changed after the icon was made.
    if (isHome() && GlobalReference::isVipFuncOn)
        Windows::getInstance().openWindow(Windows::QVVipClub);
}

// The countdowns

auto productionOf(const GLOBAL::BuildingRef& building) {
    // The reference is captured as in `enters`, so each tick looks at the building that stands
    // there at that moment.
    return [&building]() -> std::optional<int> {
        const auto* producer = building ? building->as<BuildingProducer>() : nullptr;
        // No building, one of another kind, or nothing in production: the empty result leaves the
        // icon without a time.
        if (!producer || producer->_inProduction == 0)
            return std::nullopt;
        return producer->_countdownProduce;
    };
}

/// Of the first of these groups that has any.
auto researchOf(std::vector<UnitTypes::Group> groups) {
    // The groups are tried in the order given, and type 0 means that nothing is being upgraded.
    // The tech centre lists vehicles before aircraft, so if both are under way the vehicle's time
    // is shown.
    return [groups]() -> std::optional<int> {
        for (const UnitTypes::Group group : groups)
            if (const int type = Academy::GetUpgradingUnit(group))
                return Academy::_upgrades.at(type).time;
        return std::nullopt;
    };
}

// The tabs

const MenuEntry offers[] = {
    {"gift", "getGift", [] { POPUPS::showGiftWindow(); }, TapCode::Gifts},
    {"invitation", "Invitation_Icon_Name", openInvitations, TapCode::Invitation,
     [] { return GlobalConfig::FUNC_YAOQINGMA_ON; }},
    {"christmas", "Christmas_Icon_Name", opens(Windows::ShengdanWindow), TapCode::Lamps, isPhp},
    {"towerShop", "qv_towershop_title", opens(Windows::QVTowerShop), TapCode::None, isTowerOnSale},
    {"firstPay", "FirstPay_Icon_Name",
     [] { InnerActivitySystem::openInnerActivityWindow(InnerActivitySystem::ACTIVITY_TYPE_FIRST_PAY); },
     TapCode::FirstPay, [] { return GlobalReference::firstPayStatus() != 0; }},
    {"drelkMagic", "Drelkvelmar", [] { Velmar::getInstance().openVelmarWindow(); }, TapCode::Membership,
     [] { return Velmar::velmarlock; }},
    {"vip", "Vip_Icon_Name", openVipClub, TapCode::Vip, [] { return GlobalReference::isVipFuncOn; }},
};

// The null in the fifth place is an empty `isOffered`, so these icons appear even without the
// building; a tap then leads to its card in the catalogue.
const MenuEntry armyBuildings[] = {
    {"airfield", "building13_name", enters(GLOBAL::_bAirfield, BuildingType::Airfield, showProduction),
     TapCode::Airfield, nullptr, productionOf(GLOBAL::_bAirfield)},
    {"techCenter", "building31_name", enters(GLOBAL::_bTechCenter, BuildingType::TechCentre, Academy::Show),
     TapCode::TechCentre, nullptr, researchOf({UnitTypes::GROUP_VEHICLE, UnitTypes::GROUP_AIR})},
    {"warFactory", "building30_name", enters(GLOBAL::_bWarFactory, BuildingType::WarFactory, showProduction),
     TapCode::WarFactory, nullptr, productionOf(GLOBAL::_bWarFactory)},
    {"academy", "building26_name", enters(GLOBAL::_bAcademy, BuildingType::Academy, Academy::Show), TapCode::Academy,
     nullptr, researchOf({UnitTypes::GROUP_FOOT})},
    {"barracks", "building29_name", enters(GLOBAL::_bBarracks, BuildingType::Barracks, showProduction),
     TapCode::Barracks, nullptr, productionOf(GLOBAL::_bBarracks)},
};

// The tutorial looks for "build" and "militaryRank" by name, and the names also choose the
// artwork, so renaming an entry here affects both.
const MenuEntry affairs[] = {
    {"friend", "btn_friends", opens(Windows::FriendWindow), TapCode::Friends},
    {"shop", "ui_bottom_store", [] { STORE::Show()(); }, TapCode::Shop},
    {"bag", "bagTitle", [] { BagInfo::getInstance().requestBagData(); }, TapCode::Bag},
    {"weaponCenter", "weaponCenterTitle",
     enters(GLOBAL::_bWeaponCenter, BuildingType::WeaponCentre,
            [](BuildingBase&) { WeaponCenterSystem::openWeaponCenter(); }),
     TapCode::WeaponCentre, isPhp},
    {"guild", "qv_guild_title", openGuild},
    {"general", "general_title", AdmiralSystem::opeAdmiralWindow, TapCode::Generals, isPhp},
    {"tech", "tech_title", [] { TechSystem::getInstance().showTechWindow(); }},
    {"militaryRank", "military_rank", MilitaryRankManager::openMilitaryRankWindow, TapCode::MilitaryRank},
    {"build", "btn_build", openBuild, TapCode::Build},
    {"hero", "superHero", opens(Windows::SuperHeroWindow), TapCode::None, [] { return GlobalConfig::SuperHeroSwtich; }},
};

} // namespace

std::string MenuEntry::caption() const {
    // Keys that begin with "building" are looked up among the building texts, the rest in the
    // general ones. So "building13_name" goes to the first and "btn_build" to the second.
    return captionKey.starts_with("building") ? Locales::getBuildingInfo(captionKey) : Locales::Get(captionKey);
}

bool MenuEntry::isPresent() const {
    // An entry without a condition is always offered; the check also keeps an empty function from
    // being called, which would throw.
    return !isOffered || isOffered();
}

std::span<const MenuEntry> menuEntriesOf(int tab) {
    // The array is local, but its spans view the tables above, which last as long as the program.
    // Callers may therefore keep pointers to entries. `tab` is not checked and must lie from 0 to
    // `menuTabCount` - 1.
    const std::span<const MenuEntry> tabs[menuTabCount] = {offers, armyBuildings, affairs};
    return tabs[tab];
}
