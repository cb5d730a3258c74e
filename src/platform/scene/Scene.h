#pragma once

#include "platform/scene/SceneNode.h"

namespace platform {

class Stage;
struct MouseEvent;

/// From where the scene is seen. At first it looks at the middle of the stage, so world coordinates are stage pixels.
struct Camera {
    Point center; ///< the point of the world that shows in the middle of the stage
    double zoom = 1;
};

/// The world under the display list: a tree of nodes that is updated on every frame and drawn as the stage's backdrop.
/// A lost GPU context costs it nothing, since images restore themselves.
class Scene : public EventDispatcher {
public:
    /// The two outcomes of `start`.
    static constexpr EventType<> initialised{"initialised"};
    static constexpr EventType<> failed{"failed"};

    /// The one that the game shows.
    static Scene& getInstance();

    /// Settles under the stage's display list, if the renderer proves able to draw it. Answers after this has returned.
    void start(Stage& stage);

    SceneNode& root() { return _root; }
    Camera& camera() { return _camera; }
    Point stageToWorld(Point point) const { return worldToStage().inverse().apply(point); }

    /// Whether scaled textures are smoothed; at first their pixels stay sharp.
    void setSmoothing(bool smooth) { _smooth = smooth; }

    /// While it is paused no time passes in the scene. It is still drawn, follows its nodes and gets input.
    bool isPaused() const { return _paused; }
    void setPaused(bool paused) { _paused = paused; }
    /// Whether every frame ends with an `update`.
    bool autoUpdate() const { return _autoUpdate; }
    void setAutoUpdate(bool automatic) { _autoUpdate = automatic; }

    /// Lets animations run on and works out where each node is in the world.
    void update(Duration elapsed);
    void draw(Renderer& renderer) const;

private:
    void settleUnder(Stage& stage);
    void onFrame();
    Matrix worldToStage() const;

    SceneNode _root{"root"};
    Camera _camera;
    Point _stageCenter;
    Duration _lastFrame{};
    bool _initialised = false;
    bool _smooth = false;
    bool _paused = false;
    bool _autoUpdate = true;
};

} // namespace platform
