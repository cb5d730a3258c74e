#include "launcher/LauncherAlert.h"

#include "launcher/config/ConfigDecoder.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"

using namespace platform;

LauncherAlert::LauncherAlert(const std::string& message, Choice confirm, Choice cancel) {
    const Size size = Stage::current().size();
    const Rect screen{0, 0, size.width, size.height};
    add<Shape>().drawRect(screen, {.fill = Color(0x000000, 0.4)});

    MovieClip& box = addChild(Layouts::make("downLoadAlert"));
    const double scale = std::min(size.width / Layouts::designSize.width, size.height / Layouts::designSize.height);
    box.setScale(scale);
    box.setPosition(screen.center() - box.bounds().center() * scale);
    box.get<TextField>("tA").setText(message);
    offer(box, "bAction", "actionTf", std::move(confirm));
    offer(box, "bCancel", "cancelTf", std::move(cancel));
}

std::shared_ptr<LauncherAlert> LauncherAlert::exitQuestion(const ConfigDecoder& cfg) {
    return std::make_shared<LauncherAlert>(cfg.getLanguage("exit_info"),
                                           Choice{cfg.getLanguage("btn_ok"), [] { Stage::current().close(); }},
                                           Choice{cfg.getLanguage("btn_quxiao")});
}

void LauncherAlert::showOn(Sprite& container) {
    container.addChild(shared_from_this());
}

void LauncherAlert::offer(Sprite& box, std::string_view button, std::string_view caption, Choice choice) {
    box.get<TextField>(caption).setText(choice.caption);
    box.get(button).addEventListener(MouseEvent::click, this, [this, action = std::move(choice.action)] {
        removeFromParent();
        if (action)
            action();
    });
}
