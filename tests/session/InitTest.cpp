/*
 * Checks how the server's answer to the start of a session is spread over the client's global
 * state. The fixture fills the player's record and logs in, so the first answer has already been
 * taken in when a test begins. Further answers are then pushed with just the fields a test names,
 * which shows whether a value that is left out falls back or stays.
 */
#include "base/yard/PlayerLevel.h"
#include "battle/units/Stance.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/Switches.h"
#include "display/MultiTouchUtil.h"
#include "features/account/windows/Wnd_Verifyquestion.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceData.h"
#include "features/ranks/MarshalPrices.h"
#include "features/store/NewShop.h"
#include "features/world/ArenaSystem.h"
#include "features/world/RankListManager.h"
#include "features/world/WorldBoss.h"
#include "launcher/GlobalConfig.h"
#include "session.pb.h"
#include "support/Messages.h"
#include "support/WithServer.h"

using namespace platform;
using testing::ElementsAre;
using testing::FieldsAre;

namespace {

class Init : public WithServer {
protected:
    // The record has to be filled before logIn, because the first answer is made from it.
    Init() {
        player.set_level(17);
        // This is 2^53 + 1, the smallest positive whole number that a double cannot hold. If the
        // points passed through a double on their way, they would arrive as 9007199254740992.
        player.set_points(9007199254740993);
        player.set_stance(2);
        logIn();
    }

    // Fields that are not named stay unset in the message, which is different from sending them as
    // zero.
    void answer(const std::string& fields) { push(make<wire::RseInit>(fields)); }
};

} // namespace

TEST_F(Init, TheServersRecordBecomesThePlayerAndTheOwnBaseIsSetUp) {
    EXPECT_EQ(LOGIN::_playerID, player.id());
    EXPECT_EQ(LOGIN::_playerName, "Monty");
    EXPECT_EQ(BASE::_tmpLevel, 17);
    EXPECT_EQ(LOGIN::_loginLevel, 17);
    EXPECT_EQ(BASE::_tmpBasePoint, 9007199254740993);
    EXPECT_EQ(GLOBAL::creatTime, player.created());
    EXPECT_EQ(GLOBAL::unitStance, 2);
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);
}

TEST_F(Init, MembershipAndGiftsAreTakenOver) {
    answer("isSorvinVip: true isSorvinYearVip: true sorvinVipLevel: 4 canGetSorvinAlphaDay: true getSorvinGift: true "
           "friendcount: 9 newTaskOver: true flag2: 3");
    EXPECT_TRUE(GLOBAL::IsVip && GLOBAL::YearVip && GLOBAL::hasReward && GLOBAL::newVip && GLOBAL::newTaskOver);
    EXPECT_EQ(GLOBAL::VipLevel, 4);
    EXPECT_EQ(GLOBAL::_friendCount, 9);
    // The two gift flags are expected to differ, so mixing them up would fail the test.
    EXPECT_FALSE(DefenceData::lastGiftFlag);
    EXPECT_TRUE(DefenceData::CurGiftFlag);
}

