/*
 * Plays a player with generals who taps through the roster window, and compares what the screen
 * says with the client's lists and the server's record. Each test puts generals and means on the
 * record, opens the roster, which reads them, and then works by taps alone or by answers pushed
 * from the server. The line-up, the spirit and the bag pass from one step to the next, so the
 * steps of a test depend on their order and the expected sums run on from line to line.
 */
#include "base/yard/Loading.h"
#include "core/global/Wealth.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AdmiralStaff.h"
#include "generals/WithGenerals.h"

using namespace std::chrono_literals;

namespace {

class Roster : public WithGenerals {
protected:
    // Compares whole vectors, so the order of the posts counts as well as who holds them. The
    // client's list and the server's record have to agree.
    void expectPosted(const std::vector<int>& ids) {
        EXPECT_EQ(idsOf(AdmiralSystem::getPosAdmiralList()), ids);
        EXPECT_EQ(std::vector(record().staff().posted().begin(), record().staff().posted().end()), ids);
    }
    // The opener must be on screen. It brings up the selection window, where the card is marked
    // first and then confirmed with the button.
    void pick(std::string_view opener, const std::string& card) {
        tap({opener, "General_selectWindow.itemContainer." + card, "General_selectWindow.btn"});
    }
    // What the client's skills add to the health of a defending rifleman. It follows the line-up:
    // 10 while Pennock is posted, 0 once he is replaced.
    static double riflemansHealthAdd() {
        return AdmiralSkillSystem::getSkillAdd(
            {Ability::Health, UnitTypes::GROUP_FOOT, UnitTypes::UNIT_FOOT_RIFLE, Side::Defender});
    }
};

TEST_F(Roster, PostsSwapsAndTakesOff) {
    serveWith({Pennock, Valcarro, Ravenscar});
    openRoster();
    EXPECT_EQ(textOf("posCount_txt"), "Posted 0/2");
    // With nobody posted the list puts Ravenscar first although she was enrolled last, so Pennock
    // is card2 until his post moves him to the front.
    EXPECT_EQ(textOf("General_InfoPanel.name_txt"), "Isolde Ravenscar");
    tap({"listContainer.card2", "btn_1"});
    expectPosted({Pennock});
    EXPECT_EQ(textOf("General_InfoPanel.name_txt"), "Albert Pennock") << "who is posted comes first";
    EXPECT_EQ(riflemansHealthAdd(), 10);

    // Now that a general is posted, the same button leads to the line-up, where each lite is one
    // post.
    tap({"btn_1"});
    EXPECT_EQ(textOf("lite_1.name_txt"), "Vacant");
    EXPECT_EQ(textOf("lite_2.name_txt"), "Opens at level 16");
    EXPECT_FALSE(player.sees("lite_2.btn"));
    pick("lite_1.btn", "card1");
    expectPosted({Pennock, Valcarro});
    // Choosing a general for a post that is held replaces its holder in that place: Ravenscar
    // takes Pennock's first post and Valcarro keeps the second.
    pick("lite_0.btn", "card0");
    expectPosted({Ravenscar, Valcarro});
    EXPECT_EQ(textOf("lite_0.name_txt"), "Isolde Ravenscar");
    EXPECT_EQ(riflemansHealthAdd(), 0);

    // Card2 is again Pennock, the one general without a post. Both posts of level 10 are held, so
    // he is turned away.
    tap({"General_CenterPanel.exit_bt", "listContainer.card2", "btn_1"});
    expectMessage("All your posts are taken");
    tap({"listContainer.card0"});
    // Read once before the first press, so that both halves of the double tap land on one spot
    // even though the list is redrawn between them. The second half must not take Valcarro off
    // duty too.
    const platform::Point takeOffDuty = player.centerOf("btn_2");
    for (int half = 0; half < 2; ++half) {
        player.input().press(takeOffDuty);
        player.input().release(takeOffDuty);
        player.wait(200ms);
    }
    expectPosted({Valcarro});
    EXPECT_EQ(textOf("posCount_txt"), "Posted 1/2") << "a double tap is meant for one general";

    // After a fresh load the client knows just what the server has kept, which shows that the
    // change was not merely local.
    reload();
    expectPosted({Valcarro});
}

TEST_F(Roster, BuysPointsFeedsExperienceAndPassesItOn) {
    constexpr int diary = 10008;
    serveWith({Pennock, Valcarro});
    give({.soul = 50, .items = {{diary, 1}}});
    openRoster();

    // The first four points cost 10, 12, 14 and 16.
    tap({"abilityAddBtn1", "addBtn", "addBtn", "addBtn"});
    // The window opens with one point chosen, and the third tap on addBtn changes nothing: four
    // points would cost 10 + 12 + 14 + 16 = 52, more than the 50 at hand. Three cost 36.
    EXPECT_EQ(textOf("num_tf"), "13+3");
    EXPECT_EQ(textOf("result_tf"), "Costs 36 spirit, and leaves 14.");
    tap({"OKBtn"});
    expectSoul(14);
    EXPECT_EQ(textOf("abilityValue1"), "16");
    tap({"tabBtn_3"});
    EXPECT_EQ(textOf("soul_tf"), "Spirit 14");
    tap({"tabBtn_1"});
    tap({"abilityAddBtn1"});
    // The fourth point of this ability costs 16 and 14 is left, so there is nothing to confirm.
    EXPECT_FALSE(player.sees("OKBtn"));
    // The price rises for each ability by itself. The first point of the other one costs 10 again,
    // which takes the spirit from 14 to 4.
    tap({"labelBtn_2", "OKBtn"});
    EXPECT_THAT(addedAbilities(kept(Valcarro)), ElementsAre(0, 3, 1, 0));
    expectSoul(4);

    // The first five levels take 100, 140, 200, 260 and 320.
    tap({"expAddBtn", "OKBtn"});
    // The item that is marked at first is not in the bag, so the order fails until the diary is
    // chosen.
    EXPECT_TRUE(isTold("not have enough"));
    tap({"item_1", "OKBtn"});
    EXPECT_TRUE(isTold("+1,000 XP"));
    EXPECT_EQ(textOf("General_AddExpWindow.level_txt"), "Lv 5");
    // 1,000 XP pays for four levels, 100 + 140 + 200 + 260 = 700, and leaves 300 towards the fifth
    // step of 320.
    EXPECT_EQ(textOf("General_AddExpWindow.exp_txt"), "300/320");
    EXPECT_EQ(textOf("item_1.count_tf"), "0");
    tap({"General_AddExpWindow.exit_bt", "tabBtn_2"});

    pick("headMain", "card1");
    // Card1 is Pennock, who is still at level 1 and has nothing to pass on.
    EXPECT_TRUE(isTold("level 2"));
    pick("headMain", "card0");
    tap({"teachbtn"}); // too early
    pick("headOther", "card0");
    EXPECT_TRUE(isTold("same general"));
    EXPECT_EQ(textOf("headMain.name_txt"), "");
    pick("headOther", "card1");
    EXPECT_EQ(textOf("headMain.name_txt"), "Ines Valcarro");
    // 650 of Valcarro's 1,000 XP are passed on. Three steps take 440 and the fourth would need
    // 700, so Pennock arrives at level 4.
    EXPECT_EQ(textOf("exp_tf"), "Passes on 650 XP");
    EXPECT_EQ(textOf("lvNext_tf"), "4");
    tap({"teachbtn"});
    EXPECT_EQ(AdmiralSystem::getAdmiralOptDataByGeneralId(Pennock)->exp(), 650);
    // The teacher falls back to level 1, while the spirit stays at 4 because teaching costs none.
    EXPECT_EQ(textOf("listContainer.card0.level_txt"), "Lv 1");
    EXPECT_EQ(textOf("listContainer.card1.level_txt"), "Lv 4");
    expectSoul(4);
}

TEST_F(Roster, LearnsRaisesAndForgetsASkill) {
    constexpr int ownBook = 42007, rifleBook = 42001, blueBook = 42013;
    serveWith({Valcarro});
    give({.soul = 25, .items = {{ownBook, 1}, {rifleBook, 2}, {blueBook, 1}}});
    // Written straight into the record, past any order of the client, so the reload is needed
    // before the client counts her skills.
    record().mutable_staff()->add_posted(Valcarro);
    reload();
    openRoster();
    EXPECT_FALSE(player.sees("skillLite2")) << "a green general has two slots";
    // The first slot holds the skill that she brought with her, and that one cannot be forgotten.
    tap({"skillLite0", "DelBtn"});
    EXPECT_TRUE(isTold("own skill"));

    tap({"skillLite1"});
    EXPECT_FALSE(player.sees("General_selectWindow.itemContainer.card2")) << "the blue book is beyond her";
    tap({"General_selectWindow.exit_bt"});
    pick("skillLite1", "card1");
    EXPECT_TRUE(isTold("knows that skill"));
    // The refused book was not used up. This pick takes one of the two rifle books, and the new
    // skill works at once because she is posted.
    pick("skillLite1", "card0");
    expectInBag(rifleBook, 1);
    EXPECT_EQ(textOf("skillLite1.lv_tf"), "LV1");
    EXPECT_EQ(riflemansHealthAdd(), 10);

    tap({"skillLite1"});
    EXPECT_EQ(textOf("next_effect_content"), "Rifleman: health +20");
    tap({"UpBtn", "OKBtn"});
    EXPECT_TRUE(isTold("reach level 3"));
    // Level 3 takes 240 XP, so this is plenty. It changes the server's record alone, and the
    // client learns of it when the roster is opened again.
    server::gainExperience(kept(Valcarro), 2'000);
    tap({"General_SkillUpWindow.exit_bt", "exit_bt"});
    openRoster();
    tap({"skillLite1", "UpBtn"});
    EXPECT_EQ(textOf("successRate"), "Chance 100.00%");
    tap({"OKBtn"});
    EXPECT_EQ(riflemansHealthAdd(), 20);
    // The step to level 2 cost 20 of the 25 spirit. The next one costs 30, so the second try is
    // refused.
    expectSoul(5);
    tap({"OKBtn"});
    EXPECT_TRUE(isTold("not have enough spirit"));

    tap({"labelBtn_1"});
    EXPECT_FALSE(player.get<platform::Button>("OKBtn").enabled()) << "no book is chosen yet";
    // As material the blue book is offered too, though she cannot learn from it. The bag's three
    // books now make three cards, and the blue one is the last.
    pick("bookLite", "card2");
    EXPECT_EQ(textOf("successRate"), "Chance 99.00%");
    tap({"OKBtn"});
    expectInBag(blueBook, 0);
    EXPECT_EQ(textOf("General_SkillUpWindow.skillLite0.lv_tf"), "LV3");

    // At level 3 the skill gives back 10, and half of the 20 and 30 that its steps cost.
    tap({"General_SkillUpWindow.exit_bt", "skillLite1", "DelBtn", "useMoneyBtn"});
    // 5 + 10 + 20 / 2 + 30 / 2 = 40. The 30 credits that are missing from the 1,000 bought the
    // rifle book back.
    expectSoul(40);
    expectInBag(rifleBook, 2);
    EXPECT_EQ(BASE::_credits, 970);
    EXPECT_EQ(riflemansHealthAdd(), 0);
    pick("skillLite1", "card0");
    tap({"skillLite1", "DelBtn", "OKBtn"});
    // A skill at level 1 gives back just the 10. Without credits the book that taught it is lost,
    // so one of the two remains.
    expectSoul(50);
    expectInBag(rifleBook, 1);
    EXPECT_EQ(kept(Valcarro).skill_size(), 1);
}

TEST_F(Roster, TheFiguresOfAGeneralExplainThemselves) {
    serveWith({Ravenscar, Ravenscar});
    // Set on the record after the reload in serveWith, so it reaches the client with the opening
    // of the roster. Level 10 is the top, which the last checks rely on.
    kept(Ravenscar).mutable_skill(0)->set_level(10);
    openRoster();
    const std::pair<const char*, std::string> tips[] = {
        {"abilityTip1", "raises the chance of a critical hit"},
        {"mcIcon1", "Against vehicles: S"},
        {"General_InfoPanel.trainLevel", "Trainings at this level: 0/1"},
        {"General_InfoPanel.imgContainer", AdmiralBaseData::getAdmriaDataById(Ravenscar)->getDesc()},
        {"listBtn", "At level 16 you may post 3 generals."}};
    for (const auto& [part, words] : tips) {
        // The parts share one text field for their tips, so each tap has to replace the words of
        // the one before.
        tap({part});
        EXPECT_THAT(textOf("contenttf"), HasSubstr(words)) << part;
    }

    tap({"skillLite0"});
    EXPECT_EQ(textOf("next_effect_content"), "Top level reached");
    tap({"UpBtn"});
    EXPECT_TRUE(isTold("at its top level"));
}

TEST_F(Roster, BanishesOneAndSeveral) {
    serveWith({Pennock, Dovric, Halvgren, Valcarro, MacTarrow, Ravenscar});
    // Comes after serveWith has reloaded, so the client hears of the spirit spent on Ravenscar
    // when the roster opens.
    enrol(record(), Ravenscar).set_usesoulcnt(50);
    openRoster();
    tap({"btn_2"});
    EXPECT_EQ(textOf("txt_2"), "You receive 350 spirit.");
    tap({"OKBtn"});
    expectSoul(350);
    tap({"btn_2"});
    // Six generals allowed one banishment. With five left the next is refused.
    expectMessage("more than five");

    tap({"tabBtn_4", "quality_1", "quality_2"});
    // Both qualities together mark all five who are left, worth 80. Card4 is Pennock, and
    // unmarking him takes off 10.
    EXPECT_EQ(textOf("getSoulNum_txt"), "Spirit: +80");
    tap({"General_BanishPanel.itemContainer.card4"});
    EXPECT_EQ(textOf("banishNum_txt"), "Chosen: 4");

    // One of the chosen is posted meanwhile, so the server keeps them all.
    tap({"tabBtn_1", "btn_1", "tabBtn_4", "banishBtn"});
    expectMessage("(4) for 70 spirit");
    expectMessage("is posted");
    EXPECT_EQ(textOf("banishNum_txt"), "Chosen: 4");
    // Card0 is MacTarrow, who was just posted. Without him and his 25 the sum is 45, and 350 + 45
    // = 395.
    tap({"General_BanishPanel.itemContainer.card0", "banishBtn"});
    expectMessage("(3) for 45 spirit");
    expectSoul(395);
    EXPECT_THAT(idsOf(AdmiralSystem::getAdmiralList()), ElementsAre(MacTarrow, Pennock));
    EXPECT_EQ(textOf("banishNum_txt"), "Chosen: 0");
    // The collection still shows all six as open, although two serve: banishing does not erase
    // them there.
    EXPECT_EQ(std::ranges::count_if(AdmiralSystem::getCollectList(), &AdmiralOptData::isOpen), 6);
}

TEST_F(Roster, AnswersChangeOnlyWhatTheyCarry) {
    serveWith({Pennock});
    give({.soul = 70});
    openRoster();
    // Pushed without any order before it, so the client's spirit moves to 60 while the record
    // stays at 70. The next answer brings the two together again.
    push(make<wire::RseAdmiralOpt>("optType: 4 soulCnt: 60"));
    EXPECT_EQ(BASE::_admiralSoul, 60);
    push(make<wire::RseAdmiralSkillOp>("type: 2 admiralSoul: 70"));
    // Names a sum of 5 that must not be taken over, for the spirit is still 70 afterwards.
    push(make<wire::RseAdmiralOpen>("type: 2 soulCnt: 5"));
    expectSoul(70);
    EXPECT_EQ(AdmiralSystem::getAdmiralCount(), 1);
    EXPECT_EQ(textOf("lite_0.name_txt"), "Vacant");

    // An answer that comes when another base has been loaded still speaks of the own line-up, even as a refusal.
    BASE::_userID = BASE::_baseID = "77";
    push(make<wire::RseAdmiralOpt>(
        "ret: 3 soulCnt: 1 admiralInuse { admiral { admiralId: 1 } admiral { admiralId: 999 } }"));
    // The refusal carries a sum of 1 and a general 999, and neither leaves a trace. Nor is the
    // line-up filed under the visited base.
    expectSoul(70);
    EXPECT_EQ(AdmiralSystem::getAdmiralDataById("77"), nullptr);
    EXPECT_THAT(idsOf(AdmiralSystem::getPosAdmiralList()), ElementsAre(Pennock));
    expectMessage("is posted");
}

} // namespace
