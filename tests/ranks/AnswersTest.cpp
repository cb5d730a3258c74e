// What the server refuses about ranks, gems and heroes, and what the tables must hold.

#include "harness/Matchers.h"
#include "platform/storage/Folders.h"
#include "ranks.pb.h"
#include "server/Tables.h"
#include "server/army/Army.h"
#include "server/generals/Staff.h"
#include "server/ranks/Career.h"
#include "server/ranks/Casket.h"
#include "support/WithAnswers.h"

namespace {

// Gives the tests a way to send requests that must fail and to prove that the player kept what he
// had.
class RankAnswers : public WithAnswers {
protected:
    using Cases = std::initializer_list<std::pair<const char*, int>>;

    // Builds each request from its text form, sends it and compares both the code and the player's
    // holdings before and after. The code is passed as a pointer to a member because the answers
    // name it differently: most have err(), RseGemOp has ret(). The cases run in order on the same
    // player, so one that did change something would also disturb those after it.
    template <class Answer, class Request>
    void expectRefusals(Cases cases, int (Answer::*code)() const) {
        for (const auto& [fields, expected] : cases) {
            const std::string before = holdings();
            EXPECT_EQ((ask<Answer, Request>(fields).*code)(), expected)
                << Request::descriptor()->name() << ' ' << fields;
            EXPECT_EQ(holdings(), before) << fields;
        }
    }

private:
    // Puts what a refused request could take or give into one text for comparison. Of the army
    // only the number of entries counts, so a change within an entry would go unnoticed. Whatever
    // a new request may alter has to be added here.
    std::string holdings() const {
        return player.career().DebugString() + player.casket().DebugString() + std::to_string(player.credits()) + ' ' +
               std::to_string(player.exploit()) + ' ' + std::to_string(player.army().units_size());
    }
};

TEST_F(RankAnswers, RefuseWhatIsMadeUpAndChangeNothing) {
    using namespace wire;
    // The refusals below depend on these holdings: a middling rank, some exploit, few credits, one
    // skill in the first slot and three pieces of one item. Changing a number here can change
    // which code comes first.
    player.mutable_career()->set_rank(6);
    player.set_exploit(4'000);
    player.set_credits(10);
    server::addSlot(player, 1, 15);
    server::changeCasket(player, {70'101, 3});

    expectRefusals<RsePrestigeRankUp, RcePrestigeRankUp>({{"flag: 1", 2}, {"flag: 7", 1}}, &RsePrestigeRankUp::err);
    expectRefusals<RsePrestigeFeast, RcePrestigeFeast>({{"flag: 0", 1}, {"flag: 2", 8}, {"flag: 3", 4}},
                                                       &RsePrestigeFeast::err);
    expectRefusals<RseOpenBag, RceOpenBag>({{"bag: -1", 1}, {"bag: 1", 1}, {"bag: 2", 3}, {"bag: 3", 6}, {"bag: 6", 1}},
                                           &RseOpenBag::err);
    expectRefusals<RseGetPrestigeSkill, RceGetPrestigeSkill>(
        {{"flag: 1 bag: 1", 1}, {"flag: 2 bag: 1", 9}, {"flag: 1 bag: 2", 1}}, &RseGetPrestigeSkill::err);
    // Sent through ask() alone, so neither its code nor its effect on the holdings is checked. The
    // two refusals that follow are asked in the state it leaves behind.
    ask<RseGetPrestigeSkillList, RceGetPrestigeSkillList>("opid: 1 bagid: 1");
    expectRefusals<RseGetPrestigeSkill, RceGetPrestigeSkill>({{"flag: 1 bag: 1 subflag: 1", 1}, {"flag: 3 bag: 1", 1}},
                                                             &RseGetPrestigeSkill::err);
    expectRefusals<RseOpenMarshalSkill, RceOpenMarshalSkill>({{"bag: 6", 18}, {"bag: 2", 1}},
                                                             &RseOpenMarshalSkill::err);
    expectRefusals<RseExtractReplaceSkill, RceExtractReplaceSkill>({{"flag: 1 bag: 1", 1}},
                                                                   &RseExtractReplaceSkill::err);
    // Names the skill that was put into the first slot above; having it is not enough.
    expectRefusals<RseResetComEffect, RceResetComEffect>({{"skill: 15", 1}}, &RseResetComEffect::err);
    // The codes depend on the operation: the same 2 answers an unknown one, too few gems to
    // compose and a mount that does not exist. The last case leaves isMount at its default of
    // false.
    expectRefusals<RseGemOp, RceGemOp>({{"opid: 9", 2},
                                        {"opid: 1", 10},
                                        {"opid: 2", 3},
                                        {"opid: 4 toCompose { type: 1 lv: 1 toComposeCnt: 1 }", 2},
                                        {"opid: 4 toCompose { type: 4 lv: 1 toComposeCnt: 3 }", 2},
                                        {"opid: 6 toMount { isMount: true mountType: 8 gemType: 1 gemLv: 1 }", 2},
                                        {"opid: 6 toMount { isMount: true mountType: 1 gemType: 1 gemLv: 2 }", 8},
                                        {"opid: 6 toMount { mountType: 1 gemType: 1 }", 9}},
                                       &RseGemOp::ret);

    // Enough is given for the hero 37 and nothing for 38, so the two are refused with different
    // codes.
    server::changeCasket(player, {server::pieceItemOf(37), 20});
    const UnitKind& hero = *UnitCatalogue::find(37);
    // Fills the housing until the hero no longer fits. The loop ends only because each rifleman
    // takes up some of the room.
    while (server::freeHousing(player, hero) >= hero.storage)
        server::enlist(player, UnitTypes::UNIT_FOOT_RIFLE, {});
    expectRefusals<RseComposeHero, RceComposeHero>({{"armytype: 38", 1}, {"armytype: 37", 2}, {"armytype: 2", 3}},
                                                   &RseComposeHero::err);

    // Level and exploit are raised beforehand and stay the same for both attempts. Only the rank
    // differs between them, so it alone decides: refused at 6, accepted at 8.
    server::findBuilding(player, 1)->set_level(3);
    player.set_exploit(10'000);
    const std::string meritTurret = "type: 3 bldType: 44 x: -400 y: -300";
    EXPECT_NE(operate(meritTurret).error(), 0);
    player.mutable_career()->set_rank(8);
    EXPECT_EQ(operate(meritTurret).error(), 0);
}

TEST(RankTables, NameOnlyWhatExists) {
    // Reads the picture from the installed files, so a path that is misspelt in a table fails here
    // and not on the player's screen.
    const auto expectPicture = [](const std::string& path) {
        EXPECT_TRUE(platform::Folders::readInstalled("assets/militaryRank/" + path)) << path;
    };
    std::set<int> slotCounts;
    for (const RankRow& rank : server::table<RankRow>().rows()) {
        expectPicture(rank.url);
        slotCounts.insert(rank.skillCount);
    }
    // The set is sorted and free of duplicates, so this demands that each count from 0 to 5 occurs
    // in some rank and that none is higher.
    EXPECT_THAT(slotCounts, ElementsAre(0, 1, 2, 3, 4, 5));
    for (const RankSkillRow& skill : server::table<RankSkillRow>().rows())
        expectPicture("skills/" + skill.url);
    for (const MarshalSkillRow& skill : server::table<MarshalSkillRow>().rows())
        expectPicture("marshalSkill/" + skill.url);
    for (const CombinationRow& effect : server::table<CombinationRow>().rows()) {
        // Both generals of a combination must exist, or its bonus could never be reached.
        for (const int general : {effect.admiral1, effect.admiral2})
            EXPECT_TRUE(server::table<AdmiralRow>().find(&AdmiralRow::id, general)) << effect.id;
    }

    // The rows stand in falling order on purpose of the check: the lookup may not rely on their
    // order. After 2 resets the row of 3 holds, and its 30 exploit is asked rather than its 1
    // credit. After 6, beyond the last row, that of 5 still holds; its exploit cost is 0, so the
    // price is 9 credits.
    const Table<SkillPoolPrice> ladder("\r\n(resetCount)\t(exploit_cost)\t(credit_cost)\r\n5\t0\t9\r\n3\t30\t1\r\n");
    EXPECT_THAT(priceAfter(2, ladder), FieldsAre(RankCurrency::Exploit, 30));
    EXPECT_THAT(priceAfter(6, ladder), FieldsAre(RankCurrency::Credits, 9));
}

} // namespace
