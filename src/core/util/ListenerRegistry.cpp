#include "core/util/ListenerRegistry.h"

using namespace platform;

std::vector<ListenerRegistry::Entry> ListenerRegistry::_entries;

void ListenerRegistry::removeEventListener(const Tracked* owner) {
    if (std::vector<Record>* records = recordsOf(owner))
        for (const Record& record : std::exchange(*records, {}))
            record.end();
}

void ListenerRegistry::remember(const Tracked* owner, Record record) {
    std::erase_if(_entries, [](const Entry& entry) { return !entry.owner.isAlive() || entry.records.empty(); });
    // Of several that fit, a removal takes the very first, and after it the newest.
    if (std::vector<Record>* records = recordsOf(owner))
        records->insert(records->begin() + 1, std::move(record));
    else
        _entries.push_back({owner, {std::move(record)}});
}

void ListenerRegistry::removeFirst(const Tracked* owner, const std::function<bool(const Record&)>& fits) {
    std::vector<Record>* records = recordsOf(owner);
    if (!records)
        return;
    const auto record = std::ranges::find_if(*records, fits);
    if (record == records->end())
        return;
    record->end();
    std::iter_swap(record, records->begin());
    records->erase(records->begin());
}

std::vector<ListenerRegistry::Record>* ListenerRegistry::recordsOf(const Tracked* owner) {
    const auto entry = std::ranges::find_if(_entries, [owner](const Entry& each) { return each.owner.is(owner); });
    return entry == _entries.end() ? nullptr : &entry->records;
}

void ListenerRegistry::Record::end() const {
    if (source)
        unregister();
}
