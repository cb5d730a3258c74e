#include "launcher/screens/ExitGameTool.h"

#include "launcher/config/ConfigDecoder.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

std::shared_ptr<ConfigDecoder> cfg;
Weak<Sprite> container;
Weak<MovieClip> exitAlert;

void removeQuestion() {
    if (exitAlert)
        exitAlert->removeFromParent();
    exitAlert = nullptr;
}

void showQuestion() {
    removeQuestion();
    MovieClip& alert = container->addChild(Layouts::make("downLoadAlert"));
    exitAlert = &alert;
    ScaleManager::getInstance().centre(alert, alert.bounds().size());
    for (const auto& [field, key] : {std::pair{"tA", "exit_info"}, {"cancelTf", "btn_quxiao"}, {"actionTf", "btn_ok"}})
        alert.get<TextField>(field).setText(cfg ? cfg->getLanguage(key) : key);
    alert.get("bAction").addEventListener(MouseEvent::click, &alert, [] { Device::exit(); });
    alert.get("bCancel").addEventListener(MouseEvent::click, &alert, removeQuestion);
}

void onKeyDown(KeyboardEvent& press) {
    if (press.key != Key::Back || !container)
        return;
    press.preventDefault();
    press.stopImmediatePropagation();
    showQuestion();
}

} // namespace

void ExitGameTool::startExitControl(std::shared_ptr<ConfigDecoder> configuration, Sprite& questionHolder) {
    cfg = std::move(configuration);
    container = &questionHolder;
    Stage::current().addEventListener(KeyboardEvent::keyDown, onKeyDown, {.priority = 1000});
}

void ExitGameTool::stopExitControl() {
    Stage::current().removeEventListener(KeyboardEvent::keyDown, onKeyDown);
    removeQuestion();
    container = nullptr;
    cfg.reset();
}
