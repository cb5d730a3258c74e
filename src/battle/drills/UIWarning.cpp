/*
 * Puts one bar on the UI layer and keeps taps off the map's ground while it stands. beginWarning
 * builds the bar and stores it in UIWarning_, Update then gives it a message and an action, and
 * endWarning undoes both the bar and the block on taps.
 */
#include "battle/drills/UIWarning.h"

#include "core/ViewControl.h"
#include "display/GMainDisplay.h"
#include "platform/text/TextField.h"
#include "ui/Layers.h"

using namespace platform;

namespace {

void setMapTappable(bool tappable) {
    if (GMainDisplay::GROUND_)
        GMainDisplay::GROUND_->setMouseChildren(tappable);
}

} // namespace

void MainUIs::beginWarning(const std::string& stopCaption) {
    if (UIWarning_)
        UIWarning_->removeFromParent();
    GLOBAL::_layerUI->addChild(UIWarning_ = std::make_shared<UIWarning>(stopCaption));
    ViewControl::tell(ViewControl::SCENECHANGE);
    setMapTappable(false);
}

void MainUIs::endWarning() {
    // UIWarning_ is emptied before the bar leaves its parent, so a second call finds no bar to
    // remove.
    if (const auto bar = std::exchange(UIWarning_, nullptr))
        bar->removeFromParent();
    ViewControl::tell(ViewControl::SCENECHANGE);
    setMapTappable(true);
}

UIWarning::UIWarning(const std::string& stopCaption) : HudSheet("WARNING_CLIP") {
    if (!stopCaption.empty())
        get<TextField>("stop_tf").setText(stopCaption);
    get("stopButton").addEventListener(MouseEvent::click, this, &UIWarning::onStop);
}

void UIWarning::Update(const std::string& message, Action stop) {
    get<TextField>("xs_tf").setHtmlText(message);
    _buttonAction = std::move(stop);
    // Hiding is one way: no code here shows the button again, even if a later call brings an
    // action.
    if (_buttonAction)
        return;
    get("stopButton").setVisible(false);
    get("stop_tf").setVisible(false);
}

void UIWarning::onStop() {
    if (_buttonAction && !get<TextField>("xs_tf").text().empty())
        _buttonAction();
}
