#pragma once

#include "platform/display/InputEvents.h"
#include "platform/display/MovieClip.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"

/// A layout and the code that fills it: what windows and their panels have in common.
/// Listeners, tweens, delayed calls and requests that name a view as their owner end when it closes.
class View : public platform::Tracked {
public:
    View(const View&) = delete;
    View& operator=(const View&) = delete;
    virtual ~View() = default;

    platform::MovieClip& material() const { return *_material; }

protected:
    explicit View(std::string_view symbol) : _material(platform::Layouts::make(symbol)) {}

    /// The part of the layout at a dotted path; throws if there is none of that kind.
    template <class T = platform::DisplayObject>
    T& part(std::string_view path) const {
        return _material->get<T>(path);
    }
    platform::TextField& field(std::string_view path) const { return part<platform::TextField>(path); }

    /// `handler` is a lambda or a method of the view, with the event or without.
    template <class E, class Handler>
    void addTargetEvent(platform::EventDispatcher& target, platform::EventType<E> type, Handler handler,
                        platform::Phase phase = platform::Phase::TargetAndBubble) {
        target.addEventListener(type, ownerOf(handler), std::move(handler), {.phase = phase});
    }
    template <class Handler>
    void onClick(std::string_view path, Handler handler) {
        addTargetEvent(part(path), platform::MouseEvent::click, std::move(handler));
    }

    const std::shared_ptr<platform::MovieClip> _material;

private:
    template <class Method, class Derived>
    Derived* ownerOf(Method Derived::*) {
        return static_cast<Derived*>(this);
    }
    View* ownerOf(const auto& /*lambda*/) { return this; }
};
