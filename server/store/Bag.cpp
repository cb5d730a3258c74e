/*
 * Keeps a player's items in two lists of records, the bag and the temporary bag, with a log of
 * what happened to them. Incoming goods pass through stow, which fills the bag up to roomFor,
 * opens a temporary record for the excess and logs what is lost. Outgoing goods pass through
 * takeOut, which finds a record by its id, whichever list it is in. Both lists draw their ids from
 * one counter in the bag. Nothing here reaches the client until pushBag is called.
 */
#include "server/store/Bag.h"

#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"

namespace server {
namespace {

using BagRecords = google::protobuf::RepeatedPtrField<wire::BagItem>;

constexpr int temporaryGrids = 60;
constexpr int longestLog = 100;

// Stops at 0, since putIntoBag ignores room and the records may then fill more grids than there
// are.
int freeGrids(const BagRecords& records, int grids) {
    for (const wire::BagItem& record : records)
        grids -= gridsFor(record.count());
    return std::max(grids, 0);
}

// The counter only goes up, so the id of a removed record is not given out again, and no id occurs
// in both lists.
wire::BagItem& addRecord(Bag& bag, BagRecords& records, int itemId) {
    bag.set_last_record_id(bag.last_record_id() + 1);
    wire::BagItem& record = *records.Add();
    record.set_id(bag.last_record_id());
    record.set_itemid(itemId);
    return record;
}

// The time is renewed for the whole record, not just for the items added.
void addTo(wire::BagItem& record, int count) {
    record.set_count(record.count() + count);
    record.set_gettime(static_cast<std::int32_t>(unixTime()));
}

} // namespace

int itemCount(const Player& player, int itemId) {
    const auto record = std::ranges::find(player.bag().items(), itemId, &wire::BagItem::itemid);
    return record == player.bag().items().end() ? 0 : record->count();
}

// Counts the space left in grids the item already fills in part. If a grid took 100, then 150 held
// in 2 grids with 3 free would leave (2 + 3) * 100 - 150 = 350.
int roomFor(const Player& player, int itemId) {
    const int held = itemCount(player, itemId);
    const int free = freeGrids(player.bag().items(), bagLevel(table<BagLevel>(), player.bag().level()).gridCount);
    return (gridsFor(held) + free) * MaxCardNum_PerGrid - held;
}

void stow(Player& player, const Counted& items) {
    Bag& bag = *player.mutable_bag();
    const int kept = std::min(items.count, roomFor(player, items.id));
    // The excess always gets a new record, even if the same item waits already, so only whole free
    // grids count and each arrival lapses at its own time.
    const int waiting = std::min(items.count - kept, freeGrids(bag.temporary(), temporaryGrids) * MaxCardNum_PerGrid);
    const int lost = items.count - kept - waiting;

    logEvent(player, BagEvent::Received, items);
    if (kept > 0)
        putIntoBag(player, {items.id, kept});
    if (waiting > 0) {
        addTo(addRecord(bag, *bag.mutable_temporary(), items.id), waiting);
        logEvent(player, BagEvent::PutIntoTemporary, {items.id, waiting});
    }
    if (lost > 0)
        logEvent(player, BagEvent::TemporaryFull, {items.id, lost});
}

void putIntoBag(Player& player, const Counted& items) {
    Bag& bag = *player.mutable_bag();
    BagRecords& records = *bag.mutable_items();
    const auto known = std::ranges::find(records, items.id, &wire::BagItem::itemid);
    addTo(known == records.end() ? addRecord(bag, records, items.id) : *known, items.count);
}

// The id must exist in these records. A count equal to or above what is held removes the record.
void takeOut(BagRecords& records, int recordId, int count) {
    const auto record = std::ranges::find(records, recordId, &wire::BagItem::id);
    if (count < record->count())
        record->set_count(record->count() - count);
    else
        records.erase(record);
}

void spend(Player& player, const Counted& items) {
    BagRecords& records = *player.mutable_bag()->mutable_items();
    takeOut(records, std::ranges::find(records, items.id, &wire::BagItem::itemid)->id(), items.count);
    logEvent(player, BagEvent::Spent, items);
}

wire::BagItemLog& logEvent(Player& player, BagEvent event, const Counted& items) {
    auto& log = *player.mutable_bag()->mutable_log();
    // Lines are appended, so the first is the oldest and makes way once there are 100.
    if (log.size() >= longestLog)
        log.erase(log.begin());
    wire::BagItemLog& line = *log.Add();
    line.set_logtype(static_cast<int>(event));
    line.set_itemid(items.id);
    line.set_count(items.count);
    line.set_date(static_cast<std::int32_t>(unixTime()));
    return line;
}

void pushBag(Server& server, const Player& player) {
    Session* session = server.sessionOf(player.id());
    if (!session)
        return;
    wire::RseBagItemLst lists;
    *lists.mutable_bagitem() = player.bag().items();
    *lists.mutable_tmpbagitem() = player.bag().temporary();
    session->send(lists);
}

} // namespace server
