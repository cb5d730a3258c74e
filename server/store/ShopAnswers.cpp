// The new shop. It never closes, and is restocked for each player at midnight.

#include "features/store/rules/ShopRules.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/store/Bag.h"

namespace server {
namespace {

// One row of the shop's table. Defaults stand for columns that are left out, so a good without
// perDay is unlimited.
struct ShopRow {
    int index = 0;
    int item = 0;
    ShopCurrency currency = ShopCurrency::Credits;
    int price = 0;
    int discount = 0;
    int perDay = ShopItemData::unlimited;

    static constexpr std::string_view table = "ShopGoods";
    static Columns<ShopRow> columns() {
        return {{"index", &ShopRow::index},      {"itemid", &ShopRow::item},       {"priceType", &ShopRow::currency},
                {"priceValue", &ShopRow::price}, {"discount", &ShopRow::discount}, {"perDay", &ShopRow::perDay}};
    }
};

// What is left today is the limit less what was bought: 5 a day with 3 bought leaves 2. The
// unlimited mark is passed on as it is, since subtracting from it would turn it into an ordinary
// number. The result stays at 0 if more was bought than the limit now allows.
ShopItemData offerTo(const Player& player, const ShopRow& row) {
    const auto& bought = player.shopping().bought_today();
    const int taken = bought.contains(row.index) ? bought.at(row.index) : 0;
    const int left = row.perDay == ShopItemData::unlimited ? row.perDay : std::max(row.perDay - taken, 0);
    return {row.index, row.item, row.price, row.currency, row.discount, left};
}

wire::GoodInfo describeOffer(const ShopItemData& offer) {
    wire::GoodInfo good;
    good.set_index(offer._index);
    good.set_itemid(offer._itemId);
    good.set_pricevalue(offer._priceValue);
    good.set_pricetype(static_cast<int>(offer._priceType));
    good.set_discount(offer._discount);
    good.set_leftcnt(offer._buyNumMax);
    return good;
}

Goods amountIn(ShopCurrency currency, int amount) {
    // The currencies are numbered from 1 in this order, hence the 1 taken off. A new currency
    // needs an entry here, or the index runs past the end.
    constexpr std::int64_t Goods::*byCurrency[] = {&Goods::credits, &Goods::exploit, &Goods::metal, &Goods::oil};
    Goods price;
    price.*byCurrency[static_cast<int>(currency) - 1] = amount;
    return price;
}

// The request must agree with the table on the good, the currency and the total for the whole
// count, so a player never pays a price other than the one shown. The charge is the last step that
// can refuse; only after it are the purchase counted and the goods granted.
ShopResult buyInShop(Session& session, const wire::RceNewStoreOp& request, wire::RseNewStoreOp& answer) {
    Player& player = session.player();
    const ShopRow* row = table<ShopRow>().find(&ShopRow::index, request.index());
    if (!row || row->item != request.itemid())
        return ShopResult::NoSuchGood;
    const ShopItemData offer = offerTo(player, *row);
    const int count = request.itemcnt();
    if (count < 1 || count > offer.mostAtOnce())
        return ShopResult::SoldOut;
    if (request.pricetype() != static_cast<int>(row->currency) || request.res() != offer.priceOf(count))
        return ShopResult::OtherPrice;
    // What was paid for is not left to lapse in the temporary bag.
    if (count > roomFor(player, row->item))
        return ShopResult::BagFull;
    if (charge(session, amountIn(row->currency, offer.priceOf(count))) != Lack::Nothing)
        return ShopResult::CannotAfford;

    (*player.mutable_shopping()->mutable_bought_today())[row->index] += count;
    // The offer in the answer is worked out again after the count has been raised, so it shows
    // what is left now.
    grant(session, {.items = {{row->item, count}}});
    *answer.mutable_goodinfo() = describeOffer(offerTo(player, *row));
    return ShopResult::Done;
}

void answerShop(Session& session, const wire::RceNewStoreOp& request) {
    wire::RseNewStoreOp answer;
    answer.set_optype(request.optype());
    // Any operation other than buying is answered with the full list of goods as they stand for
    // this player.
    if (static_cast<ShopOperation>(request.optype()) == ShopOperation::Buy) {
        answer.set_ret(static_cast<int>(buyInShop(session, request, answer)));
    } else {
        for (const ShopRow& row : table<ShopRow>().rows())
            *answer.mutable_mainuiopen()->add_goods() = describeOffer(offerTo(session.player(), row));
    }
    session.send(answer);
}

void restockShop(Server&, Player& player) {
    // Drops the whole record, so every count starts again from 0.
    player.clear_shopping();
}

} // namespace

void addShopAnswers(Answers& answers) {
    answers.add(answerShop);
    answers.hook({.newDay = restockShop});
}

} // namespace server
