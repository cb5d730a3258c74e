/*
 * Keeps listeners sorted by priority and carries an event past them along a path of dispatchers,
 * down to the target and, if it bubbles, up again. Handlers may add, remove or destroy while an
 * event is under way, so each station calls a copied audience of shared entries and asks every
 * entry just before its call whether it is still live. Whatever takes an entry off the list also
 * flags it, which is how such a copy learns of it.
 */
#include "platform/events/EventDispatcher.h"

#include "platform/foundation/Containers.h"
#include "platform/foundation/Log.h"

#include <algorithm>

namespace platform {

struct EventDispatcher::Listener {
    std::string type;
    Owner owner;
    std::string method; ///< empty for a lambda
    ListenerOptions options;
    Call call;
    bool removed = false;

    bool isLive() const { return !removed && owner.isAlive(); }
    bool hears(std::string_view name, Phase phase) const { return options.phase == phase && type == name; }
    bool isKnownAs(const Tracked* thing, const std::string& name) const { return owner.is(thing) && method == name; }
};

EventDispatcher::~EventDispatcher() {
    for (const auto& listener : _listeners) // a handler may be destroying us in the middle of a dispatch
        listener->removed = true;
}

void EventDispatcher::add(std::string_view type, const Tracked* owner, std::string method, ListenerOptions options,
                          Call call) {
    // Clears out entries whose owners have died, which are skipped in a dispatch but otherwise
    // stay in the list.
    removeWhere([](const Listener& listener) { return !listener.isLive(); });
    const auto isSame = [&](const auto& other) {
        return other->hears(type, options.phase) && other->isKnownAs(owner, method);
    };
    // Lambdas come with an empty method and no identity to compare, so each counts as new.
    if (!method.empty() && std::ranges::any_of(_listeners, isSame))
        return;

    // Going in before the first lower priority keeps equal ones in order: 5 added to 9, 5, 0 lands
    // after the old 5.
    const auto firstLower =
        std::ranges::find_if(_listeners, [&](const auto& other) { return other->options.priority < options.priority; });
    _listeners.insert(firstLower, std::make_shared<Listener>(
                                      Listener{std::string(type), owner, std::move(method), options, std::move(call)}));
    onListenerAdded(type);
}

void EventDispatcher::remove(std::string_view type, const Tracked* owner, const std::string& method, Phase phase) {
    removeWhere(
        [&](const Listener& listener) { return listener.hears(type, phase) && listener.isKnownAs(owner, method); });
}

void EventDispatcher::removeEventListeners(const Tracked* owner) {
    removeWhere([&](const Listener& listener) { return listener.owner.is(owner); });
}

void EventDispatcher::removeWhere(const std::function<bool(const Listener&)>& goes) {
    // Assigns and returns in one: the flag also reaches an audience that is being called right
    // now.
    takeOut(_listeners, [&](const auto& listener) { return listener->removed = goes(*listener); });
}

bool EventDispatcher::hasListener(std::string_view type) const {
    return std::ranges::any_of(_listeners, [&](const auto& each) { return each->type == type && each->isLive(); });
}

int EventDispatcher::listenerCount() const {
    return static_cast<int>(std::ranges::count_if(_listeners, &Listener::isLive));
}

bool EventDispatcher::dispatch(std::string_view type, Bubbles bubbles, Event& event, EventDispatcher* target) {
    event._type = type;
    event._target = target;
    event._stopped = event._stoppedAtOnce = event._defaultPrevented = false; // it may be a copy of an earlier one

    const Path path = eventPath();
    // Station 0 is this object: of three stations, 2 and 1 hear the capture, then this one is
    // told, then 1 and 2 on the way up. An empty path leaves just this one.
    for (std::size_t station = path.size(); station > 1; --station)
        path[station - 1]->notify(event, Phase::Capture);
    notify(event, Phase::TargetAndBubble);
    for (std::size_t station = 1; bubbles == Bubbles::Yes && station < path.size(); ++station)
        path[station]->notify(event, Phase::TargetAndBubble);
    return !event._defaultPrevented;
}

void EventDispatcher::notify(Event& event, Phase phase) {
    if (event._stopped)
        return;
    std::vector<std::shared_ptr<Listener>> audience;
    for (const auto& listener : _listeners)
        if (listener->hears(event._type, phase))
            audience.push_back(listener);

    event._currentTarget = this;
    for (const auto& listener : audience)
        if (listener->isLive() && !event._stoppedAtOnce)
            guarded([&] { listener->call(event); });
}

} // namespace platform
