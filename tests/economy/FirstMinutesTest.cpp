// Every action on a building, from the tap to the server and back.

#include "AtHome.h"
#include "base/BuildingInfo.h"
#include "base/BuildingOptions.h"
#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "battle/army/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Handling.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "server/army/Research.h"
#include "store.pb.h"
#include "support/SameBase.h"
#include "ui/Blockers.h"

using namespace platform;

namespace {

// Plays a list of steps in order on one base. Each step builds on what the ones before have left,
// so they cannot be moved or dropped singly.
class FirstMinutes : public AtHome {
protected:
    struct Step {
        std::string name;
        std::function<void()> play; ///< ends with the one tap that asks the server
        std::function<bool()> hasWorked;
    };

    // The row that is moved has six walls with consecutive ids, from leadWall - 2 to leadWall + 3.
    static constexpr int leadWall = FirstWall + 4, rowLength = 6;

    FirstMinutes() {
        // The credits go into the server's record, and only the reload brings them to the client.
        record().set_credits(2000);
        reload();
    }

    // The button decides how it is paid: bAction builds over time, mcInstant.btn at once. Either
    // way nothing is built until the place is confirmed.
    void build(int tab, const std::string& title, const std::string& button, Point place) {
        openCatalogue(place);
        tap(showCard(tab, title) + '.' + button);
        confirmPlace();
    }
    void upgradeCentre() {
        use(Centre, "upgrade");
        tap("bAction");
    }
    void moveRow() {
        use(leadWall, "moveInRow");
        // Taken after use, which moves the map to bring the wall into view. A position from before
        // would miss it.
        const Point grip = GMainDisplay::mapToStage(building(leadWall).footprintCentre());
        // Scaled by the zoom, so the row moves equally far on the map at any zoom.
        player.drag(grip, grip + Point{-120, -60} * GLOBAL::zoomNum);
        letGo();
    }
    static int countOf(BuildingType type) { return int(BASE::getBuildingsByType(type).size()); }
    // Takes the last of the list as the newest, so there must be at least one of that type.
    static int newest(BuildingType type) { return BASE::getBuildingsByType(type).back()->_id; }

    std::vector<Step> steps() {
        using enum BuildingType;
        // The order carries the amounts. The centre costs 12,600 of each resource, more than the
        // first storages hold, so both new stores come first and raise the limits to 34,000.
        // Buying what is missing then fills both to exactly 12,600, and the upgrade after it
        // leaves 0 metal. The turret is cancelled while it is still being built, and the academy
        // has to stand before anything can be researched in it.
        return {
            {"collect", [this] { use(Factory, "collect"); }, [] { return BASE::_resources.r1 >= 3500; }},
            {"build a turret", [this] { build(3, "Gun Turret", "bAction", clearings[3]); },
             [] { return countOf(GunTurret) == 1; }},
            {"cancel it", [this] { use(FirstNew, "cancelbuild"), tap("rightBtn"); },
             [] { return countOf(GunTurret) == 0; }},
            {"metal storage at once", [this] { build(1, "Metal Store", "mcInstant.btn", clearings[1]); },
             [] { return BASE::_resources.r1max == 34'000; }},
            {"oil storage at once", [this] { build(1, "Oil Store", "mcInstant.btn", clearings[2]); },
             [] { return BASE::_resources.r2max == 34'000; }},
            {"buy what is missing", [this] { upgradeCentre(), tap("finishBtn"); },
             [] { return BASE::_resources.r1 == 12'600 && BASE::_resources.r2 == 12'600; }},
            {"upgrade the centre", [this] { upgradeCentre(); },
             [] { return building(Centre).isUpgrading() && BASE::_resources.r1 == 0; }},
            {"finish that for credits", [this] { use(Centre, "sp"), tap("finishBtn"); },
             [] { return building(Centre)._lvl == 2; }},
            {"collect oil", [this] { use(Pump, "collect"); }, [] { return BASE::_resources.r2 >= 1500; }},
            {"build a factory", [this] { build(1, "Metal Factory", "bAction", clearings[0]); },
             [] { return countOf(MetalFactory) == 2 && building(newest(MetalFactory))._lvl == 0; }},
            {"speed up", [this] { use(newest(MetalFactory), "sp"); },
             [] { return building(newest(MetalFactory))._lvl == 1; }},
            {"academy at once", [this] { build(2, "Academy", "mcInstant.btn", clearings[4]); },
             [] { return countOf(BuildingType::Academy) == 1; }},
            {"research", [this] { use(newest(BuildingType::Academy), "academy"), tap("card0"), tap("complete"); },
             [] { return ::Academy::levelOf(UnitTypes::UNIT_FOOT_RIFLE) == 2; }},
            {"move a row", [this] { moveRow(); },
             [] { return building(leadWall - 2).gridPoint().x < -140 || building(leadWall + 1).gridPoint().x < -140; }},
            {"overdrive", [this] { use(Plant, "overdrive"); }, [] { return building(Plant).isOverdriven(); }},
            {"stop it", [this] { player.wait(60s), use(Plant, "overdrive"); },
             [] { return !building(Plant).isOverdriven(); }},
        };
    }

    // Waits for patience before each step, plays it, and checks its own condition and then that
    // nothing is left open or blocked. The first step that has not worked ends the run, as the
    // later ones depend on it.
    void playAll(Duration patience) {
        for (const Step& step : steps()) {
            SCOPED_TRACE(step.name);
            player.wait(patience);
            closeBoxes();
            step.play();
            player.wait(4s);
            closeBoxes();
            // Research leaves its window open and closeBoxes looks only for close_btn, so this one
            // is closed by its own exit.
            if (player.sees("academyWindow"))
                tap("exit_bt");
            ASSERT_TRUE(step.hasWorked());
            expectSameBase(*this);
            EXPECT_FALSE(BuildingInfo::isOpen() || BuildingOptions::isOpen() || GLOBAL::BlockerActive() ||
                         GLOBAL::movingMode() || BASE::_blockSave());
            EXPECT_TRUE(player.sees("mainMenuBtn"));
        }
        // The plant may still be short of its full strength after the overdrive, and has to get
        // back to it by itself.
        EXPECT_TRUE(player.waitUntil([] { return building(Plant)._hp == building(Plant)._hpMax; }));
        EXPECT_EQ(server::researchLevel(record(), UnitTypes::UNIT_FOOT_RIFLE), 2);
        // What was built must stand in the base, with none left over in storage.
        for (const BuildingType type : {BuildingType::MetalStorage, BuildingType::OilStorage, BuildingType::Academy})
            EXPECT_EQ(BASE::BuildingStorageCount(type), 0);
    }
};

TEST_F(FirstMinutes, EveryActionReachesTheServerAndComesBack) {
    playAll(0s);
    // The step itself is content with one moved wall on the client. Here all six have to be in
    // their new places on the server.
    for (int wall = leadWall - 2; wall < leadWall - 2 + rowLength; ++wall)
        EXPECT_LT(onServer(wall).x(), -200) << wall;
}

TEST_F(FirstMinutes, WithTheLineDroppedBeforeEachAnswerNothingIsLostDoubledOrStuck) {
    // The server carries out the request and the line drops, so the client has to learn without an
    // answer whether it has worked. Sending it again blindly could pay or build twice. The longer
    // patience gives the line time to come back before the next step.
    server.mischief.dropsLineAfter = {wire::RceBuildingModify::descriptor(), wire::RcePurchase::descriptor()};
    playAll(untilLineHolds);
}

} // namespace
