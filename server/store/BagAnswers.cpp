// The bag: opening and widening it, its log, and using, fetching and throwing away its items.

#include "features/store/rules/Items.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/store/Bag.h"

namespace server {
namespace {

// ---- Opening it, its log, and its size ----

void openBag(Session& session, const wire::RceBagOpen&) {
    Bag& bag = *session.player().mutable_bag();
    wire::RseBagOpen answer;
    // The answer needs the previous opening, so it is read before the new time overwrites it.
    answer.set_lastopentime(static_cast<std::int32_t>(bag.last_opened()));
    answer.set_baglv(bag.level());
    bag.set_last_opened(unixTime());
    session.send(answer);
}

/// Newest first, since the client leaves the lines of one second in the order in which they come.
void sendBagLog(Session& session, const wire::RceLogGet&) {
    // logEvent appends, so the stored log runs from oldest to newest and is copied backwards.
    const auto& log = session.player().bag().log();
    wire::RseLogGet answer;
    answer.mutable_baglog()->Add(log.rbegin(), log.rend());
    session.send(answer);
}

// The price offered must equal the cost in the row of the next level: at level 2, that of level 3.
// The top level is ruled out first, because it has no next row. The level rises only once the
// credits are paid.
BagUpgradeResult widenBag(Session& session, int offered) {
    const int level = session.player().bag().level();
    if (isTopBagLevel(table<BagLevel>(), level))
        return BagUpgradeResult::AtTopLevel;
    if (offered != bagLevel(table<BagLevel>(), level + 1).costCredit)
        return BagUpgradeResult::OtherPrice;
    if (charge(session, {.credits = offered}) != Lack::Nothing)
        return BagUpgradeResult::TooFewCredits;
    session.player().mutable_bag()->set_level(level + 1);
    return BagUpgradeResult::Done;
}

void answerBagUpgrade(Session& session, const wire::RceBagUpgrade& request) {
    wire::RseBagUpgrade answer;
    answer.set_ret(static_cast<int>(widenBag(session, request.credit())));
    // Read after widenBag, so it is the new level on success and the old one on a refusal.
    answer.set_baglv(session.player().bag().level());
    session.send(answer);
}

// ---- Using an item ----

/// The columns of the item table that the client does not read.
struct ItemEffect {
    // Also the key by which useItems finds the row and the number that itemThatSends returns.
    int id = 0;
    // For a single item, before raisedToProduction and before multiplying by the number used.
    Goods gives;
    Goods needs;     ///< items that a use spends beside this one
    int minutes = 0; ///< see `raisedToProduction`

