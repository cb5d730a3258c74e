// The server's record of a base is handed to everyone who keeps a part of it. The buildings go on in CatchUp.cpp.
#include "base/yard/Loading.h"

#include "base/BaseRecord.h"
#include "base/GRID.h"
#include "base/QUESTS.h"
#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/army/Academy.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/UIManager.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/drills/WMATTACK.h"
#include "battle/effects/FX.h"
#include "battle/units/UnitsArmy.h"
#include "battle/units/UnitsSearch.h"
#include "buildings/Buildings.h"
#include "core/functions/Calendar.h"
#include "core/global/Fights.h"
#include "core/global/GameClock.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Names.h"
#include "core/global/Player.h"
#include "core/global/Settings.h"
#include "core/global/TutorialProgress.h"
#include "core/util/MyMath.h"
#include "features/guild/GuildInfoManager.h"
#include "features/ranks/RankRecords.h"
#include "features/store/Renaming.h"
#include "features/store/StoreGoods.h"
#include "features/store/StorePrices.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/world/CampaignStage.h"
#include "launcher/GMainLoader.h"
#include "launcher/PlatformManager.h"
#include "launcher/edition/TrackEvent.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/operator/NotificationControl.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "launcher/operator/TongjiEvent.h"
#include "launcher/web/AddressInfo.h"
#include "platform/time/Clock.h"
#include "ui/Blockers.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// A tutorial that was left at the first of these stages goes on at the second.
constexpr int unresumableStage = 100, stageInItsPlace = 110;

// Windows, blockers and modes of the base shown before must be gone before the new record is read,
// as they refer to what is about to be replaced.
void clearTheGlass() {
    GLOBAL::setMovingMode(false);
    GLOBAL::BlockerRemoveAll();
    WindowManager::getInstance().clear();
    UIManager::clear();
    GOGOBAR::resetYanxiMode();
    POPUPS::_open = false;
    if (isHome())
        GuildInfoManager::getInstance().resetViewMode();
}

void setClocks(std::int64_t serverTime) {
    // All three clocks start at the same second, so no time seems to have passed between the last
    // processed moment and now.
    GLOBAL::t = BASE::_currentTime = BASE::_lastProcessed = serverTime;
    // Server minus device: with the server at 1000 and the device at 990 this is 10, to be added
    // to the device's time.
    GLOBAL::serverClientTimeDiff = serverTime - GlobalFunction::getCurrentSecond();
    // The offset that, added to the seconds of Clock::now(), gives the server's time without
    // asking the device's calendar again.
    BASE::_curTimeGuy = double(serverTime) - toSeconds(Clock::now());
}

void takeNames(const BaseRecord& record) {
    BASE::_loadedBaseID = record.baseid;
    BASE::_userID = record.userid;
    // "Rex's base" becomes "Rex". Without that ending, find returns npos and the whole name stays;
    // only an empty name falls back to the first name.
    BASE::_baseName = BASE::_roleName =
        record.basename.empty() ? record.first_name : record.basename.substr(0, record.basename.find("'s base"));
    // Filled only while it is empty, so a visit to somebody else's base does not overwrite the
    // player's own name.
    if (BASE::_myPlayerName.empty())
        BASE::_myPlayerName = BASE::_roleName;
    BASE::_ownerName = record.name;
    // 0 stands for a player's base; for a computer base takeFaction puts the real number in later.
    BASE::_factionID = 0;
}

// Overwrites owner, title and faction that takeNames has set, so it has to run after it. The level
// comes from the record too, because levelNow does not calculate one for computer bases.
void takeFaction(const BaseRecord& record) {
    // Faction numbers start at 1 and the list at 0, hence the - 1 below. A number outside the list
    // is still kept, but its owner's name is left empty.
    const bool isKnown = record.factionid >= 1 && record.factionid <= std::ssize(GLOBAL::_factions);
    BASE::_factionID = record.factionid;
    BASE::_ownerName = isKnown ? GLOBAL::_factions[record.factionid - 1].name : "";
    BASE::_baseName = GLOBAL::nowZhanyiName;
    BASE::takeLevel(record.level);
}

void takeWealth(const BaseRecord& record) {
    BASE::takeLoadedStock(record);
    // Power is not taken from the record; it starts at 0 so that nothing of the previous base is
    // carried over.
    BASE::_powerProduction = BASE::_powerUsage = BASE::_powerProductivity = 0;
    BASE::_baseValue = record.basevalue;
    BASE::_basePoints = BASE::_tmpBasePoint = record.points;
    BASE::_isProtected = record.protectedUntil;
}

/// Once in a run: later the game knows them better than the server.
void takeSettings(const std::optional<StatsRecord>& stats) {
    if (!GLOBAL::_otherStats.is_null())
        return;
    // Without stats a small object is put in, so the value is no longer null and later loads
    // return at the check above.
    GLOBAL::_otherStats = stats ? stats->other : Json{{"s", 1}};
    if (stats && stats->updateid != 0)
        GLOBAL::_whatsnewid = stats->updateid;
    Units::_disableAI = GLOBAL::StatGetBoolean("disableAI");
}

