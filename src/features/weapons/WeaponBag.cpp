/*
 * Holds for each kind of weapon what the server has said, and follows an operation from its answer
 * to the tab. Lists arrive as copies, are joined with their table rows by `entriesOf`, and are
 * then sorted into the bag or stored as a line-up. `processOpt` sorts out the answers: locking
 * updates an entry, composing raises the main part, and a refusal clears the parts. After a single
 * composing the result text waits in `_composeResult` until the tab calls `showBuildTip`; after
 * composing all it is shown at once.
 */
#include "features/weapons/WeaponBag.h"

#include "core/text/Locales.h"
#include "core/util/ByPlayer.h"
#include "features/generals/AllTechLogic.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponTexts.h"
#include "ui/AssistantPopup.h"
#include "ui/TextTipManager.h"

#include <utility>

namespace {

ByPlayer<WeaponBag::LineUp>& lineUpsOf(WeaponKind kind) {
    // One store for each kind, with the value of the kind as index.
    static ByPlayer<WeaponBag::LineUp> lineUps[std::size(weaponKinds)];
    return lineUps[static_cast<int>(kind)];
}

bool isPosition(int position) {
    return position > WeaponPositions::POSITION_BAG && position <= WeaponPositions::POSITION_AIR;
}

} // namespace

WeaponBag& WeaponBag::of(WeaponKind kind) {
    // The order must be that of `WeaponKind`, whose value picks the bag.
    static WeaponBag bags[] = {WeaponBag(WeaponKind::Component), WeaponBag(WeaponKind::Signet),
                               WeaponBag(WeaponKind::Book)};
    return bags[static_cast<int>(kind)];
}

// ---- Lists ----

void WeaponBag::setLineUp(const std::string& playerId, const ByPosition<Copies>& lineUp) {
    std::ranges::transform(lineUp, lineUpsOf(_kind)[playerId].begin(),
                           [this](const Copies& copies) { return entriesOf(copies); });
    // Equipped weapons feed the buffs, so these are worked out anew with each line-up. A change to
    // the bag does not need this.
    AllTechLogic::updateBufProperties();
}

void WeaponBag::clearComInUseData() {
    lineUpsOf(_kind).forgetOthers();
}

void WeaponBag::setOpenSlots(const ByPosition<int>& counts) {
    _openSlots = counts;
    dispatchEvent(changed);
}

void WeaponBag::setBag(const Copies& copies) {
    _bag = entriesOf(copies);
    std::ranges::sort(*_bag, comesFirstInBag);
    dispatchEvent(changed);
}

const WeaponBag::LineUp* WeaponBag::getInUseById(const std::string& playerId) const {
    return lineUpsOf(_kind).find(playerId);
}

WeaponEntries WeaponBag::getInUseOptData(const std::string& playerId, int position) const {
    const LineUp* lineUp = getInUseById(playerId);
    return lineUp && isPosition(position) ? WeaponEntries((*lineUp)[position]) : WeaponEntries();
}

std::optional<int> WeaponBag::getCurrentComCount() const {
    return _openSlots ? std::optional((*_openSlots)[_position]) : std::nullopt;
}

std::vector<WeaponItemEntry> WeaponBag::entriesOf(const Copies& copies) const {
    std::vector<WeaponItemEntry> entries;
    for (const WeaponCopy& copy : copies) {
        // Skipping unknown rows here means that an entry in the lists has a row that is not null.
        if (const WeaponRow* row = weaponTables().find(_kind, copy.rowId))
            entries.push_back({row, copy});
    }
    return entries;
}

// ---- The answer to an operation ----

