/*
 * Builds an error box on the stage in one of two forms: with a button that leaves the game, or
 * with a message alone over a dimmer. The text is set first, then the box grows by what the text
 * lacks, and only then is it centred by the size of its plate.
 */
#include "ui/dialogs/ERRORMESSAGE.h"

#include "core/text/Locales.h"
#include "platform/display/Button.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/Blockers.h"
#include "ui/Dimmer.h"
#include "ui/GameExitPlatform.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

void offerToLeave(Sprite& box) {
    GLOBAL::BlockerAdd();
    box.get<TextField>("info").setHtmlText(Locales::getMsg("error_popup"));
    Button& button = box.get<Button>("btn");
    button.addEventListener(MouseEvent::click, &box, [&button] {
        button.setEnabled(false); // the save may take some seconds
        GameExitPlatform::exitGame();
    });
}

void sayLastWord(Sprite& box, const std::string& message) {
    TextField& info = box.get<TextField>("info");
    info.setFont(message.empty() ? Font::Game : Font::Device);
    info.setHtmlText(message.empty() ? Locales::Get("error_waitAndTryagain") : "<b>" + message + "</b>");

    DisplayObject& plate = box.get("bg");
    const DisplayObject& ground = box.get("ground");
    // Counts the ground's offset twice, once above and once below it: a ground at y 10 and 200
    // high gives a plate of 220.
    plate.setHeight(ground.height() + 2 * ground.y());
    box.get("btn").setVisible(false);
    box.get("btnTf").setVisible(false);
}

// Must run after the text is set, since the scroll range measures what does not fit. A range of
// 40.2 makes plate, ground and field 41 higher and moves the button and its caption down by 41; a
// range of 0 changes nothing.
void growToFitText(Sprite& box) {
    const TextField& info = box.get<TextField>("info");
    const double lacking = std::ceil(info.maxScrollY());
    for (const char* name : {"bg", "ground", "info"})
        box.get(name).setHeight(box.get(name).height() + lacking);
    for (const char* name : {"btn", "btnTf"})
        box.get(name).setY(box.get(name).y() + lacking);
}

} // namespace

void ERRORMESSAGE::Show(const std::string& message, ErrorKind kind) {
    // On the stage itself it lies above the whole game, and outlasts its layers.
    Sprite& holder = Stage::current().add<Sprite>();
    if (kind == ErrorKind::OrangeBox)
        Dimmer::addAllAround(holder);
    Sprite& box = holder.addChild(Layouts::make("alertWindow"));
    if (kind == ErrorKind::OrangeBox)
        sayLastWord(box, message);
    else
        offerToLeave(box);
    growToFitText(box);

    ScaleManager::getInstance().centre(holder, {box.get("bg").width(), box.get("bg").height()});
    box.setX(-50);
    Tween::to(&box, &box, 0.5s).x(0).ease(Ease::out(Ease::Elastic));
}
