/*
 * Passes the server's messages about books on to the book `WeaponBag` and keeps, for each player,
 * what the equipped books add to the generals. A line-up is stored first and summed up right
 * after, so getAbilityAdd only has to read the stored result.
 */
#include "features/weapons/BookSystem.h"

#include "core/util/ByPlayer.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponRecords.h"
#include "features/weapons/windows/WeaponCenterPanel.h"

namespace {

ByPlayer<GeneralAdds> abilityAdd;

} // namespace

void BookSystem::processEmblemInUse(const wire::WeaponBookInuse& lineUp, const std::string& playerId) {
    // The first list stays empty and the books come second, just as the open slots below are given
    // as 0 and then the count.
    WeaponBag::of(WeaponKind::Book).setLineUp(playerId, {{{}, copiesOf(lineUp.book())}});
    calcuBookInUse(playerId);
}

void BookSystem::openBook() {
    CommunicateWatcher::requestWPCBookOpen();
}

// The panel is changed last, when line-up and slots are already up to date; with no `popups`, only
// the data is stored.
void BookSystem::processBookOpen(const wire::RseWPCBookOpen& answer) {
    processEmblemInUse(answer.bookinuse(), BASE::_loginID);
    WeaponBag::of(WeaponKind::Book).setOpenSlots({0, answer.canequipcnt()});
    if (WeaponCenterSystem::popups)
        WeaponCenterSystem::popups->changePanel(WeaponCenterPanel::Books);
}

void BookSystem::processBookBagList(const wire::RseWPCBookLst& bag) {
    WeaponBag::of(WeaponKind::Book).setBag(copiesOf(bag.book()));
}

void BookSystem::processEmblemOpt(const wire::RseWPCBookOpt& answer) {
    WeaponBag::of(WeaponKind::Book).processOpt(resultOf(answer, answer.has_book() ? &answer.book() : nullptr));
}

// Replaces the stored sum as a whole rather than adding to it, so repeated calls do no harm. It
// must run after the line-up has been set, or it sums the former one.
void BookSystem::calcuBookInUse(const std::string& playerId) {
    abilityAdd[playerId] =
        addsOfBooks(WeaponBag::of(WeaponKind::Book).getInUseOptData(playerId, WeaponPositions::POSITION_BOOKS));
}

GeneralAdds BookSystem::getAbilityAdd(const std::string& playerId) {
    return abilityAdd.of(playerId);
}
