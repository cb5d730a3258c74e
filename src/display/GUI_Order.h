#pragma once

#include "platform/scene/SceneNode.h"
#include "platform/scene/Texture.h"

#include <array>

/// The mark that shows where the player has sent units, and fades.
class GUI_Order {
public:
    enum Order { ORDER_MOVE, ORDER_ATTACK, ORDER_ENTER, ORDER_COUNT };

    /// Puts the marker on top of the parent's children, with nothing showing.
    void Init(platform::SceneNode& parent);
    /// False for an order that does not exist, and without a picture.
    bool SetOrderData(int order, const platform::ImagePtr& picture, platform::Point offset = {});
    /// Gives each order the game's own picture.
    void loadPictures();
    void Shutdown();

    // Each shows its mark at a point of the map.

    void Move(platform::Point point);
    void Attack(platform::Point point);
    void EnterIn(platform::Point point);

    /// One frame of the fade.
    void Update();

    /// The tap that brought an attack or enter mark also reaches the ground, and is not to show a move mark there.
    bool _nextMoveDisable = false;

private:
    void show(Order order, platform::Point point);
    void hide();

    const platform::NodePtr _container = platform::SceneNode::create("order mark");
    std::array<platform::NodePtr, ORDER_COUNT> _images;
    int _framesLeft = 0;
};
