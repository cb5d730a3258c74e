/*
 * Counts what effects leave behind: how many ticks a particle lives, which marks stay on the
 * ground, and when flames go out. Particles, marks and the clock are state shared by the whole
 * game, so the expectations build on what earlier lines of the same test left there. Time passes
 * only through explicit ticks or by setting the clock, except where the atlas is loaded in a
 * running session.
 */
#include "battle/effects/EffectsAtlas.h"
#include "battle/effects/Emitter.h"
#include "battle/effects/FX.h"
#include "battle/effects/Fire.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "display/GMainDisplay.h"
#include "effects/OnTheField.h"
#include "platform/display/Stage.h"

using Props = ParticleProps;

namespace {

// Ticks until no particle is left and returns the number of ticks. It counts all particles, so
// none may be alive beforehand. The limit of 1000 keeps an endless one from hanging the test.
int lifeOf(const Props& props) {
    FX::CreateParticle(props);
    int steps = 0;
    for (; FX::particleCount() > 0 && steps < 1000; ++steps)
        FX::Tick();
    return steps;
}

std::size_t marksOnTheGround() {
    std::size_t count = 0;
    // Marks are grouped by hour, so the total is the sum over the groups.
    for (const auto& [hour, marks] : FX::effects())
        count += marks.size();
    return count;
}

} // namespace

TEST_F(OnTheField, EachParticleLivesItsTimeAndLeavesNoPictureBehind) {
    EXPECT_EQ(lifeOf(Props::CreateAnim({}, Props::SKIN_EXPLOSION2)), 49);
    EXPECT_EQ(lifeOf(Props::CreateAnim({}, Props::SKIN_EXPLOSION2, 0, 60)), 1);
    EXPECT_EQ(lifeOf(Props::CreateAnim({}, Props::SKIN_BOOM1)), 39);
    EXPECT_EQ(lifeOf(Props::CreateAnim({}, Props::SKIN_DIRTCHARGE)), 1);
    EXPECT_EQ(lifeOf(Props::CreateMuzzleFlash({}, Props::RightAbove)), 2);
    // A fall of 20 takes 21 steps, the hop 40 and what its landing lies lower.
    EXPECT_NEAR(lifeOf(Props::CreateShell({0, -20}, {}, Props::CaseSize::Large)), 64, 5);
    EXPECT_EQ(lifeOf(Props::CreateSmoke({})), 360);
    EXPECT_EQ(marksOnTheGround(), 0u);

    EXPECT_EQ(lifeOf(Props::CreateDebris({7, 9}, 0, 0, 0, Units::UNIT_AIR_PLANE1)), 1);
    const auto& imprint = std::get<ImprintRecord>(FX::effects().begin()->second.at(0));
    EXPECT_THAT((std::vector{imprint.kind, imprint.frame, imprint.x, imprint.y}), testing::ElementsAre(6, 1, 7, 9));
    EXPECT_EQ(lifeOf(Props::CreateBlood({})), 40);
    // The one imprint of the debris is still there, and the blood adds five marks.
    EXPECT_EQ(marksOnTheGround(), 1u + 5);
    EXPECT_EQ(GMainDisplay::PROJECTILES_->numChildren(), 0);
    EXPECT_EQ(FX::CreateParticle({.type = 3}), nullptr);
    // Outside the list the particle is still returned, but it is neither counted nor left on the
    // display, as the next line checks.
    EXPECT_TRUE(FX::CreateParticle(Props::CreateBlood({}), FX::List::No));
    EXPECT_EQ(FX::particleCount() + GMainDisplay::PROJECTILES_->numChildren(), 0);
}

TEST_F(OnTheField, AnEmitterOutlastsAClearingAndRestsInACatchUp) {
    Emitter& emitter = FX::CreateEmitter(Props::CreateAnim({}, Props::SKIN_EXPLOSION1), 3);
    const auto particlesAfter = [](int steps) {
        // Clearing first makes each count start at zero, so particles seen afterwards can only
        // come from the emitter that survived it.
        FX::Clear();
        for (int step = 0; step < steps; ++step)
            FX::Tick();
        return FX::particleCount();
    };
    EXPECT_EQ(particlesAfter(7), 3);
    GLOBAL::_catchup = true;
    EXPECT_EQ(particlesAfter(7), 0);
    GLOBAL::_catchup = false;
    emitter.Die();
    EXPECT_EQ(particlesAfter(7), 0);
}