    // The same table as Item, so an id found there has a row here as well.
    static constexpr std::string_view table = Item::table;
    static Columns<ItemEffect> columns() {
        return {{"id", &ItemEffect::id},
                {"gives", &ItemEffect::gives},
                {"needs", &ItemEffect::needs},
                {"minutes", &ItemEffect::minutes}};
    }
};

// Gathers the facts about the player that whyNotUse judges by, so that the rule itself needs no
// player record.
ItemUser asItemUser(const Player& player) {
    return {.hasWeaponCentre = findBuilding(player, BuildingType::WeaponCentre) != nullptr,
            .hasAirfield = findBuilding(player, BuildingType::Airfield) != nullptr,
            .level = player.level()};
}

/// Gains are not to be wasted on full stores or full barracks.
BagResult roomForGains(const Player& player, const Goods& gains) {
    // Only metal, oil and troops are checked. Filling a store exactly is allowed: with 900 of
    // 1000, a gain of 100 passes and 101 is refused. A resource that is not gained is skipped, so
    // an overfull metal store does not block an oil card.
    const Goods caps = storageCaps(player);
    if (gains.metal > 0 && player.metal() + gains.metal > caps.metal)
        return BagResult::NoRoomForMetal;
    if (gains.oil > 0 && player.oil() + gains.oil > caps.oil)
        return BagResult::NoRoomForOil;
    for (const auto& [type, count] : gains.troops) {
        const UnitKind* kind = UnitCatalogue::find(type);
        if (!kind)
            return BagResult::TableError;
        // Multiplied in 64 bits, since storage times a large count could overflow an int.
        if (freeHousing(player, *kind) < std::int64_t{kind->storage} * count)
            return BagResult::NoHousing;
    }
    return BagResult::Done;
}

// Some fields of the log go by other names than those in Goods: metal is written to medal, exploit
// to armymoney and light to lightpowerreactionslicecnt. Ids and counts go into parallel lists, so
// both must be added in the same step.
void noteGains(wire::BagItemLog& line, const Goods& gains) {
    line.set_medal(static_cast<std::int32_t>(gains.metal));
    line.set_oil(static_cast<std::int32_t>(gains.oil));
    line.set_credit(static_cast<std::int32_t>(gains.credits));
    line.set_armymoney(static_cast<std::int32_t>(gains.exploit));
    line.set_prestige(static_cast<std::int32_t>(gains.prestige));
    line.set_lightpowerreactionslicecnt(static_cast<std::int32_t>(gains.light));
    line.set_admiralsoul(static_cast<std::int32_t>(gains.soul));
    for (const auto& [id, count] : gains.items) {
        line.add_itemtype(id);
        line.add_itemcnt(count);
    }
    for (const auto& [type, count] : gains.troops) {
        line.add_armytype(type);
        line.add_armycnt(count);
    }
    for (const auto& [id, count] : gains.finds) {
        line.add_weaponid(id);
        line.add_weaponcnt(count);
    }
}

// Everything that can refuse comes before the item is taken: the row, the number, the conditions,
// the room for the gains, and last the charge for the other items needed. The caller has already
// checked that the record holds used.count, which is at least 1.
BagResult useItems(Session& session, int recordId, const Counted& used, wire::RseBagItemUse& answer) {
    Player& player = session.player();
    const Item* item = table<Item>().find(&Item::id, used.id);
    if (!item)
        return BagResult::TableError;
    // A limit of 0 marks an item that cannot be used at all, and as the count is at least 1 it
    // always ends up here. With a limit of 1, asking for 3 gives BadCount instead.
    if (used.count > couldUseNum(item))
        return couldUseNum(item) == 0 ? BagResult::CannotBeDone : BagResult::BadCount;
    if (whyNotUse(used.id, asItemUser(player)) != UseRefusal::None)
        return BagResult::ConditionNotMet;

    // Dereferenced without a check, because the id was just found in the same table through Item.
    const ItemEffect& effect = *table<ItemEffect>().find(&ItemEffect::id, used.id);
    // Raised for one item first and then multiplied, so using 3 gives three times what one would
    // give.
    const Goods gains = raisedToProduction(player, effect.gives, effect.minutes) * used.count;
    const Goods needs = effect.needs * used.count;
    if (const BagResult lack = roomForGains(player, gains); lack != BagResult::Done)
        return lack;
    if (charge(session, needs) != Lack::Nothing) {
        // Lists everything that the use needs, not just what is lacking.
        for (const auto& [id, count] : needs.items) {
            answer.add_costitemid(id);
            answer.add_costitemcnt(count);
        }
        return BagResult::NeedsOtherItems;
    }
    // The record is looked up again by its id, since the charge before may have removed other
    // records and shifted positions.
    takeOut(*player.mutable_bag()->mutable_items(), recordId, used.count);
    if (used.id == ItemId::renameCard)
        player.mutable_bag()->clear_owes_rename_card();
    // The line must be complete before it is copied into the answer. It is also written before the
    // gains are granted, so it comes ahead of whatever granting them logs.
    wire::BagItemLog& line = logEvent(player, BagEvent::Used, used);
    noteGains(line, gains);
    *answer.add_baglog() = line;
    grant(session, gains);
    return BagResult::Done;
}

/// Out of the temporary bag into the other.
BagResult fetchItems(Player& player, int recordId, const Counted& fetched) {
    // All or nothing: if the bag cannot take the full count, nothing moves. This check is needed
    // because putIntoBag does not look at the room.
    if (roomFor(player, fetched.id) < fetched.count)
        return BagResult::BagFull;
    takeOut(*player.mutable_bag()->mutable_temporary(), recordId, fetched.count);
    putIntoBag(player, fetched);
    logEvent(player, BagEvent::PutIntoBag, fetched);
    return BagResult::Done;
}

// Settles which list the operation works on, then checks the record and the count, so that the
// cases below can rely on both. takeOut in particular needs a record that exists.
BagResult handleItems(Session& session, const wire::RceBagItemUse& request, wire::RseBagItemUse& answer) {
    Player& player = session.player();
    const auto operation = static_cast<BagOperation>(request.opttype());
    Bag& bag = *player.mutable_bag();
    auto& records = isOnTemporaryBag(operation) ? *bag.mutable_temporary() : *bag.mutable_items();
    const auto record = std::ranges::find(records, request.id(), &wire::BagItem::id);
    // The item must match as well as the record id, so a request based on an outdated list does
    // not touch a different item.
    if (record == records.end() || record->itemid() != request.itemid())
        return BagResult::NoSuchItem;
    if (request.count() < 1 || request.count() > record->count())
        return BagResult::BadCount;

    // A copy of the numbers, because takeOut may erase the record while they are still needed for
    // the bag and the log.
    const Counted items{request.itemid(), request.count()};
    switch (operation) {
    case BagOperation::UseCard:
        return useItems(session, request.id(), items, answer);
    case BagOperation::UseTempCard:
        return fetchItems(player, request.id(), items);
    case BagOperation::ThrowCard:
    case BagOperation::ThrowTempCard:
        takeOut(records, request.id(), items.count);
        logEvent(player, BagEvent::ThrownAway, items);
        return BagResult::Done;
    }
    // Reached by numbers that are no known operation, since the request's value is cast unchecked.
    return BagResult::CannotBeDone;
}

void answerItemUse(Session& session, const wire::RceBagItemUse& request) {
    wire::RseBagItemUse answer;
    answer.set_id(request.id());
    answer.set_itemid(request.itemid());
    answer.set_opttype(request.opttype());
    const BagResult result = handleItems(session, request, answer);
    answer.set_ret(static_cast<int>(result));
    // Only a success sends the lists, and they go out before the answer.
    if (result == BagResult::Done)
        pushBag(session.server(), session.player());
    session.send(answer);
}

// ---- Time ----

void clearOutTemporaryBag(Server& server, Player& player, std::int64_t seconds) {
    // A record lapses at the very second its time is up, not one later. The time is measured at
    // the end of the stretch that passes, from the player's own clock and not from unixTime.
    const auto endOf = [](const wire::BagItem& record) { return record.gettime() + temporaryBagSeconds; };
    const auto hasLapsed = [&](const wire::BagItem& record) { return endOf(record) <= player.clock() + seconds; };
    // Leaves early, so that the lists are not pushed each time that time passes.
    if (std::ranges::none_of(player.bag().temporary(), hasLapsed))
        return;
    auto& records = *player.mutable_bag()->mutable_temporary();
    // Logged before the removal, while the records can still be read. Each line gets the second at
    // which its record lapsed in place of the current time, so time that is made up later is still
    // dated correctly.
    for (const wire::BagItem& record : records) {
        if (hasLapsed(record))
            logEvent(player, BagEvent::LostFromTemporary, {record.itemid(), record.count()}).set_date(endOf(record));
    }
    // The remaining records keep their order.
    records.erase(std::remove_if(records.begin(), records.end(), hasLapsed), records.end());
    pushBag(server, player);
}

void tellOfBag(Session& session) {
    pushBag(session.server(), session.player());
}

} // namespace

// Takes the first row whose troops are exactly one unit of this type. An item that gives 5 of
// them, or two types together, does not match.
int itemThatSends(int unitType) {
    const auto sendsOne = [&](const ItemEffect& effect) {
        const std::vector<Counted>& troops = effect.gives.troops;
        return troops.size() == 1 && troops[0].id == unitType && troops[0].count == 1;
    };
    const std::vector<ItemEffect>& effects = table<ItemEffect>().rows();
    const auto item = std::ranges::find_if(effects, sendsOne);
    return item == effects.end() ? 0 : item->id;
}

void addBagAnswers(Answers& answers) {
    answers.add(openBag, sendBagLog, answerBagUpgrade, answerItemUse);
    // Login sends the lists unasked.
    answers.hook({.login = tellOfBag, .passTime = clearOutTemporaryBag});
}

/// The last to come wait in the temporary bag, since it has only been widened since: for the other features' items.
void giveVeteranBag(Player& player) {
    constexpr Counted earlier[] = {{10001, 12},  {10003, 5},  {10101, 30}, {10201, 2}, {20001, 3}, {20002, 2},
                                   {30102, 150}, {30103, 6},  {30107, 64}, {30108, 4}, {30114, 9}, {30122, 3},
                                   {30201, 40},  {30205, 12}, {30213, 4},  {30216, 1}};
    constexpr Counted newlyCome[] = {{20003, 1}, {30131, 8}, {30219, 2}, {30115, 2}, {30123, 1}, {30222, 1}};
    Bag& bag = *player.mutable_bag();
    // Put in directly, without regard to room and without lines in the log.
    for (const Counted& items : earlier)
        putIntoBag(player, items);
    // The last opening is set a day back and every record so far gets the same time, so the items
    // stowed below count as having come since.
    bag.set_last_opened(unixTime() - secondsInADay);
    for (wire::BagItem& record : *bag.mutable_items())
        record.set_gettime(static_cast<std::int32_t>(bag.last_opened()));
    // Must run before the level is raised, since roomFor reads the level and a wider bag could
    // take these in.
    for (const Counted& items : newlyCome)
        stow(player, items);
    bag.set_level(2);
}

} // namespace server
