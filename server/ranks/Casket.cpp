/*
 * Loose gems and hero pieces share one map in the casket, from item id to count, while mounted
 * gems sit in a list for each slot. A change to the counts goes through changeCasket, which drops
 * entries that reach zero. Nothing moves by itself between the map and the sockets, so whoever
 * fills or empties a socket must also settle the loose gem.
 */
#include "server/ranks/Casket.h"

#include "player.pb.h"
#include "server/Tables.h"

namespace server {

bool belongsInCasket(int itemId) {
    const auto isOfType = [itemId](GemType type) {
        return itemId >= Gem{type, 1}.itemId() && itemId <= Gem{type, topGemLevel}.itemId();
    };
    return std::ranges::any_of(gemTypes, isOfType) || (itemId > pieceItemOf(0) && isHero(itemId - pieceItemOf(0)));
}

int countInCasket(const Player& player, int itemId) {
    const auto entry = player.casket().counts().find(itemId);
    return entry == player.casket().counts().end() ? 0 : entry->second;
}

void changeCasket(Player& player, const Counted& items) {
    // Summed in 64 bits, so the cap below is applied before the value is narrowed.
    const std::int64_t count = std::int64_t{countInCasket(player, items.id)} + items.count;
    auto& counts = *player.mutable_casket()->mutable_counts();
    if (count > 0)
        counts[items.id] = static_cast<std::int32_t>(std::min(count, greatestBalance));
    else
        counts.erase(items.id);
}

void setSocket(Player& player, const GemSlot& slot, GemType type, int level) {
    MountedGems& gems = gemsOn(*player.mutable_casket()->mutable_mounted(), slot);
    const auto isInSocket = [type](const wire::GemOp_MountGemDetailInfo& gem) { return GemType{gem.type()} == type; };
    // Clearing the type first keeps a slot to one gem of each type.
    gems.erase(std::remove_if(gems.begin(), gems.end(), isInSocket), gems.end());
    if (level == 0)
        return;
    wire::GemOp_MountGemDetailInfo& gem = *gems.Add();
    gem.set_type(static_cast<int>(type));
    gem.set_lv(level);
    gem.set_cnt(1);
}

int gemSetting(const std::string& key) {
    const GemSettingRow* setting = table<GemSettingRow>().find(&GemSettingRow::key, key);
    return setting ? setting->val : 0;
}

} // namespace server