void WeaponBag::processOpt(const Result& result) {
    if (result.ret != 0)
        return refuse(result.ret);
    using enum WeaponOperation;
    const auto operation = WeaponRules::of(_kind).operationOf(result.type);
    // Equipping only shows a tip, and only while the window is open; the lists are left as they
    // are.
    if (operation == Equip && result.copy && WeaponCenterSystem::popups) {
        if (const WeaponRow* row = weaponTables().find(_kind, result.copy->rowId))
            TextTipManager::getInstance().addTip(Locales::Get("weaponActive", positional(Locales::Get(row->name))));
    } else if ((operation == Lock || operation == Unlock) && result.copy) {
        updateComInfo(result.baseType, *result.copy);
    } else if (operation == Compose) {
        // The test is whether the main part was matched, not whether it gained: a gain of 0 still
        // counts. The exchange empties the second slot, since that weapon is used up, and hands it
        // on for the text.
        if (raiseMainPart(result.copy) && _second)
            _composeResult = WeaponTexts::composed(*_mainBefore, *std::exchange(_second, std::nullopt));
        dispatchEvent(composed);
    } else if (operation == ComposeAll) {
        if (const auto gained = raiseMainPart(result.copy)) {
            _second.reset();
            showComposeResult(WeaponTexts::composedAll(*_mainBefore, *gained));
        }
    }
}

void WeaponBag::refuse(int code) {
    WeaponTexts::tell(WeaponTexts::refusalKey(_kind, code));
    // After a refusal the player has to choose the parts again. Clearing the main part takes the
    // second with it.
    cleanCompose(Slot::Main);
}

/// In the bag the entry keeps its row.
void WeaponBag::updateComInfo(int position, const WeaponCopy& copy) {
    const auto isIt = [&](const WeaponItemEntry& entry) { return entry.info.id == copy.id; };
    if (position == POSITION_BAG && _bag) {
        if (const auto entry = std::ranges::find_if(*_bag, isIt); entry != _bag->end())
            entry->info = copy;
        std::ranges::sort(*_bag, comesFirstInBag);
    } else if (position != POSITION_BAG) {
        // Books share a single position, so the one in the answer is replaced for them.
        const int place = _kind == WeaponKind::Book ? POSITION_BOOKS : position;
        const WeaponRow* row = weaponTables().find(_kind, copy.rowId);
        if (row && isPosition(place))
            std::ranges::replace_if(lineUpsOf(_kind)[{}][place], isIt, WeaponItemEntry{row, copy});
    }
    dispatchEvent(changed);
}

// Swaps the new copy into the main slot and returns the experience gained: 300 before and 450
// after give 150, and a loss counts as 0. An answer for a weapon that is no longer the main part
// changes nothing, as the player may have exchanged it while waiting. The old row goes to
// `_mainBefore` for the result text.
std::optional<int> WeaponBag::raiseMainPart(const std::optional<WeaponCopy>& copy) {
    const WeaponRow* row = copy ? weaponTables().find(_kind, copy->rowId) : nullptr;
    if (!row || !_main || _main->info.id != copy->id)
        return std::nullopt;
    const WeaponItemEntry before = *std::exchange(_main, WeaponItemEntry{row, *copy});
    _mainBefore = before.dropItem;
    return int(std::max<std::int64_t>(std::int64_t{copy->exp} - before.info.exp, 0));
}

void WeaponBag::showBuildTip() {
    // The exchange empties the stored text, so a second call shows nothing.
    if (!_composeResult.empty())
        showComposeResult(std::exchange(_composeResult, {}));
}

/// The main part stays for the next round. The player may have changed both parts since the last.
void WeaponBag::showComposeResult(const std::string& text) {
    POPUPS::DisplayZerlbot(Locales::Get("level_up_title"), text, {.button = Locales::Get("btn_ok")});
    // With no main part, or one at its highest level, neither button is offered. Otherwise a
    // second part that is in place leads to Compose, and an empty second slot to ComposeAll.
    _offer.reset();
    if (_main && !_main->checkIsMaxLv())
        _offer = _second ? WeaponOperation::Compose : WeaponOperation::ComposeAll;
    dispatchEvent(changed);
}
