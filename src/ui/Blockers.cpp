/*
 * Keeps one list of blockers for the whole game and shuts map and HUD to input while it has
 * entries. An added blocker gets a new id and, where there is a layer, a dim. When the last one
 * goes, input opens again and the waiting callback runs.
 */
#include "ui/Blockers.h"

#include "platform/display/Sprite.h"
#include "ui/Dimmer.h"
#include "ui/Layers.h"

#include <utility>

using namespace platform;

namespace {

std::vector<Blocker> blockers;
int lastId = 0;
Action whenAllAreGone;

void letMapAndHudTakeInput(bool enabled) {
    for (const GLOBAL::Layer& layer : {GLOBAL::_layerMap, GLOBAL::_layerUI})
        if (layer)
            layer->setMouseChildren(enabled);
}

void removeDim(const Blocker& blocker) {
    if (blocker.picture)
        blocker.picture->removeFromParent();
}

void unblock() {
    letMapAndHudTakeInput(true);
    // Taken out before it runs, so the callback can add a blocker or leave another callback
    // without being run twice.
    if (const Action callback = std::exchange(whenAllAreGone, {}))
        callback();
}

} // namespace

Blocker GLOBAL::BlockerAdd(Sprite* layer, Dim dim) {
    if (!layer)
        layer = _layerWindows.get();
    Blocker blocker{.id = ++lastId};
    // The login's dialogs can come before there are layers.
    if (layer && dim != Dim::None)
        blocker.picture = &Dimmer::addTo(*layer, dim);
    blockers.push_back(blocker);
    letMapAndHudTakeInput(false);
    return blocker;
}

void GLOBAL::BlockerRemove(const Blocker& blocker) {
    const auto entry = std::ranges::find(blockers, blocker.id, &Blocker::id);
    if (entry == blockers.end())
        return;
    // Copied because the argument may itself be an element of the list, as in the overload without
    // one, and erasing would invalidate it.
    const Blocker removed = *entry;
    blockers.erase(entry);
    removeDim(removed);
    if (blockers.empty())
        unblock();
}

void GLOBAL::BlockerRemove() {
    if (!blockers.empty())
        BlockerRemove(blockers.back());
}

void GLOBAL::BlockerRemoveAll() {
    // The list is empty before unblock runs, so the callback already finds no blocker active.
    for (const Blocker& blocker : std::exchange(blockers, {}))
        removeDim(blocker);
    unblock();
}

void GLOBAL::BlockerCallback(Action callback) {
    if (BlockerActive())
        whenAllAreGone = std::move(callback);
    else if (callback)
        callback();
}

bool GLOBAL::BlockerActive() {
    return !blockers.empty();
}
