/*
 * Shows one mark at a time for the player's last order and fades it out over a number of frames.
 * The pictures wait in `_images`, outside the scene; show hangs the chosen one into the container,
 * and Update lowers the alpha until hide clears it. Init has to come before loadPictures, because
 * it starts with a Shutdown that forgets the pictures.
 */
#include "display/GUI_Order.h"

#include "display/GAssetManager.h"
#include "platform/scene/SceneSprite.h"

using namespace platform;

namespace {

constexpr int framesOfFade = 20;
constexpr const char* orderPictures[GUI_Order::ORDER_COUNT] = {"cursor_move", "cursor_attack", "cursor_enter"};

} // namespace

void GUI_Order::Init(SceneNode& parent) {
    Shutdown();
    parent.addChild(_container);
}

// The texture's id is the order's number, "0" to "2"; Shutdown disposes by the same ids.
bool GUI_Order::SetOrderData(int order, const ImagePtr& picture, Point offset) {
    if (order < 0 || order >= ORDER_COUNT || !picture)
        return false;
    const NodePtr image = _images[order] = SceneNode::create(orderPictures[order]);
    image->addComponent<SceneSprite>().setTexture(GAssetManager::createTexture(std::to_string(order), picture));
    image->setPosition(offset);
    return true;
}

void GUI_Order::loadPictures() {
    for (int order = 0; order < ORDER_COUNT; ++order)
        SetOrderData(order, GAssetManager::loadImage(orderPictures[order]));
}

void GUI_Order::Shutdown() {
    hide();
    _container->removeFromParent();
    _nextMoveDisable = false;
    _images = {};
    for (int order = 0; order < ORDER_COUNT; ++order)
        GAssetManager::disposeTextureById(std::to_string(order));
}

void GUI_Order::Move(Point point) {
    show(ORDER_MOVE, point);
}

void GUI_Order::Attack(Point point) {
    _nextMoveDisable = true;
    // Trades places with the last child, so the mark is drawn above its siblings.
    if (SceneNode* parent = _container->parent())
        parent->swapChildren(_container, parent->children().back());
    show(ORDER_ATTACK, point);
}

void GUI_Order::EnterIn(Point point) {
    _nextMoveDisable = true;
    show(ORDER_ENTER, point);
}

void GUI_Order::Update() {
    if (_framesLeft == 0 || !_container->isActive())
        return;
    // The first frame after show gives 19 / 20 = 0.95; the twentieth gives 0 and hides the mark.
    _container->setAlpha(double(--_framesLeft) / framesOfFade);
    if (_framesLeft == 0)
        hide();
}

void GUI_Order::show(Order order, Point point) {
    // Without a picture the previous mark stays and goes on fading.
    if (!_images[order])
        return;
    _container->disposeChildren();
    _container->addChild(_images[order]);
    _container->setPosition(point);
    _container->setAlpha(1);
    _container->setVisible(true);
    _framesLeft = framesOfFade;
}

void GUI_Order::hide() {
    _container->disposeChildren();
    _container->setVisible(false);
    _framesLeft = 0;
}
