// Whether missions and targets can be come by: what they ask for is allowed by then, and is counted when it is done.
#include "base/QUESTS.h"
#include "base/rules/Permits.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "battle/rules/Training.h"
#include "server/army/Army.h"
#include "server/army/Research.h"
#include "server/prepared/Commanders.h"
#include "server/tutorial/Targets.h"
#include "social.pb.h"
#include "tests/support/WithAnswers.h"
#include "tests/tutorial/Beginner.h"

#include <regex>

using namespace platform;

namespace {

/// Does on a record what a mission asks, and whatever the rules want done before: other buildings, larger stores.
/// The command centre is upgraded only if the mission says so. Throws at what the rules do not allow.
class Planner {
public:
    explicit Planner(server::Player& player) : _player(player) {}

    // Wanted is a number, except that buildingCheck brings a list of objects and UNIT a list led
    // by the unit's id. Buildings and units go through the rules and may throw; the other values
    // are simply set, not added to.
    void fulfil(const std::string& rule, const Json& wanted) {
        std::smatch parts;
        // The whole key must match: b7lvl with 3 asks for one building of type 7 at level 3,
        // b7count with 3 for three of them at level 1.
        if (std::regex_match(rule, parts, std::regex(R"(b(\d+)(lvl|count))"))) {
            const BuildingType type{std::stoi(parts[1])};
            have(parts[2] == "lvl" ? BuildingRequirement{type, 1, wanted} : BuildingRequirement{type, wanted, 1});
        } else if (rule == "buildingCheck") {
            for (const Json& each : wanted)
                have({BuildingType{each["type"].get<int>()}, each["count"], each["level"]});
        } else if (rule == "wallcount") {
            have({BuildingType::Wall, wanted, 1});
        } else if (rule == "UNIT") {
            unlock(*UnitCatalogue::find(wanted[0]));
        } else if (rule == "pveLevel") {
            _player.mutable_conquests()->set_stages_cleared(wanted);
        } else if (rule == "militaryRankLevel") {
            _player.mutable_career()->set_rank(wanted);
        } else if (rule == "_attack_enemy") {
            _player.mutable_war()->set_attacks_made(wanted);
        } else if (rule == "_kills") {
            _player.mutable_missions()->mutable_counters()->set_kills(wanted);
        } else if (rule == "_resLoot") {
            _player.mutable_missions()->mutable_counters()->set_resloot(wanted);
        } else {
            throw std::runtime_error("nobody counts " + rule);
        }
    }

private:
    // Adds what is missing up to the count, then raises as many buildings as are asked for. With
    // count 2 and level 3 on buildings of level 4, 1 and 1, the first takes one place, the second
    // is raised to 3 and the third stays. Through build, upgrade and prepareFor it calls itself
    // for whatever has to stand first.
    void have(const BuildingRequirement& wanted) {
        while (countIn(server::yardOf(_player), wanted.type) < wanted.count)
            build(wanted.type);
        for (int left = wanted.count; server::Building * building : all(wanted.type)) {
            while (left > 0 && building->level() < wanted.level)
                upgrade(*building);
            --left;
        }
    }

    void build(BuildingType type) {
        const BuildingProps& props = BuildingCatalogue::of(type);
        prepareFor(*props.costFrom(0));
        if (whyNotBuild(props, server::yardOf(_player)))
            throw std::runtime_error("cannot build a " + std::string(props.assetname));
        server::addBuilding(_player, type, {}, 1);
    }

    void upgrade(server::Building& building) {
        const BuildingProps& props = server::propsOf(building);
        if (const BuildingCost* cost = props.costFrom(building.level()))
            prepareFor(*cost);
        if (whyNotUpgrade(server::standingOf(building), server::yardOf(_player)))
            throw std::runtime_error("cannot upgrade the " + std::string(props.assetname));
        server::raiseLevel(_player, building);
    }

    // Goes down the chain of prerequisites, which ends at a unit whose prerequisite is 0, and
    // unlocks on the way back up. A unit that is already researched is passed over, so asking
    // twice changes nothing.
    void unlock(const UnitKind& kind) {
        if (kind.prerequisite != 0)
            unlock(*UnitCatalogue::find(kind.prerequisite));
        if (server::researchLevel(_player, kind.id) > 0)
            return;
        const int level = int(kind[UnitStat::UpgradeAcademyLevel].at(1));
        // The research building is brought to this level first, so the same number can serve below
        // as the level whyNotResearch is asked about.
        have({server::researchBuildingFor(kind), 1, level});
        const training::Cost cost = training::researchCost(kind, 1);
        prepareFor({.r1 = cost.r1, .r2 = cost.r2});
        if (training::whyNotResearch(kind, server::researchLevels(_player), level) != training::ResearchRefusal::None)
            throw std::runtime_error("cannot unlock " + std::string(kind.fileName));
        server::researchOf(_player, kind.id).set_level(1);
    }

