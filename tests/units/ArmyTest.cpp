/*
 * Loads units from records and orders them about, then checks what Units::Export hands back or how
 * the units themselves turn out. The units and the game's mode are shared static state, so the
 * same call to Export answers differently once GLOBAL::_mode has changed.
 */
#include "OnTheField.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsArmy.h"
#include "core/Records.h"
#include "core/global/Modes.h"
#include "support/Fights.h"

namespace {

using Army = AtHome;

auto fieldsOf(const ArmyRecord& record) {
    return std::tuple(record.type, record.x, record.y, record.angle, record.health, record.stance, record.id);
}

TEST_F(Army, RecordsComeBackAsTheyWereLoaded) {
    Units::Data({{UNIT_VEHICLE_TANK1, 120, -40, 30, 700, STANCE_AGGRESSIVE, 30001},
                 {30, 0, 0, 0, 1, 0, 30002},
                 {UNIT_AIR_CHOPPER1, 50, 50, 45, 1, 0, 30003},
                 {UNIT_FOOT_RIFLE, 0, 0, 0, 9999, 0, 30004},
                 {UNIT_WORKER, 0, 0, 0, 20, 0, NO_ID}});
    const auto army = Units::Export(Side::Defender);
    ASSERT_EQ(army.size(), 3);
    EXPECT_EQ(fieldsOf(army[0]), fieldsOf({UNIT_VEHICLE_TANK1, 120, -40, 30, 700, STANCE_AGGRESSIVE, 30001}));
    // The aircraft was loaded at 50, 50 with 1 health, yet it is exported at 0, 0 with 840. Type
    // 30 and the worker are missing, so the last entry is the Rifleman, cut from 9999 to 390.
    EXPECT_EQ(fieldsOf(army[1]), fieldsOf({UNIT_AIR_CHOPPER1, 0, 0, 45, 840, 0, 30003}));
    EXPECT_EQ(army[2].health, 390);

    Units::DellectUnit(30001);
    Units::DellectUnit(30004);
    EXPECT_EQ(Units::AttackerCount(Side::Defender), 1);
    EXPECT_FALSE(Units::HasAttackers(Side::Defender)); // the aircraft is in its hangar
}

TEST_F(Army, AUnitOnTheMoveIsTakenAlongFromItsNewPost) {
    defender(UNIT_FOOT_RIFLE, {10, 10}).Order({400, 200});
    EXPECT_EQ(Units::Export(Side::Defender)[0].x, 10);
    GLOBAL::_mode = Mode::View;
    EXPECT_EQ(Units::Export(Side::Defender)[0].x, 400);
}

TEST_F(Army, ArenaDefendersStartFresh) {
    meet(ATTACK::Kind::Arena);
    Units::Data({{.type = UNIT_FOOT_RIFLE, .health = 5}});
    EXPECT_EQ(Units::_units[0]->_health, 390);
}

} // namespace
