#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <chrono>
#include <functional>

namespace platform {
class SceneNode;
}

/// How the view travels to its target.
struct Glide {
    enum Target { GroundPosition, MapPointToCentre };

    std::chrono::duration<double> time{1};
    std::chrono::duration<double> delay{0};
    std::function<void()> onArrival; ///< not called if a newer glide or another base comes first
    bool gentleStart = true;
    Target target = GroundPosition;
};

/// Moves the view on the game's behalf, and marks areas of the map. Between two bases nothing here has an effect.
class MAP {
public:
    /// Forgets what was marked on the base before.
    static void init();
    static void Tick();

    /// Puts the ground there at once, even beyond the camera's limits.
    static void Focus(platform::Point groundPosition);
    ///     MAP::FocusTo(building.position(), {.time = 0.5s, .target = Glide::MapPointToCentre});
    static void FocusTo(platform::Point target, Glide glide);

    /// The outline of the build area, in the own base.
    static void ShowEdge();
    static void HideEdge();
    static void redrawEdge();

    /// The red area in which an attacker may not drop troops.
    static void drawCanNotPutTroopsArea();
    static void hideCanNotPutTroopsArea();
    static void redrawCanNotPutTroopsArea();

    /// True of every point: what lies off the screen is left to the culling.
    static constexpr bool OnScreen(double /*x*/, double /*y*/) { return true; }

    static inline bool _canScroll = true; ///< whether the tutorial lets the player pan
    /// Null while the red area is hidden.
    static inline platform::Weak<platform::SceneNode> CannotPutInTroopsNode_;
    static inline int _cannotWidth = 0, _cannotHeight = 0; ///< of the red diamond, in map pixels
    /// Where attackers could leave the field unharmed. No map has such a place: it contains no point.
    static constexpr platform::Rect retreatArea{};
};
