/*
 * Takes apart the server's answer to a base load: switches, calendar and the owner's bonuses go to
 * their features, and the rest becomes a BaseRecord that BASE::loadProcess receives.
 * applyLoadAnswer fixes the order, and the helpers pass their results on through shared state such
 * as GLOBAL and GlobalReference. Bonuses and ground are stored before the base is processed, while
 * timed rewards and reopened screens come after it. Some parts are taken only when the player is
 * at home.
 */
#include "game/session/LoadAnswer.h"

#include "base/QVBuffManager.h"
#include "base/yard/Loading.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Switching.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/UIBuff.h"
#include "battle/units/Stance.h"
#include "buildings/ExtraBuildings.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/VipInfo.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/account/EvaluateInfo.h"
#include "features/activities/ActivityTerms.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/MonthCard.h"
#include "features/activities/OnlineAward.h"
#include "features/activities/TopUpRewards.h"
#include "features/defence/DefenceEntry.h"
#include "features/defence/Interact_DefenceDrawing.h"
#include "features/festivals/FestivalActivitySystem.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/RankRecords.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "features/weapons/BookSystem.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/FightPointSystem.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/TechSystem.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/WorldBoss.h"
#include "game/Tavelk.h"
#include "game/hud/MainUIs.h"
#include "launcher/GlobalConfig.h"
#include "net/ErrorManager.h"
#include "ui/debug/ErrorWatch.h"

