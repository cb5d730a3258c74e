// Pictures to look at, in build/pictures/. Each row shows one flight or film at several ages at once.

#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/rules/UnitTypes.h"
#include "display/MapCamera.h"
#include "effects/OnTheField.h"

using enum ProjectileType;
using Props = ParticleProps;

namespace {

// Compares the screen before and after a scene, strip by strip, so that one missing row fails even
// if the others are drawn.
class FilmStrips : public OnTheField {
protected:
    /// Saves the screen, and expects something new in each of the rows.
    void develop(const std::string& name, const platform::Image& before, const std::vector<platform::Rect>& rows) {
        player.savePicture("effects." + name);
        const platform::ImagePtr after = player.picture();
        for (const platform::Rect& row : rows)
            EXPECT_GT(harness::difference(*before.cropped(row), *after->cropped(row)), 0.002) << name << " at " << row.y;
    }

    // Lets the scenes be laid out in stage pixels, the same units as the strips that are cut from
    // the picture.
    static Point onMap(Point stage) { return GMainDisplay::stageToMap(stage); }
};

} // namespace

TEST_F(FilmStrips, OfEveryProjectileThatSomebodyFires) {
    std::vector<ProjectileType> straight{BULLET_SINGLE, BULLET_SPRAY, BULLET_LARGE, BULLET_SNIPE};
    // Takes the rest of the enum up to its count, so a type added before the end joins the picture
    // without a change here.
    for (int type = int(BULLET_KESSARA); type < projectileTypeCount; ++type)
        straight.push_back(ProjectileType(type));
    const ProjectileType splashing[] = {SHELL, ROCKET, ROCKET_FAST, GRENADE, FIRE};

    const platform::ImagePtr before = player.picture();
    std::vector<platform::Rect> rows;
    const auto fire = [&](ProjectileType type, Point from, Point way) {
        Projectiles::Spawn({.type = type, .start = onMap(from), .aim = onMap(from + way)});
        // A strip 24 high around the line of flight: a start at y 100 covers 88 to 112. The next
        // row of bullets begins at 114, so strips do not overlap.
        rows.push_back({from.x, from.y - 12, way.x, 24});
    };
    // Volleys start at steps 0, 6 and so on to 66. In the picture the last has flown 4 ticks and
    // the one before it 10, which spreads the ages along each row.
    for (int step = 0; step < 70; ++step) {
        if (step % 6 == 0) {
            // The volleys share their rows, so only the strips of the latest one are kept.
            rows.clear();
            for (int row = 0; row < std::ssize(straight); ++row)
                fire(straight[row], {40, 100.0 + 26 * row}, {380, 0});
            for (int row = 0; row < std::ssize(splashing); ++row)
                fire(splashing[row], {500, 130.0 + 100 * row}, {splashing[row] == FIRE ? 120.0 : 280.0, 0});
        }
        Projectiles::Tick();
        FX::Tick();
    }
    develop("projectiles", *before, rows);
}

TEST_F(FilmStrips, OfEveryExplosionAndWhatElseFlies) {
    const Props::Skin skins[] = {Props::SKIN_EXPLOSION3, Props::SKIN_EXPLOSION2, Props::SKIN_EXPLOSION1, Props::SKIN_BOOM1};
    const int aircraft[] = {Units::UNIT_AIR_WINGDRONE, Units::UNIT_AIR_PLANE1, Units::UNIT_AIR_PLANE2};

    const platform::ImagePtr before = player.picture();
    // The rightmost column is made first and ages longest: with the tick at the end, column 7 is
    // up to 41 ticks old and column 0 only 6.
    for (int column = 7; column >= 0; --column) {
        const double x = 90 + 110 * column;
        for (int row = 0; row < 4; ++row)
            FX::CreateParticle(Props::CreateAnim(onMap({x, 150.0 + 90 * row}), skins[row]));
        FX::CreateParticle(Props::CreateShell(onMap({x, 470}), onMap({x, 490}), Props::CaseSize(column % 2), Props::ThrownUp));
        FX::CreateParticle(Props::CreateDebris(onMap({x, 560}), 0, 4, 60, aircraft[column % 3]));
        for (int step = 0; step < 5; ++step)
            FX::Tick();
    }
    // Flashes live for just two steps, so they are made after the columns and get a single tick.
    for (int direction = 0; direction < 4; ++direction)
        FX::CreateParticle(Props::CreateMuzzleFlash(onMap({30, 200.0 + 40 * direction}), Props::FlashDirection(direction)));
    FX::Tick();
    develop("particles", *before,
            {{60, 130, 840, 40}, {60, 220, 840, 40}, {60, 310, 840, 40}, {60, 400, 840, 40}, {60, 490, 840, 70}, {10, 180, 40, 160}});
}
