/*
 * Checks the battle reports, both in the window and as worded text. The window tests put a canned
 * answer in place of the server's list, open the reports through the buttons and read the cards or
 * the requests that go out. The last test needs no window: it hands a list of events straight to
 * BattleAccount and compares the finished lines.
 */
#include "battle.pb.h"
#include "features/world/BattleAccount.h"
#include "platform/foundation/Strings.h"
#include "world/InTheWorld.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Reports : public InTheWorld {
protected:
    // Lets a text field turn the markup into plain text, wide enough to hold the long lines of the
    // account. Only the outer blanks are trimmed, so a line such as "Our side " keeps its last
    // space.
    static std::vector<std::string> linesOf(const std::string& markup) {
        platform::TextField field(platform::Size{2000, 500});
        field.setHtmlText(markup);
        return platform::split(platform::trim(field.text()), "\n");
    }
};

} // namespace

TEST_F(Reports, AreListedNewestFirstAndAskedForOnceAnOpening) {
    // Given oldest first, so that the order of the cards must come from attacktime. With type 1
    // the reader attacked and the other party is in the defence fields; with type 2 it is in the
    // attack fields.
    const auto requests = answerWith<wire::RceFightReprot, wire::RseFightReprot>(R"(destroytime: 4
        fightlist { type: 1 attacktime: 100 recoveryID: "7" defenceName: "Ann" defencelevel: 3 r1: "250" }
        fightlist { type: 2 attacktime: 200 attackID: "8" attackName: "Bob" Attacklevel: 5 r2: "90" })");
    tap("pvpBtn");
    for (const char* tab : {"reportsTab", "everyoneTab", "reportsTab"})
        tap(tab);
    // Going to another tab and back does not ask again; only the new opening further down brings
    // the count to 2.
    EXPECT_EQ(*requests, 1);
    EXPECT_THAT(textOf("destroyed"), HasSubstr("4"));
    const auto row = [this](const std::string& card) {
        std::vector<std::string> texts;
        for (const char* name : {".name", ".level", ".id", ".metal", ".oil"})
            texts.push_back(textOf("reports." + card + name));
        return texts;
    };
    // The sign follows the type and not the amount: what an attacker took has a plus, what a
    // defender lost a minus, even on a missing amount, which reads as 0.
    EXPECT_THAT(row("card0"), ElementsAre("Bob", "5", "ID:8", "-0", "-90"));
    EXPECT_THAT(row("card1"), ElementsAre("Ann", "3", "ID:7", "+250", "+0"));
    for (const char* card : {"card0", "card1"})
        EXPECT_EQ(textOf("reports." + std::string(card) + ".revengeBtn.txt"), "Revenge");

    tap("reports.card1.detailBtn");
    EXPECT_EQ(textOf("sheet.summary.defender.name"), "Ann");
    EXPECT_ANY_THROW(player.tap("everyoneTab")) << "the sheet covers the window";
    tap("sheet.closeBtn");
    tap("exit_bt");
    tap("pvpBtn");
    tap("reportsTab");
    EXPECT_EQ(*requests, 2);
}

TEST_F(Reports, OfferRevengeOnTheOtherPartyWhoeverAttacked) {
    answerWith<wire::RceFightReprot, wire::RseFightReprot>(R"(
        fightlist { type: 1 attacktime: 100 recoveryID: "7" }
        fightlist { type: 2 attacktime: 200 attackID: "8" })");
    const auto lookups = watch<wire::RceGet>();
    for (const char* row : {"card0", "card1"}) {
        tap("pvpBtn");
        tap("reportsTab");
        tap("reports." + std::string(row) + ".revengeBtn");
        EXPECT_FALSE(isOpen(WindowManager::SpyWindow));
    }
    std::vector<std::string> looked;
    for (const wire::RceGet& lookup : *lookups) {
        // Other kinds of RceGet may be sent on the way; only those of type 2 are compared here.
        if (lookup.type() == 2)
            looked.push_back(lookup.getid());
    }
    // card0 is the later attack, so its attackID 8 comes before the recoveryID 7 of card1.
    EXPECT_THAT(looked, ElementsAre("8", "7"));
}

TEST_F(Reports, TellABattleFromTheReadersSideInTheOrderOfTime) {
    const auto events = make<wire::RseFightEquipReprot>(R"(
        equiplistattack { showtype: 2 time: 120 }
        equiplistattack { showtype: 11 time: 100 type: 2 num: 1 }
        equiplistattack { showtype: 10 time: 1 type: 2 num: 6 }
        equiplistattack { showtype: 0 time: 40 type: 2 num: 2 }
        equiplistattack { showtype: 0 time: 41 type: 9999 num: 2 }
        equiplistattack { showtype: 12 time: 42 type: 2 }
        equiplistdefine { showtype: 1 time: 20 type: 17 }
        equiplistdefine { showtype: 1 time: 21 type: 9999 }
        equiplistdefine { showtype: 1 time: 30 type: 24 level: 2 }
        equiplistdefine { showtype: 1 time: 99 type: 5 level: 3 })");
    const BattleAccount account(events, BattleAccount::Reader::Defender);

    // Showtypes 0 and 11 both count as losses, 2 + 1 = 3; the 6 sent in under showtype 10 do not.
    EXPECT_THAT(linesOf(account.attackerLosses), ElementsAre("Units lost", "Rifleman × 3"));
    EXPECT_THAT(linesOf(account.defenderLosses), ElementsAre("Units lost", "None"));
    // Both lists are merged by time. Events with an unknown type, a missing level or showtype 12
    // keep their place, at 20, 21, 41 and 42 seconds, but show only the side.
    EXPECT_THAT(linesOf(account.course),
                ElementsAre("The course of the battle", "The enemy [1s] sent in 6 × Rifleman from the north-west",
                            "Our side ", "Our side ", "Our side [30s] spent 1 × Flatiron",
                            "The enemy [40s] lost 2 × Rifleman", "The enemy ", "The enemy ",
                            "Our side [99s] lost a level 3 Mine Factory", "The enemy [100s] \tlost 1 × Rifleman",
                            "[120s] \tThe enemy withdrew from the field."));
}