namespace {

/// By `GLOBAL::pveGround`.
const std::array<std::string, 3> groundTypes{"", "ICEWORLD", "DESERT"};

// Buff counts are taken only while the world boss state is on; any other load leaves them as they
// were.
void noteKindOfFight(const wire::RseLoad& answer) {
    ATTACK::arrive(answer.baseid());
    ATTACK::resetCountdown();
    if (GLOBAL::worldBossState())
        UIBuff::setBuffNums(answer.buybuffcount());
}

void takeOwnAllowances(const wire::RseLoad& answer) {
    if (GlobalConfig::FUNC_GUIBIN_ON)
        VipInfo::getInstance().setTotalMedalsEverPay(answer.visitantcreditnum());
    GlobalReference::initBldLimit(answer.extrabld());
    EvaluateInfo::getInstance().setEvaluateStatus(answer.hasevaluated());
}

void takeSwitches(const wire::RseLoad& answer) {
    // Read without a presence check, unlike in the init answer: a load that brings no record sets
    // the stance to the field's default instead of keeping the old one.
    GLOBAL::unitStance = answer.record().value1();
    // The call is made even without flags, with a null pointer, so initFuncFlags hears of their
    // absence and must accept null.
    GlobalReference::initFuncFlags(answer.has_funcflags() ? &answer.funcflags() : nullptr);
    if (answer.has_minleveltobuytower())
        GlobalReference::minLevelToBuyTower = answer.minleveltobuytower();
    GlobalReference::defenceNeedMinLv = answer.defenceneedminlv();
}

void takeCalendar(const wire::RseLoad& answer) {
    GlobalReference::luckyTimeDiff = answer.luckytimediff();
    if (answer.has_firstpaystatus())
        GlobalReference::setFirstPayStatus(answer.firstpaystatus());
    // One check covers both times: the end time is taken only together with the last payment's
    // time, and its own absence would store the default.
    if (answer.has_lastsinglepaygettime()) {
        GlobalReference::setLastSinglePayGetAwardTime(answer.lastsinglepaygettime());
        GlobalReference::setEndSinglePayGetAwardTime(answer.endsinglepaytime());
    }
    FestivalActivitySystem::isIconRewardState = answer.hasfestivalactivityreward();
    InnerActivitySystem::setActivity(answer.luckyactivity());
    FestivalActivitySystem::setData(answer.festivalactivity());
}

/// They go ahead of the base, whose buildings and units read them as they are made.
void takeOwnersBonuses(const wire::RseLoad& answer) {
    // Bonuses are filed under the id of the loaded base, because that base may belong to another
    // player.
    const std::string& id = answer.baseid();
    WeaponCenterSystem::setUserInUse(id, answer.cominuse());
    MilitaryRankManager::setUserMilitaryData(id, answer.has_armyprestige() ? &answer.armyprestige() : nullptr);
    // Needs no check for armyprestige itself: if it is absent, protobuf hands out a default
    // message, which has no marshalskill, and the step is skipped.
    if (answer.armyprestige().has_marshalskill())
        MilitaryRankManager::setMarshalAndCombinationData(id, answer.armyprestige().marshalskill());
    if (answer.has_mountgemdetail())
        JewelSystemManager::setJewelInlayData(id, answer.mountgemdetail());
    AdmiralSystem::processAdmiralData(id, answer.admiralinuse());
    SignetSystem::processEmblemInUse(answer.embleminuse(), id);
    BookSystem::processEmblemInUse(answer.bookinuse(), id);
    TechSystem::getInstance().processTechData(id, answer.tech());
    Interact_DefenceDrawing::loadBuildingDefInfo(answer.allbddefdrawinginfo());
    // The VIP level is stored without an id, so it is taken from the player's own base only.
    // Another owner's level would otherwise replace it.
    if (BASE::isOwnId(id))
        VIPManager::getInstance().setVIPLevel(answer.viplevel());
    FightPointSystem::processUserData(id, answer.combatpowervalue());
}

void takeGround(const wire::RseLoad& answer) {
    // The place in the table is the value of pveGround: DESERT is found at index 2, so 2 is
    // stored, and an empty type gives 0. An unknown type keeps the ground from before. The
    // presence check matters too, since a missing ground reads as an empty type and would
    // otherwise reset the value to 0.
    const auto known = std::ranges::find(groundTypes, answer.baseground().type());
    if (answer.has_baseground() && known != groundTypes.end())
        GLOBAL::pveGround = int(known - groundTypes.begin());
}

/// From level 39 on they may outgrow their field; the text beside it holds any number.
std::int64_t pointsIn(const wire::RseLoad& answer) {
    // The number field ends at 2147483647, so exactly that value is taken as a sign that the
    // points were cut, and the text is read instead. A text of 3000000000 then counts in full, and
    // one that yields no balance falls back to 2147483647. Below the limit the text is not looked
    // at.
    const bool isCut = answer.points() == std::numeric_limits<std::int32_t>::max();
    return isCut ? balanceIn(answer.basepoints()).value_or(answer.points()) : answer.points();
}

/// The load goes on without them.
void reportMissingRecords(const wire::RseLoad& answer) {
    // QuestRule counts as given when the quests themselves are missing, so that one gap is not
    // reported twice. It is named only if quests came without their g part.
    const std::pair<const char*, bool> records[] = {
        {"Stats", answer.has_stats()},
        {"Quest", answer.has_quests()},
        {"QuestRule", !answer.has_quests() || answer.quests().has_g()},
        {"Monsterbaiter", answer.has_monsterbaiter()},
        {"Mushroom", answer.has_mushrooms()},
    };
    for (const auto& [name, isGiven] : records) {
        if (!isGiven)
            ErrorManager::addError(std::string(name) + " is null");
    }
}

// Builds the record that BASE loads. Messages that the server left out reach the converters in the
// first part as protobuf defaults, not as null. The records below it are filled in only if they
// were sent, and otherwise keep the initial value that BaseRecord gives them.
BaseRecord transRseLoad(const wire::RseLoad& answer) {
    BaseRecord record{
        .baseid = answer.baseid(),
        .userid = answer.userid(),
        .basename = answer.basename(),
        .first_name = answer.firstname(),
        .name = answer.name(),
        .baseseed = int(integerIn(answer.baseseed())),
        .factionid = answer.factionid(),
        .level = soundCount(integerIn(answer.level())),
        .currentTime = answer.currenttime(),
        .protectedUntil = integerIn(answer.protected_()),
        .r1 = balanceAt(answer.rescur(), 0),
        .r2 = balanceAt(answer.rescur(), 1),
        .credits = balanceIn(answer.credits()),
        .basevalue = integerIn(answer.basevalue()),
        .points = pointsIn(answer),
        .buildingdata = buildingdata_ProtoToJson(answer.buildingdata()),
        .cameEmpty = answer.buildingdata().empty(),
        .monsters = army_ProtoToJson(answer.army()),
        .academy = academy_ProtoToJson(answer.academy()),
        .monsterbaiter = monsterbaiter_ProtoToJson(answer.monsterbaiter()),
        .effects = effects_ProtoToJson(answer.effects()),
        .storedata = storedata_ProtoToJson(answer.storedata()),
        .attacks = attacksProtoToJson(answer.attacks()),
        .tutorialstage = int(integerIn(answer.tutorialstage())),
        .pvelevel = soundCount(answer.pvelevel()),
        .attackcnt = answer.attackcnt(),
        .destroycnt = answer.destroycnt(),
        .firstpay = int(answer.firstpay()),
        .wmstatus = wmStatus_ProtoToJson(answer.wmstatus()),
        .flags = flags_ProtoToJson(),
    };
    if (answer.has_mineex())
        record.minefactory = {.level = answer.mineex().level(), .upgradeSecondsLeft = answer.mineex().lefttime()};
    // Asks for the currentid inside the message, so a message that came without one is treated
    // like a missing one.
    if (answer.aiattacks().has_currentid())
        record.aiattacks = aiattacks_ProtoToJson(answer.aiattacks());
    if (!answer.storeitems().empty())
        record.storeitems = storeitems_ProtoToJson(answer.storeitems());
    if (answer.has_quests())
        record.quests = quests_ProtoToJson(answer.quests());
    if (answer.has_stats())
        record.stats = stats_ProtoToJson(answer.stats());
    return record;
}

void moveLoadingScreenOn() {
    constexpr int millisecondsPerPoint = 50;
    Tavelk::UpdateLoader(Locales::getLoadingTip("get_user_info"), millisecondsPerPoint);
    Tavelk::_textComplete = true;
}

/// They count by the clock that the base has just set.
void takeTimedRewards(const wire::RseLoad& answer) {
    // Buffs and the online award are taken for any base, the last login and the month card only at
    // home.
    QVBuffManager::self().setBuffs(answer.availablebuff());
    GlobalReference::setOnlineAwardInfo(answer.has_luckyonline() ? &answer.luckyonline() : nullptr);
    if (!isHome())
        return;
    GlobalReference::noteLastLogin(answer.lastlogintime());
    GlobalReference::canGetMonthCardReward = answer.cangetcredit();
}

/// A player who comes back from a fight finds the screen from which he went into it.
void reopenScreens() {
    // Both checks stand alone, so both screens open if both states are set, the boss window last.
    if (NPCGroupSystem::InNPCGroup)
        NPCGroupSystem::open();
    if (WorldBoss::inWorldBossState)
        WorldBoss::open(WorldBoss::current());
}

} // namespace

