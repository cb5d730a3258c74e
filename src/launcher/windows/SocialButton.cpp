/*
 * Carries out the bind or login behind a window's social button. Each try drops the window's
 * earlier listeners, adds its own and only then calls the network. A failed bind offers the
 * account that is already bound, and that path joins a successful login in `handOver`, which gives
 * the network's id and token to the launcher.
 */
#include "launcher/windows/SocialButton.h"

#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"

using namespace platform;

namespace {

/// The network, with no listener left of the window's last try.
FacebookExtrPlat& networkFor(const View& window) {
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    // Without this, a second tap would add a second set of listeners and one result would be
    // handled twice.
    network.removeEventListeners(&window);
    return network;
}

} // namespace

void SocialButton::setUp(Plan plan) {
    _plan = std::move(plan);
    DisplayObject& button = _window.material().get("fb_btn");
    auto& caption = _window.material().get<TextField>("facebook_tf");
    button.setVisible(_plan.role != Role::Hidden);
    caption.setVisible(button.visible());
    caption.setText(Locales::Get(_plan.role == Role::Bind ? "btn_fbBind" : "btn_fbLogin"));
    // The role is looked up at the click. Call `setUp` once for a window, as each call adds a
    // click listener.
    button.addEventListener(MouseEvent::click, &_window, [this] { _plan.role == Role::Bind ? bind() : logIn(); });
}

void SocialButton::bind() {
    // Leaves before the waiting indicator starts, since no result would come to end it.
    if (ServerInfo::onlyId.empty())
        return;
    if (_plan.waitsForBind)
        GLOBAL::_mainLoader->startWaiting();
    FacebookExtrPlat& network = networkFor(_window);
    network.addEventListener(FacebookExtrPlat::bindOk, &_window, [this] { onBound(); });
    network.addEventListener(FacebookExtrPlat::bindError, &_window, [this] { onBindError(); });
    network.bindFacebook(ServerInfo::onlyId);
}

void SocialButton::onBound() {
    FacebookExtrPlat::instance().setLoginWithFacebookComplete();
    if (_plan.waitsForBind)
        GLOBAL::_mainLoader->endWaiting();
    _plan.onBound();
}

void SocialButton::onBindError() {
    if (_plan.waitsForBind)
        GLOBAL::_mainLoader->endWaiting();
    // The button is a member of its window, so `this` is valid only while the window lives; the
    // owner is asked before anything else is touched.
    FacebookExtrPlat::instance().offerBoundAccount([this, window = Owner(&_window)] {
        if (window.isAlive())
            handOver();
    });
}

void SocialButton::logIn() {
    GLOBAL::_mainLoader->startWaiting();
    FacebookExtrPlat& network = networkFor(_window);
    // Only the error ends the waiting here. After a success the indicator is still up when
    // `loginBack` takes over.
    network.addEventListener(FacebookExtrPlat::loginGameOk, &_window, [this] { handOver(); });
    network.addEventListener(FacebookExtrPlat::loginGameError, &_window, [] { GLOBAL::_mainLoader->endWaiting(); });
    network.loginGame();
}

void SocialButton::handOver() {
    // The plan may close the window here, so what follows uses the network and the launcher but no
    // member of this object.
    if (_plan.beforeLogin)
        _plan.beforeLogin();
    const FacebookExtrPlat& network = FacebookExtrPlat::instance();
    GLOBAL::_mainLoader->loginBack(network.openId, network.token);
}
