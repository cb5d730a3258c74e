/*
 * Keeps the two bags as the server listed them, sends the player's requests and turns the answers
 * into tips and window updates. Lookups hand out pointers into the record lists, which a new list
 * replaces as a whole. To use an item, `useCardById` checks what can be known locally and sends
 * the request; `useBagItemUseData` later tells the outcome but leaves the counts alone. The level
 * comes with the answers to opening and upgrading, and the table of levels turns it into grids and
 * prices.
 */
#include "features/store/BagInfo.h"

#include "core/global/LoggedIn.h"
#include "core/global/SingleBuildings.h"
#include "core/text/Locales.h"
#include "features/store/BagExpansionData.h"
#include "features/store/BagLogData.h"
#include "features/store/ItemNames.h"
#include "features/store/StoreExchanges.h"
#include "features/store/windows/Wnd_Bag.h"
#include "features/tutorial/TUTORIAL.h"
#include "store.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

namespace {

// `Done` and `NeedsOtherItems` have no entry, as `useBagItemUseData` deals with both itself.
const std::map<BagResult, const char*> useRefusals{
    {BagResult::NoSuchItem, "noSuchItem_bagItemUse"}, {BagResult::BadCount, "numLimit_bagItemUse"},
    {BagResult::CannotBeDone, "cannotDo_bagItemUse"}, {BagResult::ConditionNotMet, "condLimit_bagItemUse"},
    {BagResult::TableError, "tableError_bagItemUse"}, {BagResult::OutOfDate, "outDate_bagItemUse"},
    {BagResult::BagFull, "bagNumLimit_bagItemUse"},   {BagResult::NoHousing, "populationLimit_bagItemUse"},
    {BagResult::NoRoomForOil, "oilLimit_bagItemUse"}, {BagResult::NoRoomForMetal, "metalLimit_bagItemUse"},
};

const std::map<BagUpgradeResult, const char*> upgradeRefusals{
    {BagUpgradeResult::OtherPrice, "bag_upGrade_tip_inconsistent"},
    {BagUpgradeResult::AtTopLevel, "bag_upGrade_tip_Max"},
    {BagUpgradeResult::TooFewCredits, "bag_upGrade_tip_notEnough"},
};

/// A code that has no text is passed over.
template <class Result>
void tellRefusal(const std::map<Result, const char*>& keys, Result result) {
    if (const auto key = keys.find(result); key != keys.end())
        TextTipManager::getInstance().addTip(Locales::Get(key->second));
}

void tellWhatIsMissing(const wire::RseBagItemUse& answer) {
    std::string missing;
    // Ids and counts come as two parallel lists, and the counts set the length. A count without an
    // id is still listed, with an empty name.
    for (int place = 0; place < answer.costitemcnt_size(); ++place) {
        const std::string name =
            place < answer.costitemid_size() ? GlobalFunction::getCardNameByID(answer.costitemid(place)) : "";
        missing += Locales::counted(name, answer.costitemcnt(place)) + Locales::joint(",");
    }
    TextTipManager::getInstance().addTip(Locales::Get("bagUse_NeedConsume", positional(missing)));
}

void refreshBagWindow() {
    // The window may have been closed by the time an answer comes; then there is nothing to
    // redraw.
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Bag>(WindowManager::BagWindow))
        window->updateWindowShow();
}

// The result points into the list passed in, so it is good only while that list is unchanged. If
// several records share the value, the first one is returned.
const BagItemData* firstWith(const BagInfo::Records& records, int BagItemData::*field, int value) {
    const auto found = std::ranges::find(records, value, field);
    return found == records.end() ? nullptr : &*found;
}

BagInfo::Records recordsOf(const google::protobuf::RepeatedPtrField<wire::BagItem>& list, bool isTemp) {
    BagInfo::Records records;
    for (const wire::BagItem& item : list)
        records.push_back({item.id(), item.itemid(), item.count(), item.gettime(), isTemp});
    // Stable, so that records of the same item stay in the order in which the server sent them.
    std::ranges::stable_sort(records, {}, &BagItemData::itemId);
    return records;
}

