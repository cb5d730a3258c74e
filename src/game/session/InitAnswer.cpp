/*
 * Spreads the server's init answer over the features that need it and sends the game on to load
 * the player's base. applyInitAnswer first stores the switches, the stance and the state that came
 * with the answer, then builds a JSON record for LOGIN::loginsuccess, which on success asks BASE
 * to load. The chat, defence, play time and marshal settings are applied after that call. A part
 * that the server left out is skipped, so the values from before stay in force.
 */
#include "game/session/InitAnswer.h"

#include "battle/units/Stance.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Switches.h"
#include "core/tables/DataManager.h"
#include "display/MultiTouchUtil.h"
#include "features/account/windows/Wnd_Verifyquestion.h"
#include "features/defence/DefenceClass.h"
#include "features/ranks/MarshalPrices.h"
#include "features/social/Velmar.h"
#include "features/social/chat/ChatSwitch.h"
#include "features/store/NewShop.h"
#include "features/world/ArenaSystem.h"
#include "features/world/RankListManager.h"
#include "features/world/WorldBoss.h"
#include "game/session/LOGIN.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/PlayTime.h"
#include "session.pb.h"
#include "ui/debug/ErrorWatch.h"

using namespace platform;

namespace {

/// These three keep their values when the server leaves them out; all other switches then fall to 0 or false.
void applyGivenSwitches(const wire::MiscLock& switches) {
    // The caller passes the switches even if the answer had none. An unset protobuf message reads
    // as its default, in which each of these checks is false, so nothing is touched then.
    if (switches.has_wenhuashuswitch())
        GLOBAL::wenhuashuSwtich = switches.wenhuashuswitch();
    if (switches.has_chargepowerdistance())
        GLOBAL::chargePowerDistance = switches.chargepowerdistance();
    if (switches.has_lighttoweradddamageper())
        GLOBAL::lightTowerAddDamagePer = switches.lighttoweradddamageper();
}

// Writes each field without asking whether it was given, so the caller must first make sure that
// the message itself is there. Otherwise default values would overwrite the switches now in force.
void applySwitches(const wire::MiscLock& switches) {
    RankListManager::getInstance().setSwitchInfo(switches);
    MultiTouchUtil::getInstance().setLocks(switches);
    ArenaSystem::getInstance().setSwitch(switches.switcharena());
    ArenaSystem::getInstance().needLevel = switches.arenaneedlevel();
    GLOBAL::_questionTime = switches.chooseverificationoption();
    GlobalReference::setErrExitFun(switches.exitforerrorswitch());
    GLOBAL::_drelkWenhuashu = switches.drelkwenhuashu();
    GLOBAL::_openNewStore = switches.opennewstore();
    GLOBAL::_noonBeginTime = switches.noonbegintime();
    GLOBAL::_noonEndTime = switches.noonendtime();
    GLOBAL::_nightBeginTime = switches.nightbegintime();
    GLOBAL::_nightEndTime = switches.nightendtime();
    GLOBAL::_displayAlwaysVIPLv = switches.displayalwaysviplv();
    GLOBAL::worldBossDamageNums1 = switches.coefattack();
    GLOBAL::worldBossDamageNums2 = switches.coefattack1();
    GLOBAL::worldBossNeedLevel = switches.bossneedlevel();
    GLOBAL::itemListBtnSwitch = switches.itemlistbtnswitch();
}

// Takes prices and the hero display, again without a check for each field, so it too relies on the
// caller's test for the message.
void applyMarshalSwitches(const wire::MiscLock& switches) {
    GLOBAL::resetCombinaEffectPrice0 = switches.resetcostmoney();
    GLOBAL::resetCombinaEffectPrice1 = switches.resetcostcredit();
    GLOBAL::openMarshalSkillPrice = switches.opencost();
    GlobalConfig::SuperHeroSwtich = switches.bherodisplay();
}

/// The login record. A text that the server left out is null in it.
Json tansRseInit(const wire::RseInit& init) {
    // Keeps a missing text apart from one that was sent empty: the first becomes a JSON null, the
    // second an empty string. An absent lvl thus reaches LOGIN as null, and an lvl of 12 as the
    // text "12".
    const auto text = [](bool isGiven, const std::string& value) { return isGiven ? Json(value) : Json(); };
    return {
        {"userid", text(init.has_userid(), init.userid())},
        {"open_id", text(init.has_openid(), init.openid())},
        {"username", text(init.has_username(), init.username())},
        {"username_kelv", text(init.has_usernameorlet(), init.usernameorlet())},
        {"pic_square_kelv", text(init.has_picsquareorlet(), init.picsquareorlet())},
        {"gender", text(init.has_gender(), init.gender())},
        {"pic_square", text(init.has_picsquare(), init.picsquare())},
        {"credits", text(init.has_credits(), init.credits())},
        {"lvl", text(init.has_lvl(), init.lvl())},
        {"baseid", text(init.has_baseid(), init.baseid())},
        {"basevalue", text(init.has_basevalue(), init.basevalue())},
        {"basepoints", text(init.has_basepoints(), init.basepoints())},
        {"r1", text(init.has_r1(), init.r1())},
        {"r2", text(init.has_r2(), init.r2())},
        {"r3", text(init.has_r3(), init.r3())},
        {"r4", text(init.has_r4(), init.r4())},
        {"finished_quest", nullptr},
        {"tutorialstage", init.tutorialstage()},
        {"storedata", Json::object()},
        {"is_sorvin_vip", init.issorvinvip()},
        {"is_sorvin_year_vip", init.issorvinyearvip()},
        {"sorvin_vip_level", init.sorvinviplevel()},
        {"can_get_sorvin_alpha_day", init.cangetsorvinalphaday()},
        {"get_sorvin_gift", init.getsorvingift()},
        {"source", text(init.has_source(), init.source())},
        {"friendcount", init.friendcount()},
        {"error", 0},
        {"hasShare2Web", init.hasshare2web()},
        {"newTaskOver", init.newtaskover()},
        {"creatTime", init.createtime()},
        {"flag1", init.flag1()},
        {"flag2", init.flag2()},
    };
}

} // namespace

void applyInitAnswer(const wire::RseInit& answer) {
    applyGivenSwitches(answer.misclock());
    if (answer.has_record())
        GLOBAL::unitStance = answer.record().value1();
    if (answer.has_drelksgctlcfg())
        Velmar::getInstance().setState(answer.drelksgctlcfg());
    if (answer.has_misclock())
        applySwitches(answer.misclock());

    // The record built here has a fixed error of 0, so loginsuccess takes its good path down to
    // the request for the base. The switches set above already hold at that moment.
    LOGIN::loginsuccess(tansRseInit(answer));

    DataManager::getInstance().dataInit = true;
    // Two things must hold: the chat is turned on in the launcher's configuration, and the server
    // sent its settings. Otherwise the main switch is not touched.
    if (GlobalConfig::Chat_Func_On && answer.has_chatmainctlcfg())
        ChatSwitch::getInstace().setMainSwitch(answer.chatmainctlcfg());
    DefenceClass::takeInitAnswer(answer);
    GLOBAL::setGametotaltime(answer.totaltime());
    if (answer.has_misclock())
        applyMarshalSwitches(answer.misclock());
}
