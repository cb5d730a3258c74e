#pragma once

#include "display/GUI_Order.h"

/// The scene of the map. The ground node's position is where the map's centre lies on the screen, and its scale is the
/// zoom; everything in it counts in isometric pixels from that centre. There is one scene for each base.
namespace GMainDisplay {

void init();
/// From now on the ground can be panned and tapped.
void addListener();
void Clean();

inline platform::Weak<platform::SceneNode> root; ///< what the map is drawn into
/// Null between two bases, while answers, tweens and taps on the HUD still come: ask before use.
inline platform::NodePtr GROUND_;

/// The layers, from bottom to top. They are always there; `Clean` empties them.
inline const platform::NodePtr GUARDPRINTS_ = platform::SceneNode::create("selection rings");
inline const platform::NodePtr _tutorialLayer = platform::SceneNode::create("zones");
inline const platform::NodePtr DEADBODYLAYER_ = platform::SceneNode::create("bodies");
inline const platform::NodePtr BUILDINGFOOTPRINTS_ = platform::SceneNode::create("footprints");
inline const platform::NodePtr MOVINGARROWLAYER_ = platform::SceneNode::create("move arrows");
inline const platform::NodePtr BUILDINGTOPS_ = platform::SceneNode::create("buildings and ground units");
inline const platform::NodePtr AIRUNITS_ = platform::SceneNode::create("air units");
inline const platform::NodePtr STATE_LAYER_ = platform::SceneNode::create("health bars");
inline const platform::NodePtr EFFECTSLAYER_ = platform::SceneNode::create("effects");
inline const platform::NodePtr PROJECTILES_ = platform::SceneNode::create("projectiles");
inline GUI_Order UI_Order_;

} // namespace GMainDisplay

namespace GLOBAL {

inline double zoomNum = 1;

} // namespace GLOBAL
