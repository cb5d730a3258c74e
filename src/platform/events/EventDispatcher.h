#pragma once

#include "platform/events/Event.h"
#include "platform/foundation/Lifetime.h"

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace platform {

/// An event first sinks from the stage to its target (capture), then rises from the target to the stage.
enum class Phase { Capture, TargetAndBubble };

struct ListenerOptions {
    int priority = 0; ///< higher ones are called first, equal ones in the order in which they were added
    Phase phase = Phase::TargetAndBubble;
};

/// Keeps listeners and tells them of events.
///
///     button.addEventListener(MouseEvent::click, this, &Shop::onBuy);
///     button.addEventListener(MouseEvent::click, this, [this, item] { buy(item); });
///     stage.addEventListener(Stage::enterFrame, &GLOBAL::TickFast);
///
/// A handler takes the event or nothing. It is never called after its owner is gone or it was removed, even in the
/// middle of a dispatch; one that is added during a dispatch hears the next event.
class EventDispatcher : public Tracked {
public:
    EventDispatcher() = default;
    EventDispatcher(const EventDispatcher&) = delete;
    EventDispatcher& operator=(const EventDispatcher&) = delete;
    virtual ~EventDispatcher();

    /// `handler` is a method of `owner`, which counts once however often it is added, or a lambda.
    template <class E, class T, class Handler>
    void addEventListener(EventType<E> type, T* owner, Handler handler, ListenerOptions options = {}) {
        if constexpr (std::is_member_function_pointer_v<Handler>)
            add(type.name, owner, identity(handler), options, adapt<E>(std::bind_front(handler, owner)));
        else
            add(type.name, owner, {}, options, adapt<E>(std::move(handler)));
    }

    /// For static managers: a function, which counts once, or a lambda, which stays for good.
    template <class E, class Handler>
    void addEventListener(EventType<E> type, Handler handler, ListenerOptions options = {}) {
        if constexpr (std::is_pointer_v<Handler>)
            add(type.name, nullptr, identity(handler), options, adapt<E>(handler));
        else
            add(type.name, nullptr, {}, options, adapt<E>(std::move(handler)));
    }

    template <class E, class Method, class T>
    void removeEventListener(EventType<E> type, const Tracked* owner, Method T::*method,
                             Phase phase = Phase::TargetAndBubble) {
        remove(type.name, owner, identity(method), phase);
    }

    template <class E, class... Arguments>
    void removeEventListener(EventType<E> type, void (*function)(Arguments...), Phase phase = Phase::TargetAndBubble) {
        remove(type.name, nullptr, identity(function), phase);
    }

    /// Removes all that `owner` listens to here, lambdas too.
    void removeEventListeners(const Tracked* owner);

    template <class E>
    bool hasEventListener(EventType<E> type) const {
        return hasListener(type.name);
    }
    /// The listeners here whose owners are alive.
    int listenerCount() const;

    /// Tells the listeners. Returns false if one of them prevented the default.
    template <class E>
    bool dispatchEvent(EventType<E> type, std::type_identity_t<E> event = E{}) {
        return dispatch(type.name, type.bubbles, event, this);
    }

protected:
    using Path = std::vector<std::shared_ptr<EventDispatcher>>;

    /// Tells the listeners here of what has happened elsewhere. They get a copy, which keeps its target.
    template <class E>
    void relayEvent(EventType<E> type, E event) {
        dispatch(type.name, Bubbles::No, event, event.target());
    }

    /// The stations of an event, from this object up to the root; they are kept alive while it travels.
    /// Empty for a dispatcher that stands alone.
    virtual Path eventPath() { return {}; }
    virtual void onListenerAdded(std::string_view /*type*/) {}

private:
    using Call = std::function<void(Event&)>;
    struct Listener;

    template <class E, class Handler>
    static Call adapt(Handler handler) {
        return [handler = std::move(handler)]([[maybe_unused]] Event& event) mutable {
            if constexpr (std::is_invocable_v<Handler&, E&>)
                handler(dynamic_cast<E&>(event));
            else
                handler();
        };
    }

    /// Pointers to methods of different classes cannot be compared; their bytes can.
    template <class Pointer>
    static std::string identity(Pointer pointer) {
        return {reinterpret_cast<const char*>(&pointer), sizeof pointer};
    }

    void add(std::string_view type, const Tracked* owner, std::string method, ListenerOptions options, Call call);
    void remove(std::string_view type, const Tracked* owner, const std::string& method, Phase phase);
    void removeWhere(const std::function<bool(const Listener&)>& goes);
    bool hasListener(std::string_view type) const;
    bool dispatch(std::string_view type, Bubbles bubbles, Event& event, EventDispatcher* target);
    void notify(Event& event, Phase phase);

    std::vector<std::shared_ptr<Listener>> _listeners;
};

} // namespace platform
