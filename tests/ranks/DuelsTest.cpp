// Each bonus that can be had, put to the test in a duel on another player's base.

#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Player.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/ranks/JewelSystemManager.h"
#include "generals.pb.h"
#include "platform/foundation/Random.h"
#include "ranks/InService.h"
#include "server/Tables.h"
#include "server/prepared/Commanders.h"
#include "units/Battlefield.h"

namespace {

// Stages small battles and compares what one fighter shows with and without a bonus. A test opens
// the foe's base with visitFoe, then hands a buff and an outfit to expectBonus, which has figureOf
// fight three duels for each side that can take part. figureOf clears the field, restarts the
// shared random numbers and has unitDuel or towerDuel run until the first shot lands. Outfits are
// stored by owner outside the fixture, so they are set before the fighters of a duel are made.
class Duels : public InService, public Battlefield {
protected:
    /// All that one player brings to a battle.
    struct Outfit {
        wire::Prestige career;
        wire::GemOp_MountGemDetail gems;
    };

    // One name serves LoadBase and equip, so that an outfit reaches the very player whose base is
    // on view.
    const std::string foe = std::to_string(server::commanderId(0));

    void visitFoe() {
        server::Player& host = server.change(server::commanderId(0));
        // The record is changed before LoadBase, so that the visit starts from a foe without a
        // career of his own.
        host.clear_career();
        host.clear_stance(); // his troops go for the enemy
        BASE::LoadBase(foe, Mode::View);
        player.wait(1s);
        waitForBase();
    }

