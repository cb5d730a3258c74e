/*
 * Puts requests to the server's defence code as text-format messages and checks the codes that
 * come back. Both tests begin with a prepared veteran and first go through a table of refusals,
 * after which the player's holdings must be unchanged. They then alter the record step by step and
 * watch the same requests succeed or fail for another reason, so each request depends on those
 * before it.
 */
#include "defence.pb.h"
#include "features/defence/rules/DrawingRules.h"
#include "harness/Matchers.h"
#include "server/defence/Runs.h"
#include "server/prepared/Veteran.h"
#include "server/store/Bag.h"
#include "server/weapons/FightPoints.h"
#include "support/WithAnswers.h"

namespace {

class DefenceAnswers : public WithAnswers {
protected:
    DefenceAnswers() {
        platform::Clock::setDate(std::chrono::sys_days(std::chrono::June / 6 / 2024) + std::chrono::hours(12));
        server::makeVeteran(player);
    }

    // The number in the answer is cast to the enum unchecked, so an unknown code shows up as a
    // mismatch in the comparison.
    DefenceError errorOf(const std::string& fields) {
        return DefenceError{ask<wire::RseDefenseActive, wire::RceDefenseActive>(fields).err()};
    }
    // Type 0 heals the wounded and type 1 brings back the fallen. 0 means done, -1 that there is
    // nobody to cure or no cure is due, and -2 too few credits.
    int cure(int type) {
        return ask<wire::RseRecoverDefenseArmy, wire::RceRecoverDefenseArmy>("type: " + std::to_string(type)).ret();
    }
    // Turns an item number into the id of the first bag entry holding it. The bag must contain
    // one, because the search result is dereferenced at once.
    std::string card(int itemId) {
        return std::to_string(std::ranges::find(player.bag().items(), itemId, &wire::BagItem::itemid)->id());
    }
};

} // namespace

TEST_F(DefenceAnswers, RefuseWhatTheRunDoesNotAllow) {
    using enum DefenceError;
    // Ten waves are passed, twelve stars are left, and range, health and speed are on offer.
    player.set_credits(19);
    const std::pair<const char*, DefenceError> refusals[] = {
        {"opid: 17", BadChoice},
        {"opid: 3 value: 2 value2: 30", TooFewStars},
        {"opid: 3 value: 3 value2: 6", BadChoice},
        {"opid: 3 value: 4 value2: 7", BadChoice},
        {"opid: 4 value: 4 gate: 10", BadChoice},
        {"opid: 4 value: 1 gate: 9", OtherWave},
        {"opid: 5 gate: 10", NoWaveRunning},
        {"opid: 7 value: 1 value2: 37", NotDue},
        {"opid: 10", NoWaveRunning},
        {"opid: 12 value: 1", TookPart},
        {"opid: 13 value: 1", BadChoice},
        {"opid: 14 gate: 5", AlreadyTaken},
        {"opid: 14 gate: 15", WaveNotReached},
        {"opid: 14 gate: 7", BadChoice},
        {"opid: 16 gate: 3", TooFewCredits},
    };
    for (const auto& [request, error] : refusals)
        EXPECT_EQ(errorOf(request), error) << request;
    EXPECT_EQ(cure(0), -1);
    // None of the refusals above may have cost credits or stars.
    EXPECT_THAT(std::tuple(player.credits(), server::todaysRun(player).stars_spent()), FieldsAre(19, 15));

    // The gate names the last wave passed, here 10. The same request with gate 9 was refused
    // above, and so was an attack numbered 4.
    EXPECT_EQ(errorOf("opid: 4 value: 1 gate: 10"), None);
    // Elements in braces are evaluated from left to right, so the order of the two calls is
    // certain.
    EXPECT_THAT(std::vector({cure(1), cure(0)}), ElementsAre(-1, -1)) << "nobody has fallen, and nobody is hurt";
    player.mutable_army()->mutable_units(0)->set_wounds(1);
    EXPECT_EQ(cure(0), -2) << "it costs 25";
    player.set_credits(400);
    // The first cure pays and heals; the second finds nobody left and must not charge again.
    EXPECT_THAT(std::vector({cure(0), cure(0)}), ElementsAre(0, -1));
    EXPECT_EQ(errorOf("opid: 5 gate: 10"), None);
    // A result is accepted once. The first report ended the wave, so a repetition finds none
    // running.
    EXPECT_EQ(errorOf("opid: 5 gate: 10"), NoWaveRunning);
    EXPECT_EQ(errorOf("opid: 3 value: 4 value2: 6"), NotDue);
    for (const DefenceError error : {None, None, SoldOut})
        EXPECT_EQ(errorOf("opid: 16 gate: 8"), error);

    player.clear_defence_runs();
    EXPECT_EQ(errorOf("opid: 2"), Over);
}