TEST_F(Init, EachSwitchReachesItsOwnPlaceAndOnlyThreeOutliveBeingLeftOut) {
    // What happens to a switch when the block of switches arrives without it: it falls to 0 or
    // keeps its value.
    enum WhenLeftOut { Falls, Stays };
    const MultiTouchUtil& touch = MultiTouchUtil::getInstance();
    const ArenaSystem& arena = ArenaSystem::getInstance();
    // Holds a reference and reads the value anew on each call, so the argument must outlive the
    // table. That suits globals and members of the single instances; the result of lockState() is
    // a temporary and gets a lambda of its own. The cast lets flags and numbers be compared alike.
    const auto at = [](const auto& value) { return [&value] { return static_cast<double>(value); }; };
    const struct {
        std::string field;
        std::function<double()> read;
        WhenLeftOut rule = Falls;
    } switches[] = {
        {"selectall", at(touch.LOCK_All)},
        {"selectbase", at(touch.LOCK_Base)},
        {"selectnpc", at(touch.LOCK_NPC)},
        {"selectarmygroup", at(touch.LOCK_NPCGroup)},
        {"selectplayer", at(touch.LOCK_PlayerAttack)},
        {"switchArena", [&] { return arena.lockState(); }},
        {"arenaNeedLevel", at(arena.needLevel)},
        {"chooseVerificationOption", at(GLOBAL::_questionTime)},
        {"Drelkwenhuashu", at(GLOBAL::_drelkWenhuashu)},
        {"openNewStore", at(GLOBAL::_openNewStore)},
        {"noonBeginTime", at(GLOBAL::_noonBeginTime)},
        {"noonEndTime", at(GLOBAL::_noonEndTime)},
        {"nightBeginTime", at(GLOBAL::_nightBeginTime)},
        {"nightEndTime", at(GLOBAL::_nightEndTime)},
        {"displayAlwaysVIPLv", at(GLOBAL::_displayAlwaysVIPLv)},
        {"itemListBtnSwitch", at(GLOBAL::itemListBtnSwitch)},
        {"coefAttack", at(GLOBAL::worldBossDamageNums1)},
        {"coefAttack1", at(GLOBAL::worldBossDamageNums2)},
        {"bossNeedLevel", at(GLOBAL::worldBossNeedLevel)},
        {"resetCostMoney", at(GLOBAL::resetCombinaEffectPrice0)},
        {"resetCostCredit", at(GLOBAL::resetCombinaEffectPrice1)},
        {"opencost", at(GLOBAL::openMarshalSkillPrice)},
        {"bHeroDisplay", at(GlobalConfig::SuperHeroSwtich)},
        {"wenhuashuSwitch", at(GLOBAL::wenhuashuSwtich), Stays},
        {"chargePowerDistance", at(GLOBAL::chargePowerDistance), Stays},
        {"lightTowerAddDamagePer", at(GLOBAL::lightTowerAddDamagePer), Stays},
    };
    for (const auto& [field, read, rule] : switches) {
        // Each switch goes through three answers: set to 1, no block at all, and an empty block.
        // For selectall that reads 1, 1, 0, and for wenhuashuSwitch 1, 1, 1. A missing block thus
        // leaves everything alone, while an empty one clears whatever is not marked Stays.
        answer("misclock { " + field + ": 1 }");
        EXPECT_EQ(read(), 1) << field;
        answer("");
        EXPECT_EQ(read(), 1) << field << ", after an answer without any switches";
        answer("misclock {}");
        EXPECT_EQ(read(), rule == Stays ? 1 : 0) << field;
    }
}

TEST_F(Init, TheRankListsCloseWhenTheLastOfThemIsSwitchedOff) {
    const RankListManager& ranks = RankListManager::getInstance();
    // The numbers all differ, so each shows which list it reached. The lists keep their own order
    // whatever the order of the fields, and the one that is not named gets 0.
    answer("misclock { rankadmiral: 30 rankcombatval: 10 rankguild: 40 rankguildhonor: 50 }");
    EXPECT_THAT(ranks.switchArray(),
                ElementsAre(FieldsAre(RankKind::FightPoint, 10), FieldsAre(RankKind::BattleGenerals, 0),
                            FieldsAre(RankKind::GeneralPoints, 30), FieldsAre(RankKind::GuildHonor, 40),
                            FieldsAre(RankKind::PersonalHonor, 50)));
    // The four lists from before are left out now, but a single one that is on keeps the whole
    // open.
    answer("misclock { rankadmiralinuse: 20 }");
    EXPECT_TRUE(ranks.isOpen());
    answer("misclock {}");
    EXPECT_FALSE(ranks.isOpen());
}

TEST_F(Init, AnEmptyAnswerKeepsTheStanceButNotTheWaves) {
    EXPECT_EQ(DefenceClass::maxdefence, 60);
    answer("");
    EXPECT_EQ(GLOBAL::unitStance, 2);
    EXPECT_EQ(DefenceClass::maxdefence, 0);
    // An answer without a record left the stance at 2. Once there is a record, even one whose
    // value2 is no number, the stance is set anew and becomes 0.
    answer("record { value2: 'x' }");
    EXPECT_EQ(GLOBAL::unitStance, 0);
}
