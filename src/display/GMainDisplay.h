#pragma once

#include "display/GUI_Order.h"
#include "display/GmouseComponent.h"
#include "platform/scene/SceneNode.h"

#include <vector>

class BuildingBase;

/// The scene of the map. The ground node's position is where the map's centre lies on the screen, and its scale is the
/// zoom; everything in it counts in isometric pixels from that centre. Each topic's code is in the file that its
/// heading names.
class GMainDisplay {
public:
    using BuildingList = std::vector<platform::Weak<BuildingBase>>;

    /// `content` is the node that the map is drawn into.
    explicit GMainDisplay(platform::SceneNode& content) { root = &content; }

    // ---- One scene for each base (GMainDisplay.cpp) ----

    static void init();
    /// From now on the ground can be panned and tapped.
    static void addListener();
    static void Clean();

    static inline platform::Weak<platform::SceneNode> root;
    /// Null between two bases, while answers, tweens and taps on the HUD still come: ask before use.
    static inline platform::NodePtr GROUND_;

    /// The layers, from bottom to top. They are always there; `Clean` empties them.
    static inline const platform::NodePtr GUARDPRINTS_ = platform::SceneNode::create("selection rings");
    static inline const platform::NodePtr _tutorialLayer = platform::SceneNode::create("zones");
    static inline const platform::NodePtr DEADBODYLAYER_ = platform::SceneNode::create("bodies");
    static inline const platform::NodePtr BUILDINGFOOTPRINTS_ = platform::SceneNode::create("footprints");
    static inline const platform::NodePtr MOVINGARROWLAYER_ = platform::SceneNode::create("move arrows");
    static inline const platform::NodePtr BUILDINGTOPS_ = platform::SceneNode::create("buildings and ground units");
    static inline const platform::NodePtr AIRUNITS_ = platform::SceneNode::create("air units");
    static inline const platform::NodePtr STATE_LAYER_ = platform::SceneNode::create("health bars");
    static inline const platform::NodePtr EFFECTSLAYER_ = platform::SceneNode::create("effects");
    static inline const platform::NodePtr PROJECTILES_ = platform::SceneNode::create("projectiles");
    static inline GUI_Order UI_Order_;

    // ---- The view (MapCamera.cpp) ----

    /// Sets the scale, and keeps the middle of the screen in its place.
    static void zoomOut(double scale);
    /// Keeps the ground over the whole screen.
    static void edgeReset();
    /// The nearest position of the ground at which it covers the screen.
    static platform::Point withinEdges(platform::Point groundPosition);
    /// Without a ground, both leave the point as it is.
    static platform::Point stageToMap(platform::Point point);
    static platform::Point mapToStage(platform::Point point);

    // ---- Pan and tap (MapPointer.cpp) ----

    /// Ends a pan that is under way. If it was a drag already, its release still orders nothing.
    static void StopMoving();

    /// The ground's pointer events. The release of a drag does not reach listeners that others add.
    static inline platform::Weak<GmouseComponent> mouseNode;
    static inline bool dragMode = false; ///< the player is panning

    // ---- The four arrows around buildings that are being moved (MovingArrows.cpp) ----

    /// No buildings hide them.
    static void showMovingArrows(BuildingList buildings = {});
    static void updateMovingArrowsPos(int dx, int dy, BuildingList buildings);
    static void hideMovingArrows();

    // ---- What is drawn, and in which order (MapDrawingOrder.cpp) ----

    /// Hides what lies off the screen and shows the rest, if the view has changed or `_spriteCullDirty` asks for it.
    static void SpriteCull();
    /// For a child of `BUILDINGTOPS_` or `AIRUNITS_`: it is drawn over whatever stands further up the map than `foot`.
    static void setDepth(platform::SceneNode& node, platform::Point foot);
    static void SortDepth();

    static inline bool _spriteCullDirty = true;

private:
    static void setUpMovingArrows();
};
