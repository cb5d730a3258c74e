/*
 * Reads, checks, takes and gives what prices and rewards consist of: balances, items, troops,
 * generals and finds. readCell makes Goods from a table's cell, charge takes them from a player
 * and grant gives them. One array ties each currency to its field, balance and lack, so that the
 * same loops serve them all. Amounts are checked before the record changes, and the client is told
 * last, from the changed record.
 */
#include "server/players/Goods.h"

#include "core/rules/Table.h"
#include "platform/foundation/Strings.h"
#include "server/Server.h"
#include "server/army/Army.h"
#include "server/generals/Staff.h"
#include "server/ranks/Casket.h"
#include "server/store/Bag.h"
#include "server/weapons/Arsenal.h"
#include "session.pb.h"

namespace server {
namespace {

/// What is counted in one number. Of several that are lacking, the first is named.
constexpr struct Currency {
    std::string_view name;
    // Pointers to members let one loop read and write every currency. A currency without a row
    // here would be neither charged nor granted.
    std::int64_t Goods::*amount;
    std::int64_t (Player::*balance)() const;
    void (Player::*setBalance)(std::int64_t);
    Lack lack;
} currencies[] = {
    {"credits", &Goods::credits, &Player::credits, &Player::set_credits, Lack::Credits},
    {"metal", &Goods::metal, &Player::metal, &Player::set_metal, Lack::Metal},
    {"oil", &Goods::oil, &Player::oil, &Player::set_oil, Lack::Oil},
    {"exploit", &Goods::exploit, &Player::exploit, &Player::set_exploit, Lack::Exploit},
    {"prestige", &Goods::prestige, &Player::prestige, &Player::set_prestige, Lack::Prestige},
    {"light", &Goods::light, &Player::light_power, &Player::set_light_power, Lack::Light},
    {"soul", &Goods::soul, &Player::soul, &Player::set_soul, Lack::Soul},
};

// The direction lies in the function called, not in the sign: a charge of -5 would raise the
// balance by 5. A currency may be 0, but an item that is listed must count at least 1.
void requireSoundAmounts(const Goods& goods) {
    const auto isNegative = [&](const Currency& currency) { return goods.*currency.amount < 0; };
    const auto isNone = [](const Counted& things) { return things.count <= 0; };
    if (std::ranges::any_of(currencies, isNegative) || std::ranges::any_of(goods.items, isNone))
        throw std::invalid_argument("server: a price or a reward is negative");
}

// Adds only what still fits below the limit: with room for 30, an amount of 50 adds 30. A balance
// already above the limit stays as it is. Since the amount is cut before the addition, the sum
// cannot overflow.
std::int64_t raised(std::int64_t balance, std::int64_t amount) {
    return balance + std::min(amount, std::max<std::int64_t>(greatestBalance - balance, 0));
}

wire::RseUserInfo honoursOf(const Player& player) {
    wire::RseUserInfo honours;
    honours.set_armymoney(static_cast<std::int32_t>(player.exploit()));
    honours.set_prestige(static_cast<std::int32_t>(player.prestige()));
    return honours;
}

/// Away from home the client would book metal and oil to the base that it shows.
void pushBalances(Session& session) {
    // Exploit, prestige and credits go along wherever the player is; metal and oil stay unset away
    // from home.
    const Player& player = session.player();
    wire::RseUserInfo balances = honoursOf(player);
    balances.set_credit(static_cast<std::int32_t>(player.credits()));
    if (session.isAtHome()) {
        balances.set_metal(static_cast<std::int32_t>(player.metal()));
        balances.set_oil(static_cast<std::int32_t>(player.oil()));
    }
    session.send(balances);
}

// The record has already changed when this runs. For a player without a session there is nobody to
// tell, and that is no error.
void tellOfChange(Server& server, const Player& player, const Goods& change, Tell tell) {
    Session* session = server.sessionOf(player.id());
    if (!session)
        return;
    if (tell == Tell::ByPush)
        pushBalances(*session);
    else if (change.exploit > 0 || change.prestige > 0)
        pushHonours(*session);
    // The bag is pushed as soon as one item belongs outside the casket. With no items at all the
    // condition holds for the empty list, and nothing is pushed.
    if (!std::ranges::all_of(change.items, belongsInCasket, &Counted::id))
        pushBag(server, player);
}

/// One "name:count" of a cell.
bool readEntry(std::string_view name, int count, Goods& goods) {
    // A currency named twice keeps the later count, while a repeated item gets a second entry in
    // its list.
    if (const auto currency = std::ranges::find(currencies, name, &Currency::name); currency != std::end(currencies)) {
        goods.*currency->amount = count;
        return true;
    }
    // An item has no word before its id.
    constexpr std::pair<std::string_view, std::vector<Counted> Goods::*> lists[] = {
        {"unit", &Goods::troops}, {"general", &Goods::generals}, {"find", &Goods::finds}, {"", &Goods::items}};
    // The empty word fits every name, so a list is always found, and it has to stand last. Placed
    // first, it would take "unit12" for an item and fail on the id.
    const auto& [word, list] =
        *std::ranges::find_if(lists, [&](const auto& each) { return name.starts_with(each.first); });
    // The entry is in the list before its id is read, and stays there if that fails. The caller
    // then drops the whole Goods.
    return ::readCell(name.substr(word.size()), (goods.*list).emplace_back(Counted{.count = count}).id);
}

} // namespace

// Works on a copy. Times 0 leaves listed items with a count of 0, which charge and grant refuse
// with an exception.
Goods operator*(Goods goods, int times) {
    for (const Currency& currency : currencies)
        goods.*currency.amount *= times;
    for (std::vector<Counted>* list : {&goods.items, &goods.troops, &goods.generals, &goods.finds}) {
        for (Counted& things : *list)
            things.count *= times;
    }
    return goods;
}

// "metal:500 12:3 unit4:2" gives 500 metal, three of item 12 and two troops of type 4. Each entry
// needs exactly one colon and a count above 0. One bad entry refuses the cell and leaves `goods`
// untouched; otherwise its former content is replaced.
bool readCell(std::string_view cell, Goods& goods) {
    Goods read;
    for (const std::string& entry : platform::split(cell, " ")) {
        const std::vector<std::string> sides = platform::split(entry, ":");
        int count = 0;
        if (sides.size() != 2 || !::readCell(sides[1], count) || count <= 0 || !readEntry(sides[0], count, read))
            return false;
    }
    goods = std::move(read);
    return true;
}

Lack lackFor(const Player& player, const Goods& price) {
    for (const Currency& currency : currencies) {
        if (price.*currency.amount > (player.*currency.balance)())
            return currency.lack;
    }
    // Items are looked at only once all the balances suffice. Each is counted where it is kept, in
    // the casket or in the bag.
    const auto isHeld = [&](const Counted& items) {
        return items.count <= (belongsInCasket(items.id) ? countInCasket : itemCount)(player, items.id);
    };
    return std::ranges::all_of(price.items, isHeld) ? Lack::Nothing : Lack::Items;
}

// All is checked before anything is taken, so a lack leaves the record unchanged. Troops, generals
// and finds in a price are not taken.
Lack charge(Session& session, const Goods& price, Tell tell) {
    requireSoundAmounts(price);
    Player& player = session.player();
    if (const Lack lack = lackFor(player, price); lack != Lack::Nothing)
        return lack;

    for (const Currency& currency : currencies)
        (player.*currency.setBalance)((player.*currency.balance)() - price.*currency.amount);
    for (const Counted& items : price.items) {
        // The casket takes a signed change, so the count is negated; spend gets it as it is.
        if (belongsInCasket(items.id))
            changeCasket(player, {items.id, -items.count});
        else
            spend(player, items);
    }
    tellOfChange(session.server(), player, price, tell);
    return Lack::Nothing;
}

// Takes metal and oil, whatever else the loot lists. Unlike charge it neither compares with the
// balances nor tells the client, so both are up to the caller.
void seize(Player& player, const Goods& loot) {
    requireSoundAmounts(loot);
    player.set_metal(player.metal() - loot.metal);
    player.set_oil(player.oil() - loot.oil);
}

void grant(Session& session, const Goods& goods, Tell tell) {
    grant(session.server(), session.player(), goods, tell);
}

// Needs no session, so a player who is away can be given something too.
void grant(Server& server, Player& player, const Goods& goods, Tell tell) {
    requireSoundAmounts(goods);
    for (const Currency& currency : currencies)
        (player.*currency.setBalance)(raised((player.*currency.balance)(), goods.*currency.amount));
    for (const Counted& items : goods.items)
        (belongsInCasket(items.id) ? changeCasket : stow)(player, items);
    for (const auto& [type, count] : goods.troops)
        grantTroops(server, player, type, count);
    // Generals are presented one by one. What each call returns is added to the soul balance,
    // under the same limit as any other gain.
    for (const auto& [id, count] : goods.generals) {
        for (int i = 0; i < count; ++i)
            player.set_soul(raised(player.soul(), presentGeneral(player, id)));
    }
    for (const auto& [id, count] : goods.finds) {
        // A find whose id has no row in the weapon tables is passed over, and the rest is still
        // granted.
        const WeaponRow* row = weaponTables().findWeapon(id);
        for (int i = 0; row && i < count; ++i)
            addWeapon(player, *row);
    }
    // Comes last because the pushes read the player's record and not `goods`.
    tellOfChange(server, player, goods, tell);
}

// Serves tellOfChange and, as a login hook, the start of a session.
void pushHonours(Session& session) {
    session.send(honoursOf(session.player()));
}

} // namespace server
