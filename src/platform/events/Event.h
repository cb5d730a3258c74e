#pragma once

#include <string_view>

namespace platform {

class Event;
class EventDispatcher;

enum class Bubbles { No, Yes };

/// Names a kind of event and says which class carries it. Two types with the same name are the same.
///
///     inline constexpr EventType<> secondPassed{"TimeEventSecond"};
template <class Carrier = Event>
struct EventType {
    std::string_view name;
    Bubbles bubbles = Bubbles::No;
};

/// Something that happened. Kinds that have more to say derive from it.
class Event {
public:
    virtual ~Event() = default;

    /// The name of its type; valid while the event is being dispatched.
    std::string_view type() const { return _type; }
    /// To whom it happened.
    EventDispatcher* target() const { return _target; }
    /// Whose listener is being called.
    EventDispatcher* currentTarget() const { return _currentTarget; }

    /// The other listeners of the current target still hear of it, nobody further on.
    void stopPropagation() { _stopped = true; }
    /// Nobody else hears of it.
    void stopImmediatePropagation() { _stopped = _stoppedAtOnce = true; }
    /// Keeps the sender from doing what it would do next: leaving on the back key, inserting typed text.
    void preventDefault() { _defaultPrevented = true; }

private:
    friend class EventDispatcher;
    std::string_view _type;
    EventDispatcher* _target = nullptr;
    EventDispatcher* _currentTarget = nullptr;
    bool _stopped = false;
    bool _stoppedAtOnce = false;
    bool _defaultPrevented = false;
};

/// An event that carries one value.
template <class Value>
struct ValueEvent : Event {
    explicit ValueEvent(Value value) : value(static_cast<Value&&>(value)) {}
    Value value;
};

} // namespace platform
