// Films each defence as attackers come from five sides: build/pictures/towers.png, to be looked at.

#include "base/yard/Stock.h"
#include "display/MapDrawingOrder.h"
#include "display/OnTheMap.h"
#include "platform/graphics/Canvas.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "units/Battlefield.h"

namespace {

// Each call of film() fills one row of the page, with a column for each side. The row comes from
// strip, so strips must not be smaller than the number of calls in the test.
class TowerFilm : public OnTheMap {
protected:
    static constexpr int width = 360, height = 250, sides = 5, strips = 7;

    void film(const BuildingRecord& record, int attackerType, double distance = 130) {
        for (int side = 0; side < sides; ++side) {
            field.clear();
            BuildingBase& defence = putBuilding(record);
            if (record.t == BuildingType::PrismTower)
                putBuilding({.t = record.t, .X = -70, .Y = 70, .lightPower = 1});
            BASE::_powerProductivity = 100;
            // The sides lie 72 degrees apart and begin at 0.3 radians: about 17, 89, 161, 233 and
            // 305 degrees.
            const double angle = 0.3 + side * 2 * std::numbers::pi / sides;
            const Point way = Point{std::cos(angle), std::sin(angle)} * distance;
            Unit& unit = field.attacker(attackerType, PATHING::ToISO(defence.footprint().center() + way));
            Units::Tick(); // draws it
            unit.Disable(100'000);
            // The condition also ticks the defence, so each check moves it on. Lost health counts
            // as well, as a strike need not send a projectile.
            EXPECT_TRUE(field.stepUntil([&] {
                defence.Tick();
                defence.TickFast();
                return Projectiles::count() > 0 || unit._health < unit._maxHealth;
            }));
            // The pictures are taken 2, 4, 6, 8 and 10 steps after the strike begins, so a row
            // also shows its later stages from left to right.
            field.step(2 + 2 * side);
            shoot(defence, side);
        }
        ++strip;
    }

    void shoot(const BuildingBase& defence, int column) {
        // Moves the ground so that the defence stands at (180, 155) in its picture, whatever its
        // place on the map.
        GMainDisplay::GROUND_->setPosition(Point{width / 2, height * 0.62} - defence.footprintCentre());
        GMainDisplay::SortDepth();
        // Column 2 of strip 1 lands at (720, 250).
        Canvas(page).draw(*pictureOfMap()->cropped({0, 0, width, height}),
                          Matrix::translation(Point{1.0 * column * width, 1.0 * strip * height}));
    }

    Battlefield field;
    Image page{sides * width, strips* height};
    int strip = 0;
};

TEST_F(TowerFilm, EachKindStrikesToAllSides) {
    using enum BuildingType;
    film({.t = GunTurret}, Units::UNIT_VEHICLE_TANK1);
    film({.t = GoldenGun}, Units::UNIT_AIR_CHOPPER1);
    film({.t = Mortar}, Units::UNIT_VEHICLE_TANK1);
    film({.t = Mortar, .changeLevel = 1}, Units::UNIT_AIR_CHOPPER1);
    film({.t = PrismTower, .lightPower = 1}, Units::UNIT_VEHICLE_TANK1);
    film({.t = Bunker, .troops = {{Units::UNIT_FOOT_RIFLE, 100, 0, 1}, {Units::UNIT_FOOT_SAW, 100, 0, 2}}},
         Units::UNIT_VEHICLE_TANK1);
    film({.t = Mine}, Units::UNIT_VEHICLE_TANK1, 40);
    // A defence that never strikes fails only an EXPECT in film(), so the page is still finished
    // and written.
    EXPECT_TRUE(Files::write(Folders::application() / "build/pictures/towers.png", page.encodePng()));
}

} // namespace