    /// The player has the outfit, then the foe, then nobody: it must do what the buff says, and only for its owner.
    void expectBonus(const RankBuff& buff, const Outfit& with, const Outfit& without = {}) {
        for (const Side side : sidesThatFight(buff)) {
            const bool attacks = side == Side::Attacker;
            // Both players are equipped each time, if need be with an empty outfit, so that
            // neither goes on wearing that of the duel before.
            const auto figureWith = [&](const Outfit& owners, const Outfit& opponents) {
                equip(attacks ? BASE::home : foe, owners);
                equip(attacks ? foe : BASE::home, opponents);
                return figureOf(buff, side);
            };
            const double raised = figureWith(with, without), opposed = figureWith(without, with);
            const double plain = figureWith(without, without);
            // The fixed amount comes before the percentage, which is in ten-thousandths. A plain
            // 200 becomes 260 with a bufPer of 3'000, and 240 with a bufNum of 40.
            const double expected = (plain + buff.bufNum) * (1 + buff.bufPer / 10'000.0);
            // Figures taken step by step are coarse, so a quarter of the raise is allowed. From
            // 200 to 260 that is 15: 245 still passes, while an unchanged 200 fails.
            EXPECT_NEAR(raised, expected, (expected - plain) / 4) << (attacks ? "attacking" : "defending");
            // With a percentage alone, a plain figure of zero would make the expected value and
            // the tolerance zero as well, and the check above would pass without proving anything.
            EXPECT_GT(plain, 0);
            // Exact equality can be asked for because figureOf gives each duel the same seed.
            EXPECT_EQ(opposed, plain);
        }
    }

private:
    /// What can be seen of a fighter until its first shot lands.
    struct Showing {
        double health = 0, hit = 0;
        double reach = 0;            ///< from which it opens fire
        double stride = 0, turn = 0; ///< the most in one step
        double shotSpeed = 0;
    };
    // Serves as health that one shot cannot use up and as the time for which a target is disabled.
    static constexpr int everlasting = 1'000'000;

    static void equip(const std::string& owner, const Outfit& outfit) {
        Ranks::setUserMilitaryData(owner, &outfit.career);
        JewelSystemManager::setJewelInlayData(owner, outfit.gems);
    }

    /// Only defenders have buildings, and only attackers fly.
    static std::vector<Side> sidesThatFight(const RankBuff& buff) {
        // Strength against aircraft needs a flying target, which must be an attacker, so its owner
        // can only defend.
        if (buff.targetGroup == BonusQuery::GROUP_BUILDING || buff.ability == Ability::StrengthAir)
            return {Side::Defender};
        if (buff.targetGroup == Units::GROUP_AIR || buff.ability == Ability::StrengthBuilding)
            return {Side::Attacker};
        return {Side::Attacker, Side::Defender};
    }

    // The bonus must already be in place, since the duel makes its fighters afresh. Damage and the
    // strengths against a kind of target have no case of their own: they show in the health that
    // the first hit takes.
    double figureOf(const RankBuff& buff, Side side) {
        clear();
        platform::Random::shared() = platform::Random(1); // each shot then strays alike
        const Showing showing = buff.targetGroup == BonusQuery::GROUP_BUILDING ? towerDuel(buff) : unitDuel(buff, side);
        switch (buff.ability) {
        case Ability::Health:
            return showing.health;
        case Ability::Range:
            return showing.reach;
        case Ability::Speed:
            return showing.stride;
        case Ability::Turning:
            return showing.turn;
        case Ability::ProjectileSpeed:
            return showing.shotSpeed;
        default:
            return showing.hit;
        }
    }

    // Any group but foot and air gets the tank, also the zero of a buff that names no group.
    Unit& soldierOf(Side side, int group, Point at) {
        const int type = group == Units::GROUP_FOOT  ? Units::UNIT_SUPER_HERO_Strelbox
                         : group == Units::GROUP_AIR ? Units::UNIT_AIR_CHOPPER2
                                                     : Units::UNIT_VEHICLE_TANK3;
        return side == Side::Attacker ? attacker(type, at) : defender(type, at);
    }

    /// It turns round, and closes in on a target that stands still.
    Showing unitDuel(const RankBuff& buff, Side side) {
        constexpr Point away{660, 0};
        Unit& fighter = soldierOf(side, buff.targetGroup, {0, 0});
        // The target lies the other way, so the fighter has to turn half round and its turning can
        // be measured.
        fighter.face(180);
        const int* health = nullptr;
        if (buff.ability == Ability::StrengthBuilding) {
            health = &build(BuildingType::CommandCentre, PATHING::FromISO(away))._hp;
        } else {
            // The target is of the kind that the strength is meant for. Other abilities are tried
            // on a vehicle.
            const int group = buff.ability == Ability::StrengthFoot  ? Units::GROUP_FOOT
                              : buff.ability == Ability::StrengthAir ? Units::GROUP_AIR
                                                                     : Units::GROUP_VEHICLE;
            Unit& target = soldierOf(side == Side::Attacker ? Side::Defender : Side::Attacker, group, away);
            target._health = target._maxHealth = everlasting;
            // The loop below takes the first projectile for the fighter's, so the target must not
            // be the one to shoot.
            target.Disable(everlasting);
            health = &target._health;
        }

        Showing showing{.health = double(fighter._health)};
        // The limit keeps a fighter that never fires from holding up the test for ever.
        for (int steps = 0; steps < 3'000 && Projectiles::count() == 0; ++steps) {
            const Point from = fighter.position();
            const double angle = fighter._angle;
            step();
            showing.stride = std::max(showing.stride, (fighter.position() - from).length());
            // The remainder takes the short way round: from 350 to 10 degrees the difference is
            // -340, which counts as 20.
            showing.turn = std::max(showing.turn, std::abs(std::remainder(fighter._angle - angle, 360)));
        }
        // Read as soon as the shot is out, because the fighter may move on while it flies.
        showing.reach = PATHING::QuickDistance(fighter.position(), away);
        followShot(*health, showing);
        return showing;
    }

    /// An attacker that holds its fire comes up to it.
    Showing towerDuel(const RankBuff& buff) {
        // A targetID of zero names no tower, and the gun turret then stands for them all.
        const BuildingType type = buff.targetID == 0 ? BuildingType::GunTurret : BuildingType{buff.targetID};
        BASE::_powerProductivity = 100;
        const BuildingBase& tower = putBuilding({.t = type, .l = 8, .lightPower = 100});
        PATHING::ResetCosts();
        // A tower that cannot aim at land would never fire at a tank, so it gets an aircraft.
        const int group = BuildingCatalogue::of(type).canTargetLand ? Units::GROUP_VEHICLE : Units::GROUP_AIR;
        Unit& target = soldierOf(Side::Attacker, group, PATHING::ToISO({650, 35}));
        target._health = target._maxHealth = everlasting;
        // With so short a range the attacker has to come close, and the first projectile is the
        // tower's.
        target._attackRange = 1;

        Showing showing{.health = double(tower._hp)};
        EXPECT_TRUE(stepUntil([] { return Projectiles::count() > 0; }));
        showing.reach = PATHING::FromISO(target.position()).x;
        // Stopped only now, since it had to walk into range first. From here on the shot has a
        // fixed distance to cover.
        target.Disable(everlasting);
        followShot(target._health, showing);
        return showing;
    }

    // Health comes by reference, so that each step sees its present value. The count goes up
    // before the comparison, which keeps the divisor at one or more; a reach of 300 covered in 20
    // steps gives a speed of 15.
    static void followShot(const int& health, Showing& showing) {
        const int before = health;
        int steps = 0;
        EXPECT_TRUE(stepUntil([&] { return ++steps, health < before; }));
        showing.hit = before - health;
        showing.shotSpeed = showing.reach / steps;
    }
};

TEST_F(Duels, ShowTheBestRankSkillOfEachKind) {
    visitFoe();
    for (const RankSkillRow& skill : server::table<RankSkillRow>().rows()) {
        if (skill.quality != 1)
            continue;
        SCOPED_TRACE(skill.id);
        // Made anew for each row, as add_prestigeskill appends and the skills would otherwise pile
        // up.
        Outfit outfit;
        outfit.career.add_prestigeskill()->set_skillid(skill.id);
        expectBonus(skill.buff, outfit);
    }
}

TEST_F(Duels, ShowEveryMarshalSkillAndEveryCombination) {
    visitFoe();
    // Lives on after the loop: each id replaces the one before, and the last one is the basis for
    // the combinations.
    Outfit marshal;
    for (const MarshalSkillRow& skill : server::table<MarshalSkillRow>().rows()) {
        SCOPED_TRACE(skill.id);
        marshal.career.mutable_marshalskill()->set_skillid(skill.id);
        expectBonus(skill.buff, marshal);
    }

    for (const CombinationRow& effect : server::table<CombinationRow>().rows()) {
        SCOPED_TRACE("combination " + std::to_string(effect.id));
        wire::AdmiralInuse lineUp;
        for (const int general : {effect.admiral1, effect.admiral2})
            lineUp.MergeFrom(
                make<wire::AdmiralInuse>("admiral { useType: 1 admiralId: " + std::to_string(general) + " }"));
        // Both players have the two generals in every duel, the plain one included, so what the
        // generals do by themselves does not count as the effect.
        AdmiralSystem::processAdmiralData(BASE::home, lineUp);
        AdmiralSystem::processAdmiralData(foe, lineUp);
        Outfit combined = marshal;
        combined.career.mutable_marshalskill()->set_coneffectid(effect.id);
        // Measured against the marshal skill alone, so that only the share of the combination is
        // expected on top.
        expectBonus(effect.buff, combined, marshal);
    }
}

TEST_F(Duels, ShowTheBestGemInEverySocket) {
    const std::pair<GemType, RankBuff> bestGems[] = {{GemType::Attack, {.ability = Ability::Damage, .bufPer = 3'000}},
                                                     {GemType::Health, {.ability = Ability::Health, .bufPer = 4'000}},
                                                     {GemType::Range, {.ability = Ability::Range, .bufNum = 40}}};
    visitFoe();
    for (const GemSlot& slot : gemSlots) {
        // Taken by value, because the group and the tower of the slot are written into the buff.
        for (auto [type, buff] : bestGems) {
            SCOPED_TRACE("slot " + std::to_string(slot.number) + ", gem " + std::to_string(static_cast<int>(type)));
            // A player made only for his casket, which turns the socket into the message that
            // equip passes on.
            server::Player owner;
            server::setSocket(owner, slot, type, topGemLevel);
            buff.targetGroup = slot.group;
            buff.targetID = numberOf(slot.tower);
            expectBonus(buff, {.gems = owner.casket().mounted()});
        }
    }
}

} // namespace
