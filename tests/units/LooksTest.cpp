/*
 * Checks what units look like by comparing the textures and nodes on the scene with those of the
 * sheets and assets. A sheet holds its frames row by row, so the texture that a unit shows tells
 * its row, and watch() turns the rows seen step by step into runs with a length. The other tests
 * read the health bar, the selection ring and the opacity from the display layers after a fixed
 * number of steps.
 */
#include "OnTheField.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "display/GAssetManager.h"
#include "platform/scene/SceneSprite.h"

namespace {

class Looks : public OnTheField {
protected:
    /// Counted from 1; 0 if it shows nothing.
    static int rowOf(const Unit& unit) {
        const Obj_unitSprite& sheet = *Obj_unitSprite::of(unit._type);
        // With a loop of 8 frames, frames 0 to 7 are row 1 and frame 15 is row 2. The first frame
        // with the same texture counts.
        for (int frame = 0; frame < sheet._frameCount; ++frame)
            if (sheet.texture(frame) == unit._unitMC->texture())
                return frame / sheet._loopLength + 1;
        return 0;
    }

    /// The rows that it shows in turn, each with its number of steps.
    static std::vector<std::pair<int, int>> watch(const Unit& unit, int steps) {
        std::vector<std::pair<int, int>> runs;
        for (int n = 0; n < steps; ++n) {
            // The step comes before the look, so the state at the call is not counted and the
            // lengths add up to the number of steps.
            step();
            if (runs.empty() || runs.back().first != rowOf(unit))
                runs.emplace_back(rowOf(unit), 0);
            ++runs.back().second;
        }
        return runs;
    }
};

TEST_F(Looks, EveryFrameAndEveryBodyIsInItsAtlas) {
    for (const UnitKind& kind : UnitCatalogue::all()) {
        SCOPED_TRACE(kind.id);
        const Obj_unitSprite* sheet = Obj_unitSprite::of(kind.id);
        EXPECT_EQ(!sheet, kind.availability == Availability::Blocked || kind.availability == Availability::Reserved);
        for (int frame = 0; sheet && frame < sheet->_frameCount; ++frame)
            EXPECT_TRUE(sheet->texture(frame)) << frame;
        EXPECT_EQ(bool(Obj_unitSprite::remainsOf(kind.id)), Obj_unitSprite::leavesRemains(kind.id));
    }
}

TEST_F(Looks, ASoldierStridesThroughFourRowsAndAHeroHoldsEachFiringRow) {
    using Runs = std::vector<std::pair<int, int>>;
    Unit& soldier = attacker(UNIT_FOOT_RIFLE, {0, 0});
    soldier.Order({900, 0});
    EXPECT_TRUE(stepUntil([&] { return rowOf(soldier) == 2; }));
    // The wait has used up the first of the six steps in row 2, so five are left: 5 + 6 + 6 + 6 +
    // 6 = 29. The stride returns to row 2, not to row 1.
    EXPECT_EQ(watch(soldier, 29), (Runs{{2, 5}, {3, 6}, {4, 6}, {5, 6}, {2, 6}}));

    clear();
    const Unit& hero = attacker(UNIT_SUPER_HERO_Psiron, {0, 0});
    frozen(defender(UNIT_SUPER_HERO_Selvina, {200, 0}));
    EXPECT_TRUE(stepUntil([&] { return rowOf(hero) == 6; }));
    EXPECT_EQ(watch(hero, 74), (Runs{{6, 24}, {7, 25}, {6, 25}}));
}

TEST_F(Looks, TheHealthBarShowsOnlyWhileSomethingIsMissing) {
    Unit& soldier = defender(UNIT_FOOT_RIFLE, {0, 0});
    // Of 390 health, one point missing gives bar 2, half gives bar 7 and a last point gives bar
    // 12.
    for (const auto& [health, bar] : {std::pair{389, "hpbar2"}, {195, "hpbar7"}, {1, "hpbar12"}}) {
        soldier.setHP(health);
        step();
        // Stops the test here if there is no bar, since the next check reads the first child.
        ASSERT_EQ(GMainDisplay::STATE_LAYER_->numChildren(), 1);
        EXPECT_EQ(GMainDisplay::STATE_LAYER_->children()[0]->component<platform::SceneSprite>()->texture(),
                  GAssetManager::_stateAsset->texture(bar));
    }
    soldier.Heal(1000);
    step();
    EXPECT_EQ(GMainDisplay::STATE_LAYER_->numChildren(), 0);
}

TEST_F(Looks, ANewcomerFadesInAndShowsItsRingAfterAQuarterOfThat) {
    Unit& tank = *Units::Spawn({400, 0}, UNIT_VEHICLE_TANK1, 1, {.side = Side::Attacker, .fadeIn = true});
    EXPECT_NEAR(tank._x, 480, 1e-9);
    tank.Select();
    const platform::SceneNode &figure = *tank._unitMC->node().parent(),
                              &ring = *GMainDisplay::GUARDPRINTS_->children()[0];
    // The ring appears on step 20 of 80. The figure's opacity is then already 0.375, more than a
    // quarter.
    step(19);
    EXPECT_FALSE(ring.visible());
    step();
    EXPECT_TRUE(ring.visible());
    EXPECT_EQ(figure.alpha(), 0.375);
    step(60);
    EXPECT_EQ(figure.alpha(), 1);
}

} // namespace
