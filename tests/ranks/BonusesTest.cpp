// What skills, gems and the defence event do in a fight, and for whom.

#include "base/yard/Switching.h"
#include "battle/drills/DrillRun.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"
#include "core/global/Modes.h"
#include "features/generals/AdmiralLineUps.h"
#include "generals.pb.h"
#include "platform/foundation/Random.h"
#include "ranks/InService.h"
#include "server/prepared/Commanders.h"
#include "units/Battlefield.h"

namespace {

// Joins a player with records on a server to a battlefield, so that a bonus set in the records can
// be measured in a real exchange of fire. Records are changed on the server and count in the fight
// only after a reload.
class Bonuses : public InService, public Battlefield {
protected:
    static constexpr int tank = Units::UNIT_VEHICLE_TANK3;
    static constexpr std::int64_t foeId = server::commanderId(0);

    /// How a tank of one side does against one of the other.
    struct Showing {
        int health = 0, range = 0, hit = 0;
    };

    server::Player& foe() { return server.change(foeId); }

    /// Both players' records come with their bases.
    void meetFoe() {
        // The player's own records are loaded first, then the foe's base is opened for viewing.
        // Call this again after each change to either record.
        reload();
        BASE::LoadBase(std::to_string(foeId), Mode::View);
        player.wait(1s);
        waitForBase();
    }

    // Lets one tank fire at a heavier one 100 away on an emptied field, and reports its health,
    // its range and the damage of the first hit. Health and range are read as the unit appears.
    // Each call clears the field, so units from an earlier call must not be used afterwards.
    Showing showingOf(Side side) {
        const auto spawn = [this](Side of, int type, Point at) -> Unit& {
            return of == Side::Attacker ? attacker(type, at) : defender(type, at);
        };
        const Side other = side == Side::Attacker ? Side::Defender : Side::Attacker;
        clear();
        platform::Random::shared() = platform::Random(1);   // each shot then strays alike
        GOGOBAR::_attacking = GLOBAL::_mode == Mode::Build; // at home nobody fights but in a drill
        Unit& shooter = spawn(side, tank, {0, 0});
        Unit& victim = spawn(other, Units::UNIT_VEHICLE_MEGATANK, {100, 0});
        Showing showing{.health = shooter._maxHealth, .range = shooter._attackRange};
        // Must come after the health has been noted. It keeps the shooter alive, however hard the
        // victim fires back, until its own shot has landed.
        shooter._health = shooter._maxHealth = 1'000'000;
        EXPECT_TRUE(stepUntil([&] { return victim._health < victim._maxHealth; }));
        // The steps stop at the first loss of health, so this is the damage done up to then and
        // not that of a longer fight.
        showing.hit = victim._maxHealth - victim._health;
        GOGOBAR::_attacking = false;
        return showing;
    }