TEST_F(DefenceAnswers, CheckSlotsLevelsAndPricesOfDrawings) {
    using enum DrawingResult;
    // The mortar holds plates of level 3 in its first slot, and a breech in its second.
    const server::TowerDrawing plates =
        *std::ranges::find(player.drawings().fitted(), 60403, &server::TowerDrawing::item);
    const auto resultOf = [&](const std::string& fields) {
        return DrawingResult{ask<wire::RseDefenceDrawingOp, wire::RceDefenceDrawingOp>(
                                 "buildingID: " + std::to_string(plates.building()) + " " + fields)
                                 .ret()};
    };
    const std::string fit = "opType: 1 defDrawingID: ";
    const std::string raise =
        "opType: 3 position: 0 defDrawingID: " + std::to_string(plates.id()) + " costDefDrawingID: ";
    server::putIntoBag(player, {61301, 1});
    // One short of the price of 900. Only the last refusal gets as far as this check; the one with
    // unfit material fails earlier although the exploit is short there too.
    player.set_exploit(899);

    const std::pair<std::string, DrawingResult> refusals[] = {
        {fit + card(60601) + " position: 1", NoSuchSlot},
        {fit + card(60601) + " position: 3", NoSuchSlot},
        {fit + card(30102) + " position: 2", NoSuchCard},
        {fit + card(61101) + " position: 2", WrongTower},
        {fit + card(60101) + " position: 2", SameGroup},
        {"opType: 2 position: 2", NoSuchCard},
        {raise + card(61301) + " costtype: 1 costval: 900", UnfitMaterial},
        {raise + card(60101) + " costtype: 1 costval: 1", OtherPrice},
        {raise + card(60101) + " costtype: 3 costval: 22", OtherPrice},
        {raise + card(60101) + " costtype: 1 costval: 900", TooLittleExploit},
    };
    for (const auto& [request, result] : refusals)
        EXPECT_EQ(resultOf(request), result) << request;
    EXPECT_EQ(server::itemCount(player, 60101), 4);

    // Poor material fails more often than not, and each attempt is paid for.
    building(plates.building()).set_level(4);
    server::putIntoBag(player, {60101, 36});
    const std::int64_t credits = player.credits();
    const int points = server::fightPointsOf(player);
    // Starts at 1 to include the attempt that ends the loop. Success on the third try would cost
    // 66 credits and leave 37 of the 40 cards.
    int attempts = 1;
    while (resultOf(raise + card(60101) + " costtype: 2 costval: 22") == Failed)
        ++attempts;
    EXPECT_THAT(std::tuple(player.credits(), server::itemCount(player, 60101)),
                FieldsAre(credits - 22 * attempts, 40 - attempts));
    // Points rise by the one step gained, however many attempts failed on the way.
    EXPECT_EQ(server::fightPointsOf(player), points + 20);
    // The tower was set to level 4 above, which allows the step just made but not the next one.
    EXPECT_EQ(resultOf(raise + card(60101) + " costtype: 2 costval: 28"), TowerTooLow);

    // The drawing taken off needs room in the bag, and a bag of level 0 has none.
    player.mutable_bag()->set_level(0);
    EXPECT_EQ(resultOf("opType: 2 position: 0 defDrawingID: " + std::to_string(plates.id())), BagFull);
}
