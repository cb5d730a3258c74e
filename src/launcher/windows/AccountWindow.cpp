/*
 * Slides the screen between neighbouring account windows and works out what their social button
 * does. `slideTo` opens the neighbour at once, shifts the old window and the whole layer by
 * opposite distances, and lets a tween bring the layer back to 0. When the tween completes, the
 * old window is closed.
 */
#include "launcher/windows/AccountWindow.h"

#include "core/global/Screen.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "platform/display/Button.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

constexpr auto slideTime = 1s;

// Binding takes precedence over login, and login is what remains whenever the network is
// supported.
SocialButton::Role socialRole() {
    if (!FacebookExtrPlat::suportFacebook)
        return SocialButton::Role::Hidden;
    return FacebookExtrPlat::instance().needBindFacebook() ? SocialButton::Role::Bind : SocialButton::Role::Login;
}

} // namespace

void AccountWindow::closeWindow() {
    Wnd_Base::closeWindow();
    Tween::finishAll(&WindowManager::getInstance().windowLayer());
}

void AccountWindow::slideTo(WindowManager::Name neighbour, Side side) {
    WindowManager& windows = WindowManager::getInstance();
    Sprite& layer = windows.windowLayer();
    if (Tween::isMoving(&layer))
        return;
    GLOBAL::_mainLoader->endWaiting(); // for the social network, whose answer this window will not hear
    windows.openWindow(neighbour);
    removeBlock();

    const double distance = side == Side::Left ? GLOBAL::_gameSize.width : -GLOBAL::_gameSize.width;
    // With a width of 800 and `Side::Left`, a window at 0 moves to 800 and the layer to -800, so
    // the old window does not jump. The neighbour starts at -800 on the screen and comes in from
    // the left.
    windowContainer().setX(windowContainer().x() + distance);
    layer.setX(-distance);
    // The layer must come home even if the launcher closes this window on the way.
    Tween::to(&layer, &layer, slideTime).x(0).ease(Ease::out(Ease::Back)).onComplete([window = Weak<Wnd_Base>(this)] {
        // The tween belongs to the layer and can outlast the window, hence the weak pointer.
        if (window)
            window->closeWindow();
    });
}

void AccountWindow::setEnabled(std::initializer_list<std::string_view> buttons, bool enabled) {
    for (const std::string_view button : buttons)
        part<Button>(button).setEnabled(enabled);
}

SocialButton::Plan AccountWindow::socialPlan() {
    const auto goOn = [this] {
        closeWindow();
        GLOBAL::_mainLoader->requestServerInfo();
    };
    return {.role = socialRole(), .onBound = goOn};
}
