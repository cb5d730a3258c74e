/*
 * Shows the collection as pages of cards. A general whose `isOpen` is set gets a face, a name and
 * a tip on a click; the others stay on the "unknown" frame and do not react.
 */
#include "features/generals/windows/Wnd_GeneralList.h"

#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralStaff.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

void Wnd_GeneralList::excuteBeforeOpen() {
    // Kept in a member because the lambdas below look up their general by index whenever they run,
    // long after this method has returned.
    _generals = AdmiralSystem::getCollectList();
    const auto fill = [this](MovieClip& card, int index) {
        card.gotoAndStop(_generals[index].isOpen ? "collected" : "unknown");
        if (_generals[index].isOpen)
            generals::showHead(card, _generals[index]);
    };
    const auto connect = [this](MovieClip& card, int index) {
        if (_generals[index].isOpen)
            addTargetEvent(card, MouseEvent::click,
                           [this, &card, index] { AdmiralResLogic::showAdmiralInfoTip(card, _generals[index]); });
    };
    generals::makePages(material())
        .setCards({.symbol = "General_ListItem",
                   .count = int(_generals.size()),
                   .gap = {8, 8},
                   .fill = fill,
                   .connect = connect});
    offerWayBackToHub();
}
