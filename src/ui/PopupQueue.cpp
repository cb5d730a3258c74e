/*
 * Keeps a queue of pop-ups for each group and tracks the one on screen. `Push` files an entry and
 * calls `Show` if the screen is free; `Show` takes the first of a group, dims the screen and
 * centres it; `Hide` takes it off and goes on with the group served last. The pop-up on screen and
 * its veil are held weakly, so one that vanished with its layer counts as closed.
 */
#include "ui/PopupQueue.h"

#include "core/ViewControl.h"
#include "core/sound/SOUNDS.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Stage.h"
#include "platform/layout/Controls.h"
#include "ui/Dimmer.h"
#include "ui/ImageCache.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"

#include <deque>

using namespace platform;

namespace {

struct Entry {
    SpritePtr popup;
    std::string sound;
    std::string picture;
    // Weak, as the layer may be gone when the pop-up's turn comes; the messages layer then takes
    // its place.
    Weak<Sprite> layer;
};

std::map<PopupGroup, std::deque<Entry>> _popups;
PopupGroup _lastGroup = PopupGroup::Alerts;
Weak<Sprite> _mc;
Weak<DisplayObject> _mcBG;

/// The load of a base takes a pop-up away with its layer, and tells nobody.
bool isShowing() {
    // A pop-up can outlive its removal for a while, so being alive is not enough: it must also be
    // on the stage.
    return _mc && _mc->stage();
}

std::string picturePath(const std::string& name) {
    return "popups/" + name;
}

/// A message that is there to be copied comes selected.
void selectMessage(Sprite& popup) {
    if (auto* message = popup.find<TextField>("bMessage")) {
        // A field for input keeps its mode; one that only displays has to be made selectable
        // first.
        if (!message->takesText())
            message->setEditing(Editing::Select);
        message->takeFocus();
        message->selectAll();
    }
}

void showPicture(Sprite& popup, const ImagePtr& image) {
    auto* place = popup.find<Sprite>("mcImage");
    if (!place)
        return;
    place->setMouseEnabled(false);
    place->setMouseChildren(false);
    if (auto* holder = dynamic_cast<Holder*>(place))
        holder->show(image);
    else
        place->add<Bitmap>(image);
    // Centres the picture in its frame: a frame at x 10 that is 200 wide puts a picture of 100 at
    // 10 + 50 = 60.
    if (const DisplayObject* frame = popup.find("mcImageFrame"))
        place->setPosition(frame->position() +
                           Point{frame->width() - place->width(), frame->height() - place->height()} * 0.5);
}

void takeOffScreen() {
    // The flag and the veil are reset even if the pop-up itself is already gone.
    POPUPS::_open = false;
    POPUPS::RemoveBG();
    if (!_mc)
        return;
    // The handler that closes a pop-up may go on using it.
    Clock::soon(Owner::none(), [keptUntilThen = _mc->shared_from_this()] {});
    // `_mc` is emptied before the removal, so whatever the removal sets off already finds no
    // pop-up showing.
    std::exchange(_mc, {})->removeFromParent();
    Stage::current().input().endClick();
}

void showNext() {
    // The group is read again when the timer fires, so a `Show` in the meantime decides what comes
    // next.
    if (_lastGroup == PopupGroup::Alerts)
        Clock::after(200ms, Owner::none(), [] { POPUPS::Show(_lastGroup); });
    else
        POPUPS::Show(_lastGroup);
}

} // namespace

void POPUPS::Setup() {
    _popups.clear();
    takeOffScreen();
}

void POPUPS::Push(SpritePtr popup, const PopupOptions& options) {
    // Loads the picture ahead without a callback, while the pop-up may still be waiting.
    if (!options.picture.empty())
        ImageCache::GetImageWithCallBack(picturePath(options.picture), Owner::none(), {}, ImageCache::mostUrgent);
    const PopupGroup group = options.group == PopupGroup::Alerts ? PopupGroup::Now : options.group;
    _popups[group].push_back({std::move(popup), options.sound, options.picture, options.layer});
    // This serves `Now`, whichever group was pushed, so `Gifts` go on waiting.
    if (!isShowing())
        Show();
}

void POPUPS::Show(PopupGroup group) {
    // Noted even while another pop-up is open, since this tells `Hide` where to go on.
    _lastGroup = group;
    if (isShowing() || QueueCount(group) == 0)
        return;
    const Entry entry = std::move(_popups[group].front());
    _popups[group].pop_front();

    _open = true;
    ViewControl::tell(ViewControl::POPUPOPENS);
    // The veil goes in before the pop-up, so that on the messages layer it lies beneath it.
    AddBG();
    Sprite& popup = (entry.layer ? *entry.layer : layerOrLogin(GLOBAL::_layerMessages)).addChild(entry.popup);
    _mc = &popup;
    // Needs the parent, so it can only follow `addChild`.
    ScaleManager::getInstance().centre(popup, popup.bounds().size());
    selectMessage(popup);
    Stage::current().input().endClick();
    if (!entry.sound.empty())
        SOUNDS::Play(entry.sound);
    if (!entry.picture.empty())
        ImageCache::GetImageWithCallBack(
            picturePath(entry.picture), &popup, [&popup](const ImagePtr& image) { showPicture(popup, image); },
            ImageCache::mostUrgent);
}

void POPUPS::Hide() {
    if (isShowing()) {
        takeOffScreen();
        return showNext();
    }
    // Nothing was on the stage, so `Now` is served at once rather than the last group.
    _open = false;
    Show();
}

int POPUPS::QueueCount(PopupGroup group) {
    // A group that was never used gets an empty queue here and counts 0.
    return static_cast<int>(_popups[group].size());
}

void POPUPS::AddBG() {
    // Takes the former veil off first, or two would darken the screen twice.
    RemoveBG();
    _mcBG = &Dimmer::addTo(layerOrLogin(GLOBAL::_layerMessages));
}

void POPUPS::RemoveBG() {
    if (_mcBG)
        _mcBG->removeFromParent();
}
