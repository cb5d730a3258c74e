/*
 * Starts a real game against a server and gives tests a base whose contents they know. SetUp
 * enters the base, swaps the server's buildings and stock for a fixed set, then reloads so that
 * the client reads the same state. A test adds a building with build() when the server has to
 * answer for it, or with put() when the client alone is enough. Time then passes in one of two
 * ways: tick() drives a single building by hand, while the player's waits run the whole game,
 * answers included.
 */
#pragma once

#include "base/GRID.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "harness/Matchers.h"
#include "platform/scene/SceneNode.h"
#include "server/base/Buildings.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"

using namespace platform;
using enum BuildingType;

/// A player's own base at zoom 1, with nothing on it but a command centre, a power plant and two full storages, all
/// out of sight. The real server answers.
class InTheYard : public testing::Test, public Game {
protected:
    static constexpr Point middleOfScreen{640, 360};
    static constexpr int startingStock = 300'000;

    InTheYard() : Game({1280, 720}) {
        server.onRequest = [this](const wire::Message& request) {
            // The cast gives null for other kinds of request, so the list holds building
            // operations alone. Each is copied, because the handler has just a reference to it.
            if (const auto* operation = dynamic_cast<const wire::RceBuildingModify*>(&request))
                operations.push_back(*operation);
        };
    }

    void SetUp() override {
        enterBase();
        record().mutable_base()->clear_buildings();
        server::addBuilding(record(), CommandCentre, {-540, 270}, 5);
        server::addBuilding(record(), PowerPlant, {-540, 130}, 10);
        server::addBuilding(record(), MetalStorage, {440, -430}, 6);
        server::addBuilding(record(), OilStorage, {440, -320}, 6);
        record().set_metal(startingStock);
        record().set_oil(startingStock);
        // This has to come before reload(), which is where the client picks up what the record
        // says.
        server::score(record(), 1'000'000'000); // so many that nothing built here brings a new level
        reload();
    }

    /// One that the server knows too.
    template <class Kind = BuildingBase>
    Kind& build(BuildingType type, Point place = {}, int level = 1) {
        // The server chooses the id and the client's building takes it over. onServer() depends on
        // that match.
        const int id = server::addBuilding(record(), type, place, level).id();
        server::score(record());
        return put<Kind>({.t = type, .id = id, .X = int(place.x), .Y = int(place.y), .l = level});
    }

    /// One that only the client knows.
    template <class Kind = BuildingBase>
    static Kind& put(BuildingRecord record) {
        static int lastId = 1000;
        // An id of 0 means that the test named none. The counter is static, so the numbers run on
        // from 1001 through all tests of the process and don't repeat.
        if (record.id == 0)
            record.id = ++lastId;
        const auto building = Buildings::make(record.t);
        building->Setup(record);
        BASE::CalcResources();
        // The cast is to a reference, so a Kind that doesn't fit the type throws instead of giving
        // null.
        return dynamic_cast<Kind&>(*building);
    }

    void reload() {
        GLOBAL::Setup();
        BASE::Load();
        // A failed assertion leaves this function but not its caller, so SetUp would still return
        // normally and the test body would run with the failure already recorded.
        ASSERT_TRUE(player.waitUntil([] { return !BASE::_loading && BASE::isSaved(); }));
        player.wait(2s);
        // Popups are closed before the view is set, so that none is left in the way of a tap.
        while (!POPUPS::Done())
            POPUPS::Next();
        player.wait(1s);
        // The assignment inside the argument keeps the stored zoom and the one applied in step.
        GMainDisplay::zoomOut(GLOBAL::zoomNum = 1);
        MAP::Focus(middleOfScreen);
        player.waitFrames();
    }

    const server::Building& onServer(const BuildingBase& building) {
        // The result is dereferenced unchecked, so this is for buildings that came from build().
        return *server::findBuilding(record(), building._id);
    }
    Point placeOnServer(const BuildingBase& building) {
        return {double(onServer(building).x()), double(onServer(building).y())};
    }

    static void tick(BuildingBase& building, int seconds) {
        // No time passes on the player's clock here, so answers from the server are not waited
        // for.
        for (int i = 0; i < seconds; ++i)
            building.Tick();
    }

    static Point onScreen(const BuildingBase& building) { return GMainDisplay::mapToStage(building.footprintCentre()); }
    static bool isTaken(Point gridPoint) { return GRID::Blocked(gridPoint) == GRID::Obstacle::Building; }

    static bool showsIcon(const BuildingBase& building, std::string_view icon) {
        return std::ranges::any_of(building._mc->children(),
                                   [&](const NodePtr& child) { return child->name() == icon && child->visible(); });
    }
    static int countOn(const NodePtr& layer, std::string_view name) {
        return int(std::ranges::count(layer->children(), name, &SceneNode::name));
    }

    std::vector<wire::RceBuildingModify> operations; ///< as the server got them
};

namespace platform {
inline void PrintTo(Point point, std::ostream* out) {
    *out << '(' << point.x << ", " << point.y << ')';
}
} // namespace platform
