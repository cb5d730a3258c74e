// Films every type that has a sheet as it walks, turns, fires and dies: build/pictures/units-N.png, to be looked at.

#include "Battlefield.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "display/OnTheMap.h"
#include "platform/graphics/Canvas.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

namespace {

/// Each test films one page of types, a strip for each.
class FilmStrips : public OnTheMap, public testing::WithParamInterface<int> {
protected:
    static constexpr int side = 180, shotsInAStrip = 10, stripsOnAPage = 11;

    void film(const Obj_unitData& data) {
        field.clear();
        // Healers mend their own side, and only the worker's owner sees it.
        GLOBAL::_mode = data.id == Units::UNIT_WORKER ? Mode::Build : Mode::Attack;
        Unit& unit = data.group == Units::GROUP_OTHER ? field.defender(data.id, {}) : field.attacker(data.id, {});
        unit.Order({700, 200});
        if (data.id == Units::UNIT_WORKER)
            sendToWork(unit);
        field.step(data.air == AirKind::FlyBy ? 30 : 120);
        shoot(unit, 3, 6);
        unit.Order(unit.position() + Point{-600, 300});
        shoot(unit, 2, std::max(2, int(50 / data.GetProperty(UnitStat::TurningAngle))));
        if (data.group != Units::GROUP_OTHER)
            filmFight(unit);
    }

    void sendToWork(Unit& worker) {
        BuildingBase& site = field.build(BuildingType::GunTurret, {600, -100});
        site._countdownBuild = 60;
        worker.WorkerAssign(site);
    }

    void filmFight(Unit& unit) {
        const double gap = std::min(unit._attackRange, 300);
        const Point place = unit.position() + (Units::isWing(unit) ? Point{-900, 0} : Point{gap * 0.9, gap * 0.3});
        const bool mendsVehicles = unit._type == Units::UNIT_FOOT_TECH;
        const int type = mendsVehicles ? Units::UNIT_VEHICLE_MEGATANK : Units::UNIT_SUPER_HERO_Cindrak;
        Unit& target = unit._unitData.heal ? field.attacker(type, place) : field.defender(type, place);
        field.step();
        target.Damage(1000);
        target.Disable(100000);
        const int health = target._health;
        unit._unitData.heal ? unit.Order(unit.position()) : unit.Order(target);

        EXPECT_TRUE(field.stepUntil([&] { return Projectiles::count() > 0 || target._health != health; }));
        shoot(unit, 3, 2);
        EXPECT_TRUE(field.stepUntil([&] { return target._health != health; }));
        unit.Kill();
        shoot(unit, 2, 12);
    }

    /// The camera follows the unit.
    void shoot(const Unit& unit, int count, int stepsBetween) {
        for (int n = 0; n < count; ++n) {
            field.step(stepsBetween);
            const double aboveFeet = unit.flies() ? 120 : 25;
            GMainDisplay::GROUND_->setPosition(Point{side / 2, side / 2 + aboveFeet} - unit.position());
            GMainDisplay::SortDepth();
            Canvas(page).draw(*pictureOfMap()->cropped({0, 0, side, side}), Matrix::translation(corner));
            corner.x += side;
        }
    }

    Battlefield field;
    Image page{shotsInAStrip * side, stripsOnAPage * side};
    Point corner;
};

TEST_P(FilmStrips, EveryTypeWalksTurnsFiresAndDies) {
    int seen = 0;
    for (const UnitKind& kind : UnitCatalogue::all()) {
        if (!Obj_unitSprite::of(kind.id) || seen++ / stripsOnAPage != GetParam())
            continue;
        SCOPED_TRACE(kind.fileName);
        film(*Units::dataOf(kind.id));
        corner = {0, corner.y + side};
    }
    const std::string name = "units-" + std::to_string(GetParam() + 1) + ".png";
    EXPECT_TRUE(Files::write(Folders::application() / "build/pictures" / name, page.encodePng()));
}

INSTANTIATE_TEST_SUITE_P(Pages, FilmStrips, testing::Range(0, 4));

} // namespace
