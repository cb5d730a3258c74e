/*
 * Takes a window from construction through opening to its end. The constructor measures the symbol
 * and stacks it over an optional dimmer in one container; openWindow stores the data, then lets
 * the subclass fill the window. closeWindow and leaveScreen set the same closed flag, which
 * decides what may still run.
 */
#include "ui/Wnd_Base.h"

#include "core/ViewControl.h"
#include "core/global/TutorialProgress.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/scene/Scene.h"
#include "ui/Dimmer.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// A layout of which something juts out can state its size in a field "sizeInfo": "width=700;height=500".
Size measure(MovieClip& artwork) {
    Size size{artwork.width(), artwork.height()};
    if (auto* info = artwork.find<TextField>("sizeInfo")) {
        info->setVisible(false);
        for (const std::string& pair : split(info->text(), ";")) {
            const std::vector<std::string> sides = split(pair, "=");
            // A value that is no number counts as 0, so that side of the window measures 0.
            const double value = parseNumber(sides.back()).value_or(0);
            if (sides.front() == "width")
                size.width = value;
            else if (sides.front() == "height")
                size.height = value;
        }
    }
    return {std::trunc(size.width), std::trunc(size.height)};
}

} // namespace

Wnd_Base::Wnd_Base(const Traits& traits)
    : View(traits.windowClassName), _size(measure(material())), _silences(traits.silences), _isLogin(traits.isLogin) {
    if (traits.isNeedBlock) {
        _dimmer = &Dimmer::addAllAround(*m_container);
        _dimmer->setAlpha(traits.dimming);
    }
    // Added after the dimmer, so that the artwork lies above it.
    m_container->addChild(_material);
    if (material().find("exit_bt"))
        onClick("exit_bt", &Wnd_Base::closeByPlayer);
}

void Wnd_Base::openWindow(std::any data) {
    m_arg1 = std::move(data);
    excuteBeforeOpen();
    // A window may close itself while it is being filled. Pausing after that would leave the scene
    // paused, since closeWindow has already resumed it.
    if (_isLogin || _isClosed)
        return;
    letWindowBeneathTakeTaps(false);
    ViewControl::tell(ViewControl::SCENECHANGE);
    Scene::getInstance().setPaused(true);
}

void Wnd_Base::closeByPlayer() {
    if (TUTORIAL::_completed)
        closeWindow();
}

void Wnd_Base::closeWindow() {
    // The flag is set before the hooks run, so a closeWindow call from inside one of them returns
    // here.
    if (std::exchange(_isClosed, true))
        return;
    endLifetime();
    if (!_isLogin)
        Scene::getInstance().setPaused(false);
    guarded([this] {
        excuteBeforeClose();
        excuteAfterClose();
    });
    WindowManager::getInstance().closeComplete(*this);
    ViewControl::tell(ViewControl::SCENECHANGE);
}

void Wnd_Base::removeBlock() {
    if (_dimmer)
        _dimmer->removeFromParent();
}

void Wnd_Base::leaveScreen() {
    _isClosed = true;
    endLifetime();
    letWindowBeneathTakeTaps(true);
    m_container->removeFromParent();
}

// Looks the window up by name on each call and does nothing if none is found.
void Wnd_Base::letWindowBeneathTakeTaps(bool takesTaps) const {
    if (Wnd_Base* beneath = WindowManager::getInstance().getCurrentWindowOpened(_silences))
        beneath->material().setMouseChildren(takesTaps);
}
