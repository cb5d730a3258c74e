/*
 * Keeps a list of registrations for each owner in one file-wide vector. `remember` adds a record;
 * the two removals unregister it at its source and drop it. Lists that are empty or whose owner
 * has gone stay until the next `remember` sweeps them out.
 */
#include "core/util/ListenerRegistry.h"

using namespace platform;

namespace {

using listeners::Record;

struct Entry {
    Owner owner;
    std::vector<Record> records;
};

std::vector<Entry> entries;

std::vector<Record>* recordsOf(const Tracked* owner) {
    const auto entry = std::ranges::find_if(entries, [owner](const Entry& each) { return each.owner.is(owner); });
    return entry == entries.end() ? nullptr : &entry->records;
}

void end(const Record& record) {
    // `unregister` holds a plain pointer to the source, so it may run only while the weak `source`
    // still finds it.
    if (record.source)
        record.unregister();
}

} // namespace

void GlobalFunction::removeEventListener(const Tracked* owner) {
    // The list is emptied before the first `unregister` runs, so the loop walks a list of its own.
    if (std::vector<Record>* records = recordsOf(owner))
        std::ranges::for_each(std::exchange(*records, {}), end);
}

void listeners::remember(const Tracked* owner, Record record) {
    // After this sweep a list that is found has at least one record, which `begin() + 1` below
    // relies on.
    std::erase_if(entries, [](const Entry& entry) { return !entry.owner.isAlive() || entry.records.empty(); });
    // Of several that fit, a removal takes the very first, and after it the newest.
    if (std::vector<Record>* records = recordsOf(owner))
        records->insert(records->begin() + 1, std::move(record));
    else
        entries.push_back({owner, {std::move(record)}});
}

void listeners::endFirst(const Tracked* owner, const std::function<bool(const Record&)>& fits) {
    std::vector<Record>* records = recordsOf(owner);
    if (!records)
        return;
    const auto record = std::ranges::find_if(*records, fits);
    if (record == records->end())
        return;
    end(*record);
    std::iter_swap(record, records->begin());
    records->erase(records->begin());
}