bool bringsTroops(const Item* item) {
    return item && item->showtype == BagTab::Units;
}

bool standsUnder(const BagItemData& record, BagTab tab) {
    const Item* item = record.configData();
    // The first two tabs do not ask for a table row, so an item that the table lacks can appear
    // there but under no other tab.
    return tab == BagTab::All || tab == BagTab::Temporary || (item && item->showtype == tab);
}

} // namespace

BagInfo& BagInfo::getInstance() {
    static BagInfo bag;
    return bag;
}

// ---- What it holds ----

int BagInfo::countOf(int itemId) const {
    const BagItemData* record = getBagItemByItemId(itemId);
    return record ? record->count : 0;
}

const BagItemData* BagInfo::getBagItemByItemId(int itemId) const {
    return firstWith(_bag, &BagItemData::itemId, itemId);
}

const BagItemData* BagInfo::getBagItemById(int id) const {
    return firstWith(_bag, &BagItemData::id, id);
}

const BagItemData* BagInfo::getTempBagItemById(int id) const {
    return firstWith(_temporary, &BagItemData::id, id);
}

/// Ends where no real bag does: one absurd count would else fill the memory.
BagInfo::Records BagInfo::getShowItemArray(BagTab tab) const {
    constexpr std::size_t mostGrids = 1000;
    Records grids;
    for (const BagItemData& record : tab == BagTab::Temporary ? _temporary : _bag) {
        if (!standsUnder(record, tab))
            continue;
        // With 99 to a grid, a record of 150 passes with 150 left, then with 51, and -48 ends the
        // loop. A count of 0 gives no grid. The limit holds for all records together, and the
        // count is set on the copy in `grids`, not on the record in the bag.
        for (int left = record.count; left > 0 && grids.size() < mostGrids; left -= MaxCardNum_PerGrid)
            grids.emplace_back(record).count = std::min(left, MaxCardNum_PerGrid);
    }
    return grids;
}

BagInfo::Records BagInfo::getDrawingCardList() const {
    Records drawings;
    // The test is given the item id, not the record, through the projection at the end.
    std::ranges::copy_if(_bag, std::back_inserter(drawings), isDrawingCard, &BagItemData::itemId);
    return drawings;
}

std::string BagInfo::getStormAttackCardName() {
    return GlobalFunction::getCardNameByID(ItemId::stormAttackCard);
}

// ---- Its size ----

bool BagInfo::isUnlockMax() const {
    return BagExpansionData::isTopLevel(_level);
}

int BagInfo::getCurrentGridNum() const {
    return BagExpansionData::getBagGridNumByLv(_level);
}

int BagInfo::getGridIncrease() const {
    // The top level must be ruled out first: the table gives 0 grids for a level it lacks, so a
    // bag of 100 would seem to grow by -100.
    return isUnlockMax() ? 0 : BagExpansionData::getBagGridNumByLv(_level + 1) - getCurrentGridNum();
}

int BagInfo::getMedalCost() const {
    // The price stands in the row of the level to be reached: at level 2, row 3 is read.
    return isUnlockMax() ? 0 : BagExpansionData::getBagcostCreditByLv(_level + 1);
}

// ---- What the player can do ----

void BagInfo::requestBagData() {
    CommunicateWatcher::requestBagData();
}

void BagInfo::useCardById(int id, BagOperation operation, int count) {
    // The operation decides in which bag the id is looked up. A record that is only in the other
    // one counts as gone.
    const BagItemData* record = isOnTemporaryBag(operation) ? getTempBagItemById(id) : getBagItemById(id);
    if (!record)
        return;
    // Buildings and player level matter only for using a card, so the other operations skip this
    // check.
    if (operation == BagOperation::UseCard && !couldUseCard(record->itemId))
        return TextTipManager::getInstance().addTip(getCannotUseCardTip(record->itemId));
    CommunicateWatcher::requestBagItemUse(*record, operation, count);
}