    // Makes a price payable without paying it: required buildings are put up, and stores enlarged
    // until their capacity reaches the amounts. A demand for the command centre is passed over
    // here and left to the checks in build and upgrade.
    void prepareFor(const BuildingCost& cost) {
        for (const BuildingRequirement& requirement : cost.re) {
            if (requirement.type != BuildingType::CommandCentre)
                have(requirement);
        }
        while (server::storageCaps(_player).metal < cost.r1)
            enlarge(BuildingType::MetalStorage);
        while (server::storageCaps(_player).oil < cost.r2)
            enlarge(BuildingType::OilStorage);
    }

    // A new store is preferred as long as the rules allow one; after that the lowest is raised,
    // which keeps the stores at even levels. By then at least one must stand, since min has no
    // result for an empty list.
    void enlarge(BuildingType store) {
        if (!whyNotBuild(BuildingCatalogue::of(store), server::yardOf(_player)))
            return build(store);
        upgrade(*std::ranges::min(all(store), {}, &server::Building::level));
    }

    std::vector<server::Building*> all(BuildingType type) {
        std::vector<server::Building*> found;
        for (server::Building& building : *_player.mutable_base()->mutable_buildings()) {
            if (server::typeOf(building) == type)
                found.push_back(&building);
        }
        return found;
    }

