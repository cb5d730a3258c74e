/*
 * Splits incoming metal and oil into a part that is stored and cards for the rest. With a cap of
 * 1000, a stock of 600 and 400 coming in, 750 - 600 = 150 is stored; of the other 250, a card
 * worth 100 takes 200, and the last 50 joins the 150.
 */
#include "server/store/Cards.h"

#include "server/Tables.h"
#include "server/base/Buildings.h"
#include "server/store/ItemEffect.h"

namespace server {

/// The largest come first, as far as the stores could take one after their next upgrade, which doubles them.
Goods inCards(const Player& player, Goods goods) {
    const Goods stock{.metal = player.metal(), .oil = player.oil()}, caps = storageCaps(player);
    const auto& cards = table<ItemEffect>().rows();
    for (const auto resource : {&Goods::metal, &Goods::oil}) {
        const std::int64_t room = caps.*resource * 3 / 4 - stock.*resource;
        const std::int64_t stored = std::clamp<std::int64_t>(room, 0, goods.*resource);
        std::int64_t surplus = goods.*resource - stored;
        // Walks the rows backwards, so larger cards are tried first only if the table lists them
        // after the smaller ones.
        for (auto card = cards.rbegin(); card != cards.rend(); ++card) {
            const std::int64_t worth = raisedToProduction(player, card->gives, card->minutes).*resource;
            const bool isForThisAlone = worth > 0 && card->gives.metal + card->gives.oil == card->gives.*resource;
            if (!isForThisAlone || surplus < worth || worth > 2 * (caps.*resource))
                continue;
            goods.items.push_back({card->id, static_cast<int>(surplus / worth)});
            surplus %= worth;
        }
        goods.*resource = stored + surplus;
    }
    return goods;
}

} // namespace server