// Stage 100 is set up as 110, any other stage as it is. The event goes out only for stage 0, and
// only if there is a main loader to send it.
void resumeTutorial(int stage) {
    TUTORIAL::Setup(stage == unresumableStage ? stageInItsPlace : stage);
    if (stage == 0 && GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->dispatchEvent(
            TongjiEvent::googleQudao,
            TongjiEvent({{"uid", BASE::_loginID}, {"u", BASE::_myOnlyUid}, {"url", AddressInfo::sourceLog_Url}}));
}

void takeOwnProgress(const BaseRecord& record) {
    // The game counts one lower than the record: a pvelevel of 5 is kept as 4, and the quests are
    // checked against the 4.
    GLOBAL::pveLevel = record.pvelevel - 1;
    QUESTS::Check("pveLevel", GLOBAL::pveLevel);
    CommunicateWatcher::rceGetZengyuan();
    GLOBAL::ShouchongGot = record.firstpay;
    // The map outlives a load, so it is emptied first; otherwise a unit type that the record lacks
    // would keep its old level.
    GLOBAL::_playerCreatureUpgrades.clear();
    for (const auto& [type, research] : record.academy)
        GLOBAL::_playerCreatureUpgrades[type] = research.level;
    takeSettings(record.stats);
    resumeTutorial(record.tutorialstage);
    if (record.quests)
        QUESTS::Data(*record.quests);
}

/// The area is set whether or not the store's items came along, since the buildings are checked against it.
void takeStore(const BaseRecord& record) {
    if (record.storeitems)
        STORE::Data(*record.storeitems, record.storedata);
    const int expansions = ownedGood(record.storedata, "ENL").q;
    if (expansions > 0)
        STORE::setExpendNum(expansions);
    // Worked out for 0 expansions as well, so the map has its size even if the player owns none.
    const Size area = buildableArea(expansions);
    GLOBAL::_mapWidth = int(area.width);
    GLOBAL::_mapHeight = int(area.height);
}

// Runs before the buildings are made, because takeStore sets the area that they are checked
// against.
void handToFeatures(const BaseRecord& record) {
    GOGOBAR::Setup(record.monsterbaiter);
    MineFactory::Setup(record.minefactory);
    Academy::Data(record.academy);
    FX::SetupEffects(record.effects);
    WMBASE::Data(record.wmstatus);
    if (isComputerBase(GLOBAL::_mode))
        WMBASE::Setup();
    WMATTACK::Setup(record.aiattacks);
    takeStore(record);
}

// Merges repeated attacks by user id, in the order of their first appearance. Attacks by A, B and
// A leave two entries, A with a count of 2 and B with 1.
void takeAttackers(const std::vector<Attacker>& attacks) {
    std::vector<Attacker>& attackers = BASE::_attackerArray;
    attackers.clear();
    // Without attacks there is no front entry to carry the loot, and the raids are not reset.
    if (attacks.empty())
        return;
    MetalAndOil totalLoot;
    for (const Attacker& attack : attacks) {
        totalLoot.r1 += attack.loot.r1;
        totalLoot.r2 += attack.loot.r2;
        if (const auto known = std::ranges::find(attackers, attack.userid, &Attacker::userid);
            known != attackers.end()) {
            ++known->count;
            // The times are not compared: the entry that stands later in the list wins.
            known->lastTime = attack.lastTime;
        } else {
            attackers.push_back(attack);
        }
    }
    // Has to wait for the end of the loop, since it replaces the first attacker's own loot by the
    // sum of everybody's.
    attackers.front().loot = totalLoot;
    WMATTACK::ResetAttacks();
}

void announceLoad() {
    PlayerGuideLog::getInstance().log("enterScene", "finish");
    FacebookExtrPlat::instance().startLike();
    if (isHome())
        NotificationControl::initToken();
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->dispatchEvent(TrackEvent::INSTALL, TrackEvent("install"));
}

/// A base whose name is too short or too long takes the one that the player has just chosen, or else his nickname on
/// the platform.
void mendOwnName() {
    // A length check of 0 means that the name may stay as it is. During the tutorial no name is
    // mended.
    if (!isHome() || !TUTORIAL::_completed || MyMath::availableName_Length(BASE::_roleName) == 0)
        return;
    if (!GLOBAL::renameStr.empty())
        Renaming::showNewName(GLOBAL::renameStr);
    else if (PlatformManager::suportPlatUserNickname())
        Renaming::takePlatformName();
}

} // namespace

// The order matters. Flags, clocks, stock, building properties, own progress and the map's size
// come first, since Build works on a base whose surroundings are already known. Units follow the
// buildings, and the announcements and the mending of the name come last, when the base stands.
void BASE::loadProcess(const BaseRecord& record) {
    clearTheGlass();

    GLOBAL::SetFlags(record.flags);
    setClocks(record.currentTime);
    takeNames(record);
    takeWealth(record);
    GLOBAL::SetBuildingProps();
    _attackcnt = record.attackcnt;
    _destroycnt = record.destroycnt;
    // Academy levels, quests and tutorial belong to the player, so somebody else's record must not
    // touch them.
    if (isHome())
        takeOwnProgress(record);
    handToFeatures(record);
    takeAttackers(record.attacks);
    if (isComputerBase(GLOBAL::_mode))
        takeFaction(record);

    Build(record);
    Units::Data(record.monsters);

    announceLoad();
    mendOwnName();
}

// A computer base's name is its campaign's title, which takes no rank.
std::string BASE::BaseNameWithRank() {
    if (isComputerBase(GLOBAL::_mode))
        return _baseName;
    return _baseName + MilitaryRankManager::getPlayerMilitaryRankName(_baseID);
}
