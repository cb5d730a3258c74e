// Films every type that has a sheet as it walks, turns, fires and dies: build/pictures/units-N.png, to be looked at.

#include "Battlefield.h"
#include "base/yard/Switching.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "core/global/Modes.h"
#include "display/GMainDisplay.h"
#include "display/MapDrawingOrder.h"
#include "display/OnTheMap.h"
#include "features/generals/AdmiralLineUps.h"
#include "platform/graphics/Canvas.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

namespace {

/// Each test films one page of types, a strip for each.
class FilmStrips : public OnTheMap, public testing::WithParamInterface<int> {
protected:
    // A strip has ten shots because film() takes three walking and two turning, and filmFight()
    // adds three firing and two dying. If a list of steps there grows, this number must grow with
    // it, or the last shots fall off the page.
    static constexpr int side = 180, shotsInAStrip = 10, stripsOnAPage = 11;

    /// Against the veteran's generals the lightest shots would do no harm.
    void SetUp() override {
        OnTheMap::SetUp();
        // A default message names no general. It is applied after the base class's set-up, so it
        // has the last word.
        AdmiralSystem::processAdmiralData(BASE::_baseID, wire::AdmiralInuse());
    }

    void film(const Obj_unitData& data) {
        field.clear();
        const bool isWorker = data.id == Units::UNIT_WORKER;
        GLOBAL::_mode = isWorker ? Mode::Build : Mode::Attack;
        Unit& unit = isWorker ? field.defender(data.id, {}) : field.attacker(data.id, {});
        send(unit, {700, 200});
        field.step(data.air == AirKind::FlyBy ? 30 : 120);
        shoot(unit, {6, 6, 6});
        send(unit, unit.position() + Point{-600, 300});
        // A quick turner is shot after fewer steps: a turning angle of 5 gives 10 steps, one of 20
        // gives 2. The lower bound keeps the two shots apart for larger angles.
        const int turning = std::max(2, int(50 / data.GetProperty(UnitStat::TurningAngle)));
        shoot(unit, {turning, turning});
        if (!isWorker)
            filmFight(unit);
    }

    /// The worker goes only where there is work.
    void send(Unit& unit, Point goal) {
        if (unit._type != Units::UNIT_WORKER)
            return unit.Order(goal);
        BuildingBase& site = field.build(BuildingType::GunTurret, PATHING::FromISO(goal));
        site._countdownBuild = 60;
        unit.WorkerAssign(site);
    }

    void filmFight(Unit& unit) {
        const double gap = std::min(unit._attackRange, 300);
        // An attack range of 200 puts the target at (180, 60) from the unit; one of 500 is cut to
        // 300 and gives (270, 90). Winged units get 900 pixels to the left instead.
        const Point place = unit.position() + (Units::isWing(unit) ? Point{-900, 0} : Point{gap * 0.9, gap * 0.3});
        const bool mendsVehicles = unit._type == Units::UNIT_FOOT_TECH;
        const int type = mendsVehicles ? Units::UNIT_VEHICLE_MEGATANK : Units::UNIT_SUPER_HERO_Cindrak;
        // A unit that heals needs a wounded friend, so its target joins the attacking side too.
        Unit& target = unit._unitData.heal ? field.attacker(type, place) : field.defender(type, place);
        field.step();
        target.Damage(1000);
        target.Disable(100000);
        // Read after the damage above, so that the waits below see only a hit or a mending by the
        // filmed unit.
        const int health = target._health;
        unit._unitData.heal ? unit.Order(unit.position()) : unit.Order(target);

        // A weapon that sends out no projectile ends this wait by the change in health.
        EXPECT_TRUE(field.stepUntil([&] { return Projectiles::count() > 0 || target._health != health; }));
        shoot(unit, {1, 4, 12});
        EXPECT_TRUE(field.stepUntil([&] { return target._health != health; }));
        unit.Kill();
        shoot(unit, {12, 12});
    }

    /// The camera follows the unit.
    void shoot(const Unit& unit, std::initializer_list<int> stepsBeforeEach) {
        for (const int steps : stepsBeforeEach) {
            field.step(steps);
            const double aboveFeet = unit.flies() ? 120 : 25;
            // The feet of a ground unit land at (90, 115) of the square, those of a flier at (90,
            // 210), below its lower edge, so that the raised figure is in the middle.
            GMainDisplay::GROUND_->setPosition(Point{side / 2, side / 2 + aboveFeet} - unit.position());
            GMainDisplay::SortDepth();
            Canvas(page).draw(*pictureOfMap()->cropped({0, 0, side, side}), Matrix::translation(corner));
            corner.x += side;
        }
    }

    Battlefield field;
    Image page{shotsInAStrip * side, stripsOnAPage* side};
    Point corner;
};

TEST_P(FilmStrips, EveryTypeWalksTurnsFiresAndDies) {
    // Counts only the types that could be filmed, since the condition stops before it for the
    // others. Types 0 to 10 go to the first page, 11 to 21 to the second.
    int seen = 0;
    for (const UnitKind& kind : UnitCatalogue::all()) {
        // The drone has a sheet, but never steps and so is never drawn.
        if (kind.id == Units::UNIT_DRONE || !Obj_unitSprite::of(kind.id) || seen++ / stripsOnAPage != GetParam())
            continue;
        SCOPED_TRACE(kind.fileName);
        film(*Units::dataOf(kind.id));
        corner = {0, corner.y + side};
    }
    const std::string name = "units-" + std::to_string(GetParam() + 1) + ".png";
    EXPECT_TRUE(Files::write(Folders::application() / "build/pictures" / name, page.encodePng()));
}

// The end is excluded, so the pages are 0 to 3 and have room for 44 types.
INSTANTIATE_TEST_SUITE_P(Pages, FilmStrips, testing::Range(0, 4));

} // namespace
