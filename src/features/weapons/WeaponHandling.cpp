// What the player does in the tab of a `WeaponBag`: a tap picks a weapon, a second tap places it.
#include "features/weapons/WeaponBag.h"

#include "buildings/BuildingBase.h"
#include "core/global/SingleBuildings.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponTexts.h"
#include "ui/PopupQueue.h"

// equipItem and unEquipItem send this position, as does sendIsLock for an equipped weapon.
void WeaponBag::selectLabelByIndex(int position) {
    _position = position;
    dispatchEvent(changed);
}

// Does nothing while _openSlots is empty, as it is after clearAll.
void WeaponBag::dragItem(const WeaponItemEntry& entry) {
    if (!_openSlots)
        return;
    _pick = entry;
    dispatchEvent(changed);
}

void WeaponBag::dropItem() {
    _pick.reset();
    dispatchEvent(changed);
}

// Dispatches no event itself, unlike the other methods that change the pick or the parts.
void WeaponBag::clearAll() {
    _pick = _main = _second = std::nullopt;
    _offer.reset();
    _bag.reset();
    _openSlots.reset();
}

// ---- The line-up ----

void WeaponBag::equipItem() {
    if (!_pick)
        return;
    // Without the building the level counts as 0. The rules are checked here first, so a weapon
    // they refuse causes no request.
    const int centreLevel = GLOBAL::_bWeaponCenter ? GLOBAL::_bWeaponCenter->_lvl : 0;
    if (const WeaponRefusal refusal = whyNotEquip(*_pick, getCurrentEquipComList(), centreLevel);
        refusal != WeaponRefusal::None)
        return WeaponTexts::tell(refusal == WeaponRefusal::PositionFull ? "weaponNotOpenError" : "weaponOptError5");

    const int id = _pick->info.id;
    send(WeaponOperation::Equip, _position, id);
    // A weapon sent to the line-up must not stay behind as a part for composing. If it was the
    // main part, the second goes with it.
    if (_main && _main->info.id == id)
        cleanCompose(Slot::Main);
    else if (_second && _second->info.id == id)
        cleanCompose(Slot::Second);
}

void WeaponBag::unEquipItem(const WeaponItemEntry& entry) {
    send(WeaponOperation::TakeOff, _position, entry.info.id);
}

// ---- Composing ----

void WeaponBag::setCompose(Slot slot) {
    if (!_pick)
        return;
    if (slot == Slot::Main) {
        if (!mayRaise(*_pick))
            return;
        _main = _pick;
        // Keeps the row that the main part has now, before composing can change it.
        _mainBefore = _pick->dropItem;
        // The second part was compared with the old main part, so a new main part starts without
        // one.
        _second.reset();
    } else {
        // A second part needs a main part first, and a weapon cannot be composed with itself.
        if (!_main || _main->info.id == _pick->info.id)
            return;
        if (whyNotCompose(*_main, *_pick) == WeaponRefusal::SecondIsBetter)
            return WeaponTexts::tell("weaponErrorLevel");
        _second = _pick;
    }
    updateComposeBtn();
}

void WeaponBag::cleanCompose(Slot slot) {
    if (slot == Slot::Main)
        _main.reset();
    // Cleared for either slot, since a second part cannot stand without a main one.
    _second.reset();
    updateComposeBtn();
}

void WeaponBag::sendCompose() {
    // mayRaise comes before the test of _second, so a main part at its top level is reported even
    // if no second part is chosen.
    if (_main && mayRaise(*_main) && _second)
        startComposing(WeaponOperation::Compose, _main->info.id, _second->info.id);
}

void WeaponBag::sendComposeAll() {
    if (!_main || !mayRaise(*_main))
        return;
    // Asks before it sends. The ids are captured by value, so the answer applies to the parts that
    // were placed when the question was put. Without a second part its id is sent as 0.
    WeaponTexts::tell("weaponAllComposeTip",
                      [this, mainId = _main->info.id, secondId = _second ? _second->info.id : 0] {
                          startComposing(WeaponOperation::ComposeAll, mainId, secondId);
                          POPUPS::Next();
                      });
}

/// If not, the player is told.
bool WeaponBag::mayRaise(const WeaponItemEntry& entry) const {
    if (entry.checkIsMaxLv())
        WeaponTexts::tell("weaponOptComMaxLevel");
    return !entry.checkIsMaxLv();
}

void WeaponBag::startComposing(WeaponOperation operation, int mainId, int secondId) {
    send(operation, POSITION_BAG, mainId, secondId);
    // Withdraws the offer once the request is out, so that it does not stay up while the answer is
    // pending. If none comes, the action in send restores it.
    _offer.reset();
    dispatchEvent(changed);
}

void WeaponBag::updateComposeBtn() {
    _offer.reset();
    // Two parts offer Compose. A main part alone offers ComposeAll, but only with at least two
    // weapons in the bag; with one there is no offer.
    if (_main && _second)
        _offer = WeaponOperation::Compose;
    else if (_main && _bag && _bag->size() >= 2)
        _offer = WeaponOperation::ComposeAll;
    dispatchEvent(changed);
}

void WeaponBag::send(WeaponOperation operation, int position, int id, int secondId) {
    const CommunicateWatcher::WeaponOperation request{
        .type = WeaponRules::of(_kind).codeOf(operation), .baseType = position, .id = id, .fittingsID = secondId};
    // The action holds this, so the bag has to outlive the request.
    CommunicateWatcher::requestOperation(_kind, request, [this] { updateComposeBtn(); });
}

// ---- Locks, drags and menus ----

void WeaponBag::sendIsLock(const WeaponItemEntry& entry, Cell cell) {
    // The present lock decides the direction, so one call serves for both.
    const WeaponOperation operation = entry.info.lock != 0 ? WeaponOperation::Unlock : WeaponOperation::Lock;
    send(operation, cell == Cell::Equipped ? _position : POSITION_BAG, entry.info.id);
    dropItem();
}

// More than a check: a weapon that may be dragged also becomes the pick.
bool WeaponBag::checkCanDrag(const Entry& entry, Cell cell) {
    if (!entry || entry->info.lock != 0 || cell == Cell::Equipped)
        return false;
    dragItem(*entry);
    return true;
}

WeaponBag::Menu WeaponBag::checkCanMenu(const Entry& entry, Cell cell) {
    if (!entry || cell == Cell::Compose)
        return Menu::None;
    return cell == Cell::Equipped ? Menu::ForEquipped : Menu::ForBag;
}