// The order matters. Bonuses and ground must be in place before loadProcess makes the buildings
// and units, and the timed rewards need the clock that loadProcess sets. Screens are reopened only
// once the base is there.
void applyLoadAnswer(const wire::RseLoad& answer) {
    noteKindOfFight(answer);
    if (isHome())
        takeOwnAllowances(answer);
    takeSwitches(answer);
    takeCalendar(answer);
    takeOwnersBonuses(answer);
    takeGround(answer);

    moveLoadingScreenOn();
    reportMissingRecords(answer);
    BASE::loadProcess(transRseLoad(answer));
    // The top bar may not exist yet, so its totals are refreshed only if there is one.
    if (MainUIs::UITop_)
        MainUIs::UITop_->setTotalResNum();
    // Reads and clears the flag in one step, so the loading screen is removed here only for a
    // reload, and the next load starts with the flag down.
    if (std::exchange(GLOBAL::reloading, false))
        Tavelk::RemoveLoader();

    takeTimedRewards(answer);
    GLOBAL::forgetChanges();
    reopenScreens();
    GlobalReference::stopListeningErr();

    // Lives as long as the program, so entering the scene is logged for the first load only, not
    // for later visits or reloads.
    static bool isFirst = true;
    if (std::exchange(isFirst, false))
        Logger::dataManager("enterScene");
}