    static double ofTank(UnitStat stat, Side side) { return Units::GetProperty(tank, stat, {.side = side}); }
    static double ofTurret(BuildingStat stat) { return Buildings::GetProperty(BuildingType::GunTurret, stat); }
};

TEST_F(Bonuses, CountForTheSideThatOwnsThemAndNoOther) {
    // Takes away whatever career the foe was prepared with, so that the first measurement is free
    // of bonuses.
    foe().clear_career();
    meetFoe();
    const Showing plain = showingOf(Side::Attacker);
    const double speed = ofTank(UnitStat::MaxSpeed, Side::Attacker), turretDamage = ofTurret(BuildingStat::Damage);
    // With small hits, the tolerance of 2 below would hide a missing bonus.
    ASSERT_GT(plain.hit, 100);

    // Damage +12 % and +8 %, speed +18 %; the marshal's damage +15 %; gems for +30 % damage and +40 % health.
    for (int slot = 1; const int skill : {51, 52, 71})
        server::addSlot(record(), slot++, skill);
    server::addSlot(record(), marshalSlot, 5);
    record().mutable_career()->set_combination(10);
    server::setSocket(record(), *findGemSlot(6), GemType::Attack, 10);
    server::setSocket(record(), *findGemSlot(6), GemType::Health, 10);
    // The foe: vehicles' health +18 %, turrets' damage +12 %; the marshal's range +30; a gem for +6 range.
    server::addSlot(foe(), 1, 61);
    server::addSlot(foe(), 2, 161);
    server::addSlot(foe(), marshalSlot, 7);
    server::setSocket(foe(), *findGemSlot(6), GemType::Range, 3);
    // Brings both changed records into the game; until then the old values would be measured.
    meetFoe();

    const Showing own = showingOf(Side::Attacker), theirs = showingOf(Side::Defender);
    // Bonuses of the same source add up and those of different sources multiply: 12 and 8 % of the
    // skills make 1.2, the marshal gives 1.15 and the gems 1.3. A hit of 1,000 would become 1,794.
    EXPECT_NEAR(own.hit, plain.hit * 1.2 * 1.15 * 1.3, 2);
    EXPECT_NEAR(own.health, plain.health * 1.4, 1);
    EXPECT_EQ(own.range, plain.range);
    EXPECT_NEAR(ofTank(UnitStat::MaxSpeed, Side::Attacker), speed * 1.18, 0.001);
    // The foe's damage skill is for turrets, so his tank hits as before, and nothing of the
    // player's reaches him.
    EXPECT_EQ(theirs.hit, plain.hit);
    EXPECT_NEAR(theirs.health, plain.health * 1.18, 1);
    // The marshal's 30 and the gem's 6 are added as plain distance, not as a share.
    EXPECT_EQ(theirs.range, plain.range + 36);
    EXPECT_EQ(ofTank(UnitStat::MaxSpeed, Side::Defender), speed);
    EXPECT_NEAR(ofTurret(BuildingStat::Damage), turretDamage * 1.12, 0.001);

    // The combination of the generals 27 and 31: vehicles' damage +9 %.
    const double alone = ofTank(UnitStat::Damage, Side::Attacker);
    AdmiralSystem::processAdmiralData("0", make<wire::AdmiralInuse>("admiral { admiralId: 27 useType: 1 }"));
    EXPECT_EQ(ofTank(UnitStat::Damage, Side::Attacker), alone);
    AdmiralSystem::processAdmiralData(
        "0", make<wire::AdmiralInuse>("admiral { admiralId: 27 useType: 1 } admiral { admiralId: 31 useType: 1 }"));
    EXPECT_NEAR(ofTank(UnitStat::Damage, Side::Attacker), alone * 1.09, 0.002);

    // Returns to the player's own base. He now owns the defenders, so his bonuses change sides
    // with him, and he has no skill for turrets.
    reload();
    EXPECT_EQ(ofTurret(BuildingStat::Damage), turretDamage) << "the foe's skill stays with the foe";
    EXPECT_NEAR(showingOf(Side::Defender).hit, own.hit, 1) << "at home the defenders are the player's";
    EXPECT_EQ(showingOf(Side::Attacker).hit, plain.hit) << "and those of a drill are nobody's";
}

TEST_F(Bonuses, OfAVisitedMarshalDoNotRubOff) {
    server::addSlot(foe(), marshalSlot, 5);
    foe().mutable_career()->set_combination(1);
    // Taken at home, where the player is the defender. On the visit he is the attacker, so the
    // same tank is asked for on the other side and must show the same damage.
    const double damage = ofTank(UnitStat::Damage, Side::Defender);
    meetFoe();
    EXPECT_EQ(ofTank(UnitStat::Damage, Side::Attacker), damage);
    // The player has no marshal himself, and that of the base he visits must not be given out as
    // his.
    EXPECT_EQ(Ranks::getMarshalData(), nullptr);
}

TEST_F(Bonuses, AgainstAKindOfTargetAndOfTheDefenceEvent) {
    const Showing plain = showingOf(Side::Defender);
    // The last number is in ten-thousandths, so 5,000 adds half to the damage against vehicles.
    // The bonus of 9,000 against foot soldiers must not count, since the target is a vehicle.
    Ranks::addNPCInDefenceBuf(Side::Defender, Ability::StrengthVehicle, Units::GROUP_VEHICLE, 0, 0, 5'000);
    Ranks::addNPCInDefenceBuf(Side::Defender, Ability::StrengthFoot, Units::GROUP_VEHICLE, 0, 0, 9'000);
    // The fixed 100 is added before the share is applied, and 10,000 doubles the sum: a health of
    // 1,000 becomes 2,200. The range below is meant for foot soldiers and passes the tank by.
    Ranks::addNPCInDefenceBuf(Side::Attacker, Ability::Health, 0, tank, 100, 10'000);
    Ranks::addNPCInDefenceBuf(Side::Attacker, Ability::Range, Units::GROUP_FOOT, 0, 50, 0);
    const Showing own = showingOf(Side::Defender), wave = showingOf(Side::Attacker);
    EXPECT_NEAR(own.hit, plain.hit * 1.5, 1);
    EXPECT_EQ(own.health, plain.health);
    EXPECT_THAT(std::tuple(wave.health, wave.range, wave.hit),
                FieldsAre((plain.health + 100) * 2, plain.range, plain.hit));

    // Placed after the last measurement, which would have cleared it away, and before the bonuses
    // end. A unit already on the field has to lose its extra health at once, not just those that
    // come later.
    const Unit& stillThere = attacker(tank, {500, 500});
    Ranks::clearDefenceBuf();
    EXPECT_EQ(stillThere._maxHealth, plain.health);
    EXPECT_EQ(showingOf(Side::Defender).hit, plain.hit);
}

} // namespace
