#include "launcher/LauncherAlert.h"

#include "launcher/config/ConfigDecoder.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"

using namespace platform;

namespace {
constexpr Size designSize{960, 640};
}

LauncherAlert::LauncherAlert(const std::string& message, Choice confirm, Choice cancel) {
    Layouts::fill(*this, "downLoadAlert");
    setName("downLoadAlert");
    get<TextField>("tA").setText(message);
    offer("bAction", "actionTf", std::move(confirm));
    offer("bCancel", "cancelTf", std::move(cancel));
}

std::shared_ptr<LauncherAlert> LauncherAlert::exitQuestion(const ConfigDecoder& cfg) {
    return std::make_shared<LauncherAlert>(cfg.getLanguage("exit_info"),
                                           Choice{cfg.getLanguage("btn_ok"), [] { Device::exit(); }},
                                           Choice{cfg.getLanguage("btn_quxiao")});
}

void LauncherAlert::showOn(Sprite& container) {
    const Size screen = Stage::current().size();
    const double scale = std::min(screen.width / designSize.width, screen.height / designSize.height);
    setScale(scale);
    setPosition(Point{screen.width, screen.height} * 0.5 - bounds().center() * scale);
    container.addChild(shared_from_this());
}

void LauncherAlert::offer(std::string_view button, std::string_view caption, Choice choice) {
    get<TextField>(caption).setText(choice.caption);
    get(button).addEventListener(MouseEvent::click, this, [this, action = std::move(choice.action)] {
        removeFromParent();
        if (action)
            action();
    });
}