    server::Player& _player;
};

// The missions are fulfilled in order on one record, so each starts from what the earlier ones
// left behind. A mission that needs a higher command centre than those up to it have asked for
// fails here.
TEST_F(WithGame, EveryMissionCanBeDoneInItsTurnAndIsThenFoundCompleted) {
    constexpr int firstAfterTutorial = 5;
    enterBase();
    Planner planner(record());
    for (int id = firstAfterTutorial; id <= QUESTS::maxQuestIndex; ++id) {
        for (const auto& rule : QUESTS::_quests.at(missionKey(id)).rules.items())
            EXPECT_NO_THROW(planner.fulfil(rule.key(), rule.value())) << "mission " << id;
    }

    // The planner has written to the server's record only; the client learns of it by loading the
    // base again.
    BASE::LoadBase();
    waitForBase();
    for (int id = firstAfterTutorial; id <= QUESTS::maxQuestIndex; ++id)
        EXPECT_EQ(QUESTS::stateOf(missionKey(id)), MissionState::Completed) << "mission " << id;
}

class Counting : public WithAnswers {
protected:
    Counting() {
        player.set_metal(9'000);
        player.set_oil(9'000);
    }

    /// Of today's target of that type.
    int countOf(TargetType type) {
        // Place 0 of the counts belongs to the whole day, so the first target of the day is found
        // at 1, the second at 2.
        const TargetDay day = server::targetsOf(player, server::dayOfService(player));
        const auto target = std::ranges::find(day.targets(), type, &FreshTargetSingleTarget::type);
        return day.progress->count.at(1 + (target - day.targets().begin()));
    }
    void order(int operation, int building, const std::string& more = {}) {
        const std::string fields = "type: " + std::to_string(operation) + " id: " + std::to_string(building) + more;
        EXPECT_EQ(operate(fields).error(), 0) << fields;
    }
    // The order matters: look at the base, ask leave to attack, send the report, end the attack.
    void attack(std::int64_t baseId, const std::string& report) {
        const std::string base = "baseid: '" + std::to_string(baseId) + "' ";
        ask<wire::RseLoad, wire::RceLoad>(base + "type: 'view' hn: '' h: ''");
        EXPECT_TRUE((ask<wire::RseAttack, wire::RceAttack>(base + "type: 1").canattack()));
        Transport::Send(make<wire::RceBattleModif>(report));
        ask<wire::RseAttack, wire::RceAttack>("type: 3");
    }
    wire::RseLoad goHome() { return ask<wire::RseLoad, wire::RceLoad>("baseid: '0' type: 'build' hn: '' h: ''"); }

    /// A starter base with two riflemen, 10,000 metal and 5,000 oil.
    server::Player& makeFoe() {
        server::Player& foe = server.players().create("Erwin");
        foe.mutable_base()->clear_protected_until();
        foe.set_metal(10'000);
        foe.set_oil(5'000);
        for (int count = 0; count < 2; ++count)
            server::enlist(foe, UnitTypes::UNIT_FOOT_RIFLE, {});
        return foe;
    }
};

TEST_F(Counting, TheFirstDaysTargetsFollowWhatIsDone) {
    using enum TargetType;
    using Code = CommunicateTypeList;

    order(Code::BUILDINGMODIFY_BUILD_COSTRES, 0, " bldType: 3 x: -400 y: -300");
    pass(1min);
    order(Code::BUILDINGMODIFY_BUILD_UPGRADE, Factory);
    EXPECT_EQ(countOf(Upgrades), 0) << "neither a new building nor work that has only begun";
    pass(2min);
    EXPECT_THAT(std::pair(countOf(Upgrades), countOf(FreeSpeedups)), Pair(1, 0));
    order(Code::BUILDINGMODIFY_BUILD_UPGRADE, Pump);
    // A speed-up for no credits finishes the upgrade on the spot, so this one order moves both
    // counts, from 1 and 0 to 2 and 1.
    order(Code::BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, Pump, " time: 100 credit: 0");
    EXPECT_THAT(std::pair(countOf(Upgrades), countOf(FreeSpeedups)), Pair(2, 1));

    // Three are ordered and one is taken back; the two that remain count when they are trained,
    // not when they are ordered.
    for (int count = 0; count < 3; ++count)
        order(Code::BUILDINGMODIFY_ADD_QUEUE, Barracks, " armyType: 2");
    order(Code::BUILDINGMODIFY_DEL_QUEUE, Barracks, " armyType: 2");
    EXPECT_EQ(countOf(UnitsProduced), 0);
    pass(10min);
    EXPECT_EQ(countOf(UnitsProduced), 2);

    for (int tries = 0; tries < 2; ++tries)
        ask<wire::RseQuest, wire::RceQuest>("type: 'Q5'");
    EXPECT_EQ(countOf(Missions), 1);

    // Base 1 belongs to the campaign. A battle there without damage does not count, and neither
    // does one against another player that does damage.
    attack(1, "damage: 0");
    attack(makeFoe().id(), "damage: 10 enemyPrc { build { id: 0 hp: 0 } }");
    EXPECT_EQ(countOf(CampaignBattles), 0);
    attack(1, "damage: 10");
    EXPECT_EQ(countOf(CampaignBattles), 1);
}

TEST_F(Counting, TheSecondDaysTargetsFollowWhatIsDone) {
    using enum TargetType;
    player.set_created(player.created() - 36 * 3600);

    const int academy = server::addBuilding(player, BuildingType::Academy, {-400, -300}, 3).id();
    for (const auto& [unit, unlocks] : {std::pair(UnitTypes::UNIT_FOOT_RIFLE, 0), {UnitTypes::UNIT_FOOT_RPG, 1}}) {
        player.set_metal(1'000'000);
        player.set_oil(1'000'000);
        order(CommunicateTypeList::BUILDINGMODIFY_TECH_UPGRADE, academy, " armyType: " + std::to_string(unit));
        pass(6h);
        EXPECT_EQ(countOf(UnitsUnlocked), unlocks) << "unit " << unit;
    }

    Transport::Send(make<wire::RceAddFriend>("id: '" + std::to_string(server::commanderId(0)) + "'"));
    wait();
    EXPECT_EQ(countOf(FriendsAdded), 1);

    attack(1, "damage: 10");
    EXPECT_EQ(countOf(AttacksOnPlayers), 0);
    attack(makeFoe().id(), "damage: 10 enemyPrc { build { id: 0 hp: 0 } }");
    EXPECT_EQ(countOf(AttacksOnPlayers), 1);
}

TEST_F(Counting, KillsAndLootOfAllAttacksComeHomeForTheMissions) {
    // A fifth of the stock lies in the command centre.
    for (int attacks = 1; attacks <= 2; ++attacks) {
        // Each round takes a new foe with full stores: a fifth of 10,000 metal and 5,000 oil is
        // 3,000, so two attacks make 6,000. One of the two soldiers is left with health 1 and does
        // not count as a kill.
        attack(makeFoe().id(), "damage: 20 enemyPrc { army { id: 30000 health: 0 } army { id: 30001 health: 1 }"
                               "                      build { id: 0 hp: 0 } }");
        const wire::QuestRule counters = goHome().quests().g();
        EXPECT_THAT(std::pair(counters.kills(), counters.resloot()), Pair(attacks, attacks * 3'000));
        // The client saves a kill count of 0; the server must keep its own, or the second round
        // would find 1 instead of 2.
        ask<wire::RseSave, wire::RceSave>("quests { g { Kills: 0 } }");
    }
}

} // namespace