// `couldUseCard` takes an empty text as permission. A new reason for refusal therefore needs a
// case here with a text of its own, or the card would pass as usable.
std::string BagInfo::getCannotUseCardTip(int itemId) const {
    const ItemUser player{.hasWeaponCentre = bool(GLOBAL::_bWeaponCenter),
                          .hasAirfield = bool(GLOBAL::_bAirfield),
                          .level = LOGIN::_loginLevel};
    switch (whyNotUse(itemId, player)) {
    case UseRefusal::NoWeaponCentre:
        return Locales::Get("weaponCenterNotBuild");
    case UseRefusal::NoAirfield:
        return Locales::Get("buildingNotBuild", positional(Locales::getBuildingInfo("building13_name")));
    case UseRefusal::LevelTooLow:
        return Locales::Get("generalCard_LevelLow");
    case UseRefusal::None:
        break;
    }
    return {};
}

void BagInfo::sendBagUpgrade() {
    // The expected price goes along with the request. An answer of `OtherPrice` has its own tip in
    // `upgradeRefusals`.
    CommunicateWatcher::requestBagUpgrade(getMedalCost());
}

void BagInfo::requestItemLog() {
    CommunicateWatcher::requestItemLog();
}

// ---- What the server says ----

void BagInfo::setBagOpenData(const wire::RseBagOpen& answer) {
    // Time and level are stored before the window opens, so that it can already read the new
    // values.
    _lastOpenTime = answer.lastopentime();
    setUnlockLv(answer.baglv());
    WindowManager::getInstance().openWindow(WindowManager::BagWindow);
}

void BagInfo::setBagItemListData(const wire::RseBagItemLst& lists) {
    // Both lists are replaced before the event goes out, so that no listener sees a new one beside
    // an old one. Pointers to earlier records must not be used from here on.
    _bag = recordsOf(lists.bagitem(), /*isTemp=*/false);
    _temporary = recordsOf(lists.tmpbagitem(), /*isTemp=*/true);
    dispatchEvent(LIST_CHANGED);
}

void BagInfo::useBagItemUseData(const wire::RseBagItemUse& answer) {
    const auto result = static_cast<BagResult>(answer.ret());
    // Comes before the general refusals, because it has no entry there and would be passed over
    // without a tip.
    if (result == BagResult::NeedsOtherItems)
        return tellWhatIsMissing(answer);
    if (result != BagResult::Done)
        return tellRefusal(useRefusals, result);

    // Troops arrive only when the card is used. Any other operation on the same item goes on to
    // the plain tip below.
    const bool wasUsed = static_cast<BagOperation>(answer.opttype()) == BagOperation::UseCard;
    if (wasUsed && bringsTroops(BagCardItemConfig::getCardConfigByItemId(answer.itemid()))) {
        // The player is to see the troops arrive.
        WindowManager::getInstance().closeWindow(WindowManager::BagWindow);
        return TUTORIAL::showSay(Locales::Get("gift_showsay"));
    }
    // The rename card gets no tip of success, but the window is still refreshed. The operation's
    // number completes the key: 1 reads "useSuc_bagItemUse_1".
    if (answer.itemid() != ItemId::renameCard)
        TextTipManager::getInstance().addTip(Locales::Get("useSuc_bagItemUse_" + std::to_string(answer.opttype())));
    refreshBagWindow();
}

void BagInfo::setUpgradeData(const wire::RseBagUpgrade& answer) {
    const auto result = static_cast<BagUpgradeResult>(answer.ret());
    if (result != BagUpgradeResult::Done)
        return tellRefusal(upgradeRefusals, result);
    // The level is set first, so that the refresh already finds the new size.
    setUnlockLv(answer.baglv());
    refreshBagWindow();
}

void BagInfo::setBagItemLog(const wire::RseLogGet& answer) {
    BagLogData::processData(answer);
}
