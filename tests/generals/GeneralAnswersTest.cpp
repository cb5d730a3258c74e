/*
 * Puts requests, written as protobuf text, to the server and checks the answers together with the
 * player they act on. One test gives a player many shortcomings and shows that refusals leave him
 * as he was. Another weighs the prepared commanders against a weaker player built on the spot, and
 * the last two repeat requests that turn on chance. The player's record is changed directly before
 * a request, so that the request meets exactly the state set up for it.
 */
#include "generals/WithGenerals.h"
#include "server/prepared/Commanders.h"
#include "server/weapons/Arsenal.h"
#include "support/WithAnswers.h"

namespace {

class GeneralAnswers : public WithAnswers {};

TEST_F(GeneralAnswers, WhatIsRefusedChangesNothing) {
    // These values bring about refusals further down: at level 5 there is one post, which Pennock
    // fills, 5 credits do not pay for a visit at 50, and 15 soul do not cover a cost of 22.
    player.set_level(5);
    player.set_credits(5);
    player.set_soul(15);
    enrol(player, Pennock, 500);
    enrol(player, Dovric, 500);
    enrol(player, Halvgren, 9'999'999);
    server::teach(player, enrol(player, Valcarro), 7001, 1);
    player.mutable_staff()->add_posted(Pennock);
    (*player.mutable_staff()->mutable_visits()->mutable_all_free_at())[1] = std::numeric_limits<std::int32_t>::max();
    player.clear_bag();
    server::putIntoBag(player, {42002, 1});
    const auto state = [&] {
        return std::tuple(player.staff().DebugString(), player.bag().DebugString(), player.soul(), player.credits());
    };
    const auto before = state();

    using Opt = AdmiralOptResult;
    // The rows share one player, so a request that went through by mistake would spoil the rows
    // after it too. The last row names Dovric, who could go, before Pennock, who is posted: the
    // list has to be refused as a whole, not carried out by half.
    const std::pair<const char*, Opt> operations[] = {
        {"optType: 0 id: 2", Opt::NotAllowed},
        {"optType: 1 id: 40", Opt::NoSuchGeneral},
        {"optType: 1 id: 1", Opt::IsPosted},
        {"optType: 1 id: 2", Opt::NoFreeSlot},
        {"optType: 2 id: 2", Opt::NotPosted},
        {"optType: 3 id: 1 otherID: 1", Opt::IsPosted},
        {"optType: 4 id: 2", Opt::StaffTooSmall},
        {"optType: 5 id: 1 otherID: 2", Opt::NotAllowed},
        {"optType: 5 id: 2 otherID: 2", Opt::NotAllowed},
        {"optType: 5 id: 2 otherID: 3", Opt::AtTopLevel},
        {"optType: 6 id: 2 itemID: 10007", Opt::NoSuchItem},
        {"optType: 6 id: 2 itemID: 42002", Opt::NoSuchItem},
        {"optType: 7 id: 2 addProp: 1 costSoul: 1", Opt::NotAllowed},
        {"optType: 7 id: 2 addProp: -1", Opt::NotAllowed},
        {"optType: 7 id: 2 addProp: 6 costSoul: 90", Opt::NotAllowed},
        {"optType: 7 id: 2 addProp: 2 costSoul: 22", Opt::TooLittleSoul},
        {"optType: 11 reID: 2 reID: 1", Opt::IsPosted},
    };
    for (const auto& [fields, result] : operations) {
        const auto answer = ask<wire::RseAdmiralOpt, wire::RceAdmiralOpt>(fields);
        EXPECT_EQ(Opt{answer.ret()}, result) << fields;
        EXPECT_EQ(answer.admiralinuse().admiral(0).usetype(), 1);
    }

    const std::pair<const char*, VisitResult> visits[] = {
        {"type: 3 free: 1", VisitResult::NotOnOffer},
        {"type: 1 free: 1", VisitResult::NoFreeVisit},
        {"type: 1 credit: 1", VisitResult::NotOnOffer},
        {"type: 1 credit: 50 itemID: 42002", VisitResult::TooFewCredits},
        {"type: -1 credit: 10", VisitResult::NotOnOffer},
        {"type: -1 credit: 1000", VisitResult::TooLittleSoul},
    };
    for (const auto& [fields, result] : visits)
        EXPECT_EQ((VisitResult{ask<wire::RseAdmiralVisit, wire::RceAdmiralVisit>(fields).ret()}), result) << fields;

    // Skills have their ids in the order in which they were given.
    using Skill = SkillOptResult;
    // Pennock, Dovric and Halvgren hold the skills 1 to 3 and Valcarro brought 4 herself, so the
    // one taught to her is 5. She is general 9, which is why skill 1 is not found with her.
    const std::pair<const char*, Skill> skills[] = {
        {"type: 2 admiralid: 9 learnskill: 77", Skill::NoSuchBook},
        {"type: 2 admiralid: 9 learnskill: 1", Skill::NoFreeSlot},
        {"type: 3 admiralid: 9 skillid: 1", Skill::NoSuchSkill},
        {"type: 3 admiralid: 9 skillid: 4", Skill::OwnSkill},
        {"type: 4 admiralid: 9 skillid: 5", Skill::GeneralTooLow},
        {"type: 4 admiralid: 1 skillid: 1", Skill::TooLittleSoul},
        {"type: 4 admiralid: 1 skillid: 1 expendskill: 77", Skill::NoSuchBook},
        {"type: 5 admiralid: 9 skillid: 5", Skill::TooFewCredits},
    };
    for (const auto& [fields, result] : skills)
        EXPECT_EQ((Skill{ask<wire::RseAdmiralSkillOp, wire::RceAdmiralSkillOp>(fields).err()}), result) << fields;
    // This has to come before the last request, which goes through and changes the staff.
    EXPECT_EQ(state(), before);

    // A general who is named twice is paid for once.
    EXPECT_EQ((ask<wire::RseAdmiralOpt, wire::RceAdmiralOpt>("optType: 11 reID: 2 reID: 2").soulcnt()), 25);
}

/// The player pays for nothing, and his generals are of half his level; under level 10 he has not even made a visit.
TEST_F(GeneralAnswers, NoPreparedCommanderOutdoesAThriftyPlayerWhoMayAttackHimUnwarned) {
    constexpr int levelsBelow = 4, Eisenhardt = 20, Thorvaldt = 27;
    // The lists are indexed by post, so each needs at least as many names as there are posts at
    // its levels: plain has four and serves up to level 24.
    constexpr int withALegend[] = {37, Ravenscar, Thorvaldt, 29, 30},
                  withFamed[] = {Ravenscar, Thorvaldt, Morozhina, Eisenhardt, 19},
                  plain[] = {Valcarro, Morozhina, MacTarrow, Eisenhardt};
    const auto pointsOf = [](const server::Player& commander) {
        const ByAbility books =
            addsOfBooks(server::weaponsAt(commander, WeaponKind::Book, WeaponPositions::POSITION_BOOKS));
        const wire::AdmiralInuse lineUp = server::lineUpOf(commander);
        int sum = 0;
        for (const wire::AdmiralData& general : lineUp.admiral()) {
            for (const BattleAbility ability : AdmiralTypes::abilities)
                sum += finalAbilities(general)[ability] + books[ability];
        }
        return sum;
    };

    for (int number = 0; number < server::commanderCount; ++number) {
        const server::Player& commander = *server.players().find(server::commanderId(number));
        // A commander of level 40 meets a player of level 36, who picks from withALegend and whose
        // generals have the experience of level 18. One of level 12 meets level 8, where they have
        // none.
        const int level = commander.level() - levelsBelow;
        const int* staff = level >= 35 ? withALegend : level >= 25 ? withFamed : plain;
        server::Player thrifty;
        for (int slot = 0; slot < server::admiralTables().getCountByUserLv(level); ++slot) {
            enrol(thrifty, staff[slot], level < 10 ? 0 : server::admiralTables().getTotalExpByLv(level / 2));
            thrifty.mutable_staff()->add_posted(staff[slot]);
        }
        EXPECT_LE(pointsOf(commander), pointsOf(thrifty)) << "at level " << commander.level();
        // A commander without generals scores 0 and would pass the comparison above unnoticed, so
        // their presence from level 12 on is checked separately.
        EXPECT_EQ(commander.staff().posted().empty(), commander.level() < 12);
    }
}

TEST_F(GeneralAnswers, AnAttemptThatFailsIsPaidFor) {
    constexpr int attempts = 40, price = 320;
    wire::AdmiralSkill& skill = *enrol(player, Pennock, 9'999'999).mutable_skill(0);
    player.set_soul(attempts * price);
    int successes = 0;
    for (int attempt = 1; attempt <= attempts; ++attempt) {
        // A success leaves the skill at 10, so it is put back for the next attempt to start from 9
        // again.
        skill.set_level(9);
        const auto answer = ask<wire::RseAdmiralSkillOp, wire::RceAdmiralSkillOp>("type: 4 admiralid: 1 skillid: 1");
        EXPECT_EQ(answer.admiralsoul(), (attempts - attempt) * price);
        EXPECT_EQ(SkillOptResult{answer.err()},
                  skill.level() == 10 ? SkillOptResult::Done : SkillOptResult::AttemptFailed);
        successes += skill.level() == 10;
    }
    // At one chance in four, 10 successes are expected and 2 to 18 pass; the margin is almost
    // three standard deviations of about 2.7.
    EXPECT_NEAR(successes, attempts / 4, 8);
}

TEST_F(GeneralAnswers, TheFirstPaidVisitToTheLastSceneBringsAGoodOne) {
    for (int newcomer = 0; newcomer < 10; ++newcomer) {
        // The visits are kept in the staff, so clearing it makes the next paid visit a first one
        // again. The time of the free visit has to be set after this, or it would be lost.
        player.clear_staff();
        player.set_level(20);
        player.set_credits(180);
        (*player.mutable_staff()->mutable_visits()->mutable_all_free_at())[2] =
            std::numeric_limits<std::int32_t>::max();
        const auto answer = ask<wire::RseAdmiralVisit, wire::RceAdmiralVisit>("type: 2 credit: 180");
        ASSERT_EQ(VisitResult{answer.ret()}, VisitResult::Done);
        EXPECT_GE(server::admiralTables().general(answer.admiral().admiralid())->quality, GeneralQuality::violet);
    }
}

} // namespace
