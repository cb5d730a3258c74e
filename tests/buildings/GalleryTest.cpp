/*
 * Hangs buildings of the catalogue in rows on the screen and saves a picture whenever the screen
 * is full. While hanging them it checks that each is either rubble or really drawn. The test first
 * clears the yard, then feeds in states and levels, and the fixture counts places and pictures.
 */
#include "InTheYard.h"
#include "base/yard/Buildings.h"
#include "display/MapDrawingOrder.h"
#include "ui/Layers.h"

namespace {

struct Gallery : InTheYard {
    static constexpr int columns = 7;
    static constexpr Size cell{180, 170};

    /// Fills the screen with buildings, saves its picture and starts on the next.
    void hang(BuildingRecord record) {
        // Place 9 is column 2 of row 1, so its centre is at 459, 314.5 on the screen.
        const int place = int(shown.size());
        const Rect& footprint = BuildingCatalogue::of(record.t).ground.footprint;
        const Point onScreen{(place % columns + 0.55) * cell.width, (place / columns + 0.85) * cell.height};
        // A record holds the corner of the footprint, so half the footprint is taken off the
        // centre.
        const Point corner = GRID::FromISO(GMainDisplay::stageToMap(onScreen)) - footprint.center();
        record.X = int(corner.x), record.Y = int(corner.y);
        BuildingBase& building = put(record);
        shown.push_back(&building);

        const bool isRubble = building._buildingDisplay._renderState == BuildingState::Destroyed;
        EXPECT_EQ(isRubble, building._hp == 0 || (record.t == Mine && record.f == 1)) << numberOf(record.t);
        EXPECT_TRUE(isRubble || building._buildingDisplay.isDrawn()) << numberOf(record.t);
        if (shown.size() == 4 * columns)
            finishPicture();
    }

    void finishPicture() {
        GMainDisplay::SortDepth();
        player.savePicture("buildings_gallery_" + std::to_string(++pictures));
        // The list is emptied as it is walked, so the next building starts at place 0.
        for (BuildingBase* building : std::exchange(shown, {}))
            building->Clean();
    }

    std::vector<BuildingBase*> shown;
    int pictures = 0;
};

TEST_F(Gallery, EveryTypeHasALookAtEveryLevelAndInEveryState) {
    // Runs over a copy, because cleaning a building may change the map.
    for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsAll))
        if (building->_type != PowerPlant)
            building->Clean();
    GLOBAL::ROOT_->setVisible(false);

    for (const BuildingProps& props : BuildingCatalogue::rows()) {
        if (!props.canStand())
            continue;
        const BuildingType t = props.id;
        for (const BuildingRecord& state : std::initializer_list<BuildingRecord>{
                 {.t = t}, {.t = t, .hp = props.hp.at(1) / 3}, {.t = t, .hp = 0}, {.t = t, .cB = 20, .prefab = 1}})
            hang(state);
    }
    hang({.t = Mine, .f = 1});
    hang({.t = Mortar, .changeLevel = 1});
    for (const BuildingProps& props : BuildingCatalogue::rows())
        for (int level = 2; level <= props.topLevel() && props.canStand(); ++level)
            hang({.t = props.id, .l = level});
    // Saves the last picture, which need not be full.
    finishPicture();
}

} // namespace
