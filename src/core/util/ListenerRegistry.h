#pragma once

#include "platform/events/EventDispatcher.h"

#include <any>
#include <functional>
#include <string>

namespace listeners {

struct Record {
    platform::Weak<platform::EventDispatcher> source;
    std::string type;
    std::any method;
    std::function<void()> unregister;
};

void remember(const platform::Tracked* owner, Record record);
void endFirst(const platform::Tracked* owner, const std::function<bool(const Record&)>& fits);

} // namespace listeners

/// Remembers where an owner listens, so that one call ends all of it while the owner lives on.
/// An owner that goes needs no call: its listeners end with it.
namespace GlobalFunction {

/// `method` is one of the owner's, and takes the event or nothing.
template <class T, class E, class Method>
void addEventListener(T* owner, platform::EventDispatcher* source, platform::EventType<E> type, Method method) {
    if (!owner || !source)
        return;
    source->addEventListener(type, owner, method);
    listeners::remember(owner, {.source = source, .type = std::string(type.name), .method = method, .unregister = [=] {
                                    source->removeEventListener(type, owner, method);
                                }});
}

/// Ends one listener of that kind.
template <class E, class Method>
void removeEventListener(const platform::Tracked* owner, platform::EventType<E> type, Method method) {
    listeners::endFirst(owner, [&](const listeners::Record& record) {
        const Method* recorded = std::any_cast<Method>(&record.method);
        return record.type == type.name && recorded && *recorded == method;
    });
}
/// Ends them all.
void removeEventListener(const platform::Tracked* owner);

} // namespace GlobalFunction