TEST_F(WithGame, TheEffectsAtlasIsAskedForAgainAfterAFailure) {
    server.mischief.deadPaths = {"/assets/effects/effects.png"};
    startSession();
    player.wait(3s);
    EXPECT_EQ(sheets::explosion.GetSpriteFrame(0), redDot());

    server.mischief.deadPaths.clear();
    EXPECT_TRUE(player.waitUntil([] { return sheets::explosion.GetSpriteFrame(0) != redDot(); }));
    // Frame 48 is the last of the sheet; 49 lies past its end and gives the red dot even when the
    // picture is loaded.
    EXPECT_NE(sheets::explosion.GetSpriteFrame(48), redDot());
    EXPECT_EQ(sheets::explosion.GetSpriteFrame(49), redDot());
}

TEST(GroundEffects, ALoadKeepsAnHourForItsFirstSixMinutes) {
    const auto stored = platform::Json::parse(R"({"99": [["b", 2, 1, 1, 0]], "100": [["b", 2, 5, 6, 90], [], 7],
                                                  "101": [[6, 0, 1, 4, 8, "x"]], "soon": [["b", 2, 1, 1, 0]]})");
    // 359 seconds into hour 100, which is the last second at which that hour is kept; one more
    // makes 360, or six minutes. Rows that are empty or no list are dropped, as is the key that is
    // no number, while the "x" in a good row becomes 0.
    GLOBAL::t = 100 * 3600 + 359;
    FX::SetupEffects(stored);
    EXPECT_EQ(FX::effects(), (FX::ByHour{{100, {BodyRecord{2, 5, 6, 90}}}, {101, {ImprintRecord{6, 0, 1, 4, 8, 0}}}}));
    ++GLOBAL::t;
    FX::SetupEffects(stored);
    EXPECT_FALSE(FX::effects().contains(100));
}

TEST(GroundEffects, AnAdditionTrimsTheOldestDownToTheLimit) {
    platform::Json stored;
    for (int index = 0; index < 80; ++index)
        stored[index < 10 ? "100" : "101"].push_back({"b", 2, index, 0, 0});
    GLOBAL::t = 100 * 3600;
    FX::SetupEffects(stored);
    EXPECT_EQ(marksOnTheGround(), 80u);

    GLOBAL::t = 101 * 3600;
    // 10 marks in hour 100 and 70 in hour 101 become 81 with this one. Trimming to 50 removes 31:
    // all of hour 100 and indexes 10 to 30 of hour 101, so index 31 is now the oldest.
    FX::Push(BodyRecord{});
    EXPECT_EQ(marksOnTheGround(), 50u);
    EXPECT_FALSE(FX::effects().contains(100));
    EXPECT_EQ(FX::effects().at(101).front(), GroundEffect(BodyRecord{2, 31, 0, 0}));
}

TEST(Fire, FiveFlamesAtMostIgniteBurnAndDieDown) {
    harness::Player player;
    player.stage().setColor(0x202020);
    for (int flame = 0; flame < 6; ++flame)
        Fire::Add(player.stage(), std::make_shared<platform::Image>(24, 12, 0xc0c0c0), {40.0 + 60 * flame, 100});
    EXPECT_EQ(Fire::count(), 5);

    const auto burn = [](int steps) {
        // A step of burning is two ticks.
        for (int frame = 0; frame < 2 * steps; ++frame)
            Fire::Tick();
    };
    burn(60);
    player.savePicture("effects.fire");
    // The first picture is 24 wide and starts at (40, 100), so this is its middle, 8 pixels above
    // its top. Stage and picture are grey, with equal red and blue, so an excess of red comes from
    // the flame.
    const platform::Color above = player.picture()->color(52, 92);
    EXPECT_GT(above.red(), above.blue() + 0.3) << "flames rise above the picture";
    burn(370);
    EXPECT_EQ(Fire::count(), 5);
    burn(1);
    EXPECT_EQ(Fire::count(), 0);
}
