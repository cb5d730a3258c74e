#pragma once

#include "platform/events/EventDispatcher.h"

#include <any>

/// Remembers where an owner listens, so that one call ends all of it while the owner lives on.
/// An owner that goes needs no call: its listeners end with it.
class ListenerRegistry {
public:
    /// `method` is one of the owner's, and takes the event or nothing.
    template <class T, class E, class Method>
    static void addEventListener(T* owner, platform::EventDispatcher* source, platform::EventType<E> type,
                                 Method method) {
        if (!owner || !source)
            return;
        source->addEventListener(type, owner, method);
        remember(owner, {.source = source, .type = std::string(type.name), .method = method, .unregister = [=] {
                             source->removeEventListener(type, owner, method);
                         }});
    }

    /// Ends one listener of that kind.
    template <class E, class Method>
    static void removeEventListener(const platform::Tracked* owner, platform::EventType<E> type, Method method) {
        removeFirst(owner, [&](const Record& record) {
            const Method* recorded = std::any_cast<Method>(&record.method);
            return record.type == type.name && recorded && *recorded == method;
        });
    }
    /// Ends them all.
    static void removeEventListener(const platform::Tracked* owner);

private:
    struct Record {
        platform::Weak<platform::EventDispatcher> source;
        std::string type;
        std::any method;
        std::function<void()> unregister;

        void end() const;
    };
    struct Entry {
        platform::Owner owner;
        std::vector<Record> records;
    };

    static void remember(const platform::Tracked* owner, Record record);
    static void removeFirst(const platform::Tracked* owner, const std::function<bool(const Record&)>& fits);
    static std::vector<Record>* recordsOf(const platform::Tracked* owner);

    static std::vector<Entry> _entries;
};
