/*
 * Puts up and takes down two waiting signs on the top layer, a panel with a text and a spinner
 * with an optional backdrop. What shows is kept in weak references shared by all calls, so a
 * repeated request finds the sign in place, and a sign that went with its layer counts as absent.
 * The panel also switches off the mouse for the root's children and holds a blocker; hiding it
 * undoes both.
 */
#include "ui/dialogs/PLEASEWAIT.h"

#include "core/ViewControl.h"
#include "core/text/Locales.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Random.h"
#include "platform/layout/Layouts.h"
#include "platform/scene/Scene.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/Blockers.h"
#include "ui/Dimmer.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

constexpr int tipCount = 8;

// All three go with their layer when a base is loaded.
Weak<Sprite> _mc;
Weak<Sprite> smallSpinner;
Weak<DisplayObject> spinnerBackdrop;
Blocker panelBlocker;

Sprite& topLayer() {
    return layerOrLogin(GLOBAL::_layerTop);
}

Sprite& addCentred(std::string_view symbol) {
    Sprite& artwork = topLayer().addChild(Layouts::make(symbol));
    ScaleManager::getInstance().centre(artwork, artwork.bounds().size());
    return artwork;
}

/// An answer mostly comes before anybody has seen that it was waited for.
void showSlowly(DisplayObject& object) {
    object.setAlpha(0);
    Tween::to(&object, &object, 0.2s).alpha(1).delay(0.15s);
}

void remove(DisplayObject* object) {
    if (object)
        object->removeFromParent();
}

bool isOnTop(const DisplayObject* object) {
    return object && object->parent() == &topLayer();
}

/// Gives the field of a new panel, and null if one shows already.
TextField* addPanel(Dim dim) {
    // Comes before the test, so that input is stopped even when a panel shows already.
    Scene::getInstance().root().setMouseChildren(false);
    if (isOnTop(_mc.get()))
        return nullptr;
    // The blocker of a panel that went with its layer is replaced, not piled upon.
    GLOBAL::BlockerRemove(std::exchange(panelBlocker, GLOBAL::BlockerAdd(&topLayer(), dim)));
    _mc = &addCentred("waitPanel");
    return &_mc->get<TextField>("tA");
}

} // namespace

const WaitIndicator PLEASEWAIT::spinner{[] { SmallWaitingShow(); }, SmallWaitingHide};
const WaitIndicator PLEASEWAIT::panel{[] { Show(); }, Hide};

void PLEASEWAIT::Show(WaitText text, Dim dim) {
    if (text == WaitText::Processing)
        return Show(Locales::Get("msg_processing"), dim);
    // The random number counts from 0 and the keys from 1, so they run from tips_1 to tips_8.
    if (TextField* tip = addPanel(dim))
        tip->setHtmlText(Locales::Get("tips_" + std::to_string(1 + Random::shared().below(tipCount))));
}

void PLEASEWAIT::Show(const std::string& text, Dim dim) {
    if (TextField* line = addPanel(dim)) {
        // Keeps the field's left offset free on the right too: a panel 400 wide with the field at
        // x 20 gives a width of 360.
        line->setWidth(_mc->bounds().width - 2 * line->x());
        line->setAlign(Align::Center);
        line->setHtmlText(text);
    }
}

void PLEASEWAIT::Hide() {
    Scene::getInstance().root().setMouseChildren(true);
    // An id of 0 means that no panel holds a blocker, so a hide without a show ends here and tells
    // nobody. The mouse is given back in either case.
    if (panelBlocker.id == 0)
        return;
    remove(std::exchange(_mc, {}).get());
    GLOBAL::BlockerRemove(std::exchange(panelBlocker, {}));
    ViewControl::tell(ViewControl::WAITEND);
}

void PLEASEWAIT::SmallWaitingShow(Backdrop backdrop) {
    // The backdrop is added before the spinner, so that when both are new the spinner lies in
    // front.
    if (backdrop == Backdrop::Yes && !isOnTop(spinnerBackdrop.get())) {
        spinnerBackdrop = &Dimmer::addTo(topLayer());
        showSlowly(*spinnerBackdrop);
    }
    if (!isOnTop(smallSpinner.get())) {
        smallSpinner = &addCentred("WAITING_MOVIE");
        showSlowly(*smallSpinner);
    }
}

void PLEASEWAIT::SmallWaitingHide() {
    remove(std::exchange(spinnerBackdrop, {}).get());
    remove(std::exchange(smallSpinner, {}).get());
}
