#pragma once

#include "features/store/BagCardItemConfig.h"
#include "features/store/rules/BagRules.h"
#include "platform/events/EventDispatcher.h"

namespace wire {
class RseBagItemLst;
class RseBagItemUse;
class RseBagOpen;
class RseBagUpgrade;
class RseLogGet;
} // namespace wire

/// So many of one item, in the bag or in the temporary bag.
struct BagItemData {
    int id = 0; ///< by which requests name the record
    int itemId = 0;
    int count = 0;
    std::int64_t getTime = 0; ///< by the game clock
    bool isTemp = false;

    /// Null if the item table lacks it.
    const Item* configData() const { return BagCardItemConfig::getCardConfigByItemId(itemId); }
    int couldUseNum() const { return ::couldUseNum(configData()); }
};

/// The player's items, as the server last listed them. No count is ever changed here.
class BagInfo : public platform::EventDispatcher {
public:
    using Records = std::vector<BagItemData>;

    /// A new list has come: for the windows of other features that show a count.
    static constexpr platform::EventType<> LIST_CHANGED{"bagListChanged"};
    /// The picture of an empty place for a defence drawing.
    static constexpr const char* DefaultCardName = "defaultCard.png";
    static constexpr int StormAttackCardUse_PerTime = 1;

    static BagInfo& getInstance();

    // ---- What it holds; a record is good until the next list ----

    /// How many lie in the bag; those in the temporary bag do not count.
    int countOf(int itemId) const;
    const BagItemData* getBagItemByItemId(int itemId) const;
    const BagItemData* getBagItemById(int id) const;
    const BagItemData* getTempBagItemById(int id) const;
    /// One entry for each grid: a record of 150 gives 99 and 51.
    Records getShowItemArray(BagTab tab) const;
    Records getDrawingCardList() const;
    /// What came later is new.
    std::int64_t getLastOpenTime() const { return _lastOpenTime; }

    int getStormAttackCardNum() const { return countOf(ItemId::stormAttackCard); }
    bool canStormAttack() const { return getStormAttackCardNum() >= StormAttackCardUse_PerTime; }
    static std::string getStormAttackCardName();

    // ---- Its size ----

    int unLockLv() const { return _level; }
    void setUnlockLv(int level) { _level = level; }
    bool isUnlockMax() const;
    int getCurrentGridNum() const;
    /// What the next level adds and costs; 0 at the top.
    int getGridIncrease() const;
    int getMedalCost() const;

    // ---- What the player can do ----

    /// Opens the bag, once the server has answered.
    void requestBagData();
    /// Sends nothing for a record that has gone, or for an item that cannot be used yet; of that the player is told.
    void useCardById(int id, BagOperation operation, int count);
    bool couldUseCard(int itemId) const { return getCannotUseCardTip(itemId).empty(); }
    /// Empty if it can be used.
    std::string getCannotUseCardTip(int itemId) const;
    void sendBagUpgrade();
    void requestItemLog();

    // ---- What the server says ----

    void setBagOpenData(const wire::RseBagOpen& answer);
    void setBagItemListData(const wire::RseBagItemLst& lists);
    void useBagItemUseData(const wire::RseBagItemUse& answer);
    void setUpgradeData(const wire::RseBagUpgrade& answer);
    void setBagItemLog(const wire::RseLogGet& answer);

private:
    Records _bag, _temporary; ///< each by item id
    int _level = 0;
    std::int64_t _lastOpenTime = 0;
};
