#pragma once

#include "PreparedBase.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"
#include "support/WithGame.h"
#include "ui/Layers.h"

using namespace platform;

/// The veteran's own base at 1280 × 720 and zoom 1, cleared of buildings and units, with its centre in the middle.
class OnTheMap : public testing::Test, public Game {
protected:
    static constexpr Point middle{640, 360};

    OnTheMap() : Game({1280, 720}) {}

    void SetUp() override {
        startAsVeteran();
        player.wait(2s);
        Units::Clear();
        Buildings::Clear();
        for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsAll))
            building->Clean();
        GRID::CreateGrid();
        zoomTo(1);
        MAP::Focus(middle);
        player.waitFrames();
    }

    static SceneNode& ground() { return *GMainDisplay::GROUND_; }
    static void zoomTo(double zoom) { GMainDisplay::zoomOut(GLOBAL::zoomNum = zoom); }

    /// Depth first; null if there is none.
    static SceneNode* nodeNamed(std::string_view name, SceneNode& parent = ground()) {
        for (const NodePtr& child : parent.children())
            if (SceneNode* found = child->name() == name ? child.get() : nodeNamed(name, *child))
                return found;
        return nullptr;
    }

    /// The name of the order mark's picture; empty while none shows.
    static std::string orderMark() {
        const SceneNode& mark = *nodeNamed("order mark");
        return mark.visible() ? mark.children().at(0)->name() : "";
    }

    /// What the player sees, without the HUD.
    ImagePtr pictureOfMap() {
        const bool wasShown = GLOBAL::ROOT_->visible();
        GLOBAL::ROOT_->setVisible(false);
        const ImagePtr picture = player.picture();
        GLOBAL::ROOT_->setVisible(wasShown);
        return picture;
    }

    static Unit& putTank(Point place, Side side = Side::Defender) {
        static int lastId = 40000;
        return *Units::Spawn(place, Units::UNIT_VEHICLE_TANK1, ++lastId, {.side = side});
    }
};

namespace platform {
inline void PrintTo(Point point, std::ostream* out) {
    *out << '(' << point.x << ", " << point.y << ')';
}
} // namespace platform
