/*
 * Shows the arena's rewards in two panels: what today's rank and the next one bring, and what
 * yesterday's has earned. updateInfo fills both panels whichever tab is chosen, and the tab only
 * decides which is visible. showRewards does the filling for all four reward parts and leaves each
 * item's tip in _tips, where the click handlers find it by the slot's path.
 */
#include "features/world/windows/Wnd_ArenaRewardGet.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/store/BagCardItemConfig.h"
#include "features/world/ArenaSystem.h"
#include "features/world/ArenaTexts.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/TipAt.h"
#include "world.pb.h"

using namespace platform;

namespace {

constexpr int arenaItemSlots = 6, arenaAmountSlots = 2;
const std::string currentRankPart = "todayPanel.current", nextRankPart = "todayPanel.next",
                  earnedPart = "yesterdayPanel.earned", extraPart = "yesterdayPanel.extra";

// Slot 2 of "todayPanel.next" is "todayPanel.next.item_2". The same path names the part and the
// key of its tip, so both must be built here.
std::string itemSlotOf(const std::string& partName, int slot) {
    return partName + ".item_" + std::to_string(slot);
}

// A rank of 0 or less means none, and the key is then not used.
std::string captionOfRank(std::string_view key, int rank) {
    return rank > 0 ? Locales::Get(key, positional(rank)) : Locales::Get("arena_curRank2");
}

/// Merit and reputation, as far as there are slots for them.
void showAmounts(Sprite& part, const WireList<wire::RewardInfo>& rewards) {
    // Frames of the "icon" clip.
    constexpr int exploitFrame = 4, prestigeFrame = 5;
    std::vector<std::pair<int, int>> amounts;
    for (const wire::RewardInfo& reward : rewards) {
        // One reward may carry both amounts and then takes two slots, the army money first.
        if (reward.armymoney() > 0)
            amounts.emplace_back(exploitFrame, reward.armymoney());
        if (reward.prestige() > 0)
            amounts.emplace_back(prestigeFrame, reward.prestige());
    }
    for (int slot = 0; slot < arenaAmountSlots; ++slot) {
        Sprite& shown = part.get<Sprite>("reward_" + std::to_string(slot));
        shown.setVisible(slot < std::ssize(amounts));
        if (!shown.visible())
            continue;
        shown.get<MovieClip>("icon").gotoAndStop(amounts[slot].first);
        shown.get<TextField>("amount").setText(GLOBAL::FormatNumber(amounts[slot].second));
    }
}

} // namespace

Wnd_ArenaRewardGet::Wnd_ArenaRewardGet() : Wnd_Base({.windowClassName = "arenaRewardWindow", .isNeedBlock = true}) {}

void Wnd_ArenaRewardGet::excuteBeforeOpen() {
    for (const std::string& partName : {currentRankPart, nextRankPart, earnedPart, extraPart}) {
        for (int slot = 0; slot < arenaItemSlots; ++slot) {
            const std::string path = itemSlotOf(partName, slot);
            // The handler keeps the path and reads the tip at the click, so it is connected once
            // and still shows what the latest filling wrote. A slot without a tip has an empty one
            // and does nothing.
            addTargetEvent(part(path), MouseEvent::mouseUp, [this, path] {
                if (!_tips[path].empty())
                    showTipAt(part(path), _tips[path]);
            });
        }
    }
    onClick("yesterdayPanel.claimBtn", [] { ArenaSystem::getInstance().sendArenaOpt(ArenaOp::ClaimReward); });
    _tabs.choose(1);
}

void Wnd_ArenaRewardGet::updateInfo() {
    part("todayPanel").setVisible(_tabs.chosen() == 1);
    part("yesterdayPanel").setVisible(_tabs.chosen() == 2);
    showToday();
    showYesterday();
}

void Wnd_ArenaRewardGet::showToday() {
    const wire::GetRewardUIOpen& info = ArenaSystem::getInstance().getRewardInfo();
    showRewards(currentRankPart, captionOfRank("arena_txt11", info.todaycurrank()), info.currankreward());
    showRewards(nextRankPart, Locales::Get("arena_txt12", positional(info.lowestcanchallengerank())),
                info.forwardreward());
    // Rank 1 has no better rank to aim for; a player without a rank doesn't see this part either.
    part(nextRankPart).setVisible(info.todaycurrank() > 1);
}

void Wnd_ArenaRewardGet::showYesterday() {
    const ArenaSystem& arena = ArenaSystem::getInstance();
    const wire::GetRewardUIOpen& info = arena.getRewardInfo();
    showRewards(earnedPart, captionOfRank("arena_txt14", info.yesterdayrank()), info.yesterdayrankreward());
    showRewards(extraPart, Locales::Get("arena_txt15"), info.extrareward());
    part(extraPart).setVisible(!info.extrareward().empty());
    // Whether the reward was already collected comes from the main info and the reward itself from
    // the reward info, so the button depends on both being up to date.
    part("yesterdayPanel.claimBtn")
        .setVisible(!arena.getMainInfo().getrewardinfo().gotreward() && !info.yesterdayrankreward().empty());
}

void Wnd_ArenaRewardGet::showRewards(const std::string& partName, const std::string& caption,
                                     const WireList<wire::RewardInfo>& rewards) {
    field(partName + ".caption").setHtmlText(caption);
    showAmounts(part<Sprite>(partName), rewards);
    int used = 0;
    for (const wire::RewardInfo& reward : rewards) {
        const Item* item = BagCardItemConfig::getCardConfigByItemId(reward.itemid());
        // An item that the configuration doesn't know takes no slot: of a known, an unknown and a
        // known item, the last lands in slot 1. Once six slots are used, the rest are passed over.
        if (!item || used == arenaItemSlots)
            continue;
        const std::string path = itemSlotOf(partName, used++);
        ItemIcon{.picture = item->picture(), .count = reward.itemcnt()}.showIn(part<Sprite>(path));
        if (reward.itemcnt() == 0) // which an icon leaves out
            field(path + ".count").setText("x0");
        // Written for zero counts too, so that a tip from an earlier filling doesn't remain on
        // this slot.
        _tips[path] = reward.itemcnt() > 0 ? arenaRewardLine(item->name, reward.itemcnt()) + item->desc : "";
    }
    // Also hides slots that a longer list filled before. Their old tips stay in the map until the
    // slot is used again.
    for (int slot = 0; slot < arenaItemSlots; ++slot)
        part(itemSlotOf(partName, slot)).setVisible(slot < used);
}
