#pragma once

#include <memory>

namespace platform {

/// Something that others may remember without owning it: a window, a building, a unit.
/// Listeners, delayed calls, tweens and requests name such an owner and end with it.
class Tracked {
public:
    Tracked() = default;
    /// A copy is another thing: who remembered the original does not remember the copy.
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }

    /// Makes everyone forget this thing as if it were gone: all that it listened to and waited for ends.
    void endLifetime() { _alive.reset(); }

private:
    friend class Owner;
    mutable std::shared_ptr<const void> _alive;
};

/// For whom a callback is kept. `Owner::none()` stands for the static managers, which live as long as the program.
class Owner {
public:
    Owner(const Tracked* thing) : _thing(thing) {
        if (!thing)
            return;
        if (!thing->_alive)
            thing->_alive = std::make_shared<char>();
        _alive = thing->_alive;
    }
    static Owner none() { return nullptr; }

    bool isAlive() const { return !_thing || !_alive.expired(); }
    bool is(const Tracked* thing) const { return _thing == thing && isAlive(); }

private:
    const Tracked* _thing;
    std::weak_ptr<const void> _alive;
};

/// A pointer that turns null when its thing is gone.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* thing) : _thing(thing), _owner(thing) {}
    Weak(const std::shared_ptr<T>& thing) : Weak(thing.get()) {}

    T* get() const { return _owner.isAlive() ? _thing : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const T* other) const { return get() == other; }

private:
    T* _thing = nullptr;
    Owner _owner = Owner::none();
};

} // namespace platform
