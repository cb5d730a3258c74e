/*
 * Shows a bunker's name, its level captions and its troop slots, and sends out the troop of a slot
 * on request. Opening draws each slot with showSlot and binds its button to dismiss, which acts on
 * the bunker and then redraws that slot alone. Slot contents are read from the bunker each time
 * and not stored here.
 */
#include "base/defences/windows/Wnd_BunkerPopup.h"

#include "base/defences/windows/DefenceParts.h"
#include "battle/units/UnitIcon.h"
#include "buildings/kinds/Bunker.h"
#include "core/text/Locales.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

constexpr int bunkerSlotCount = 18;

// Slots count from 0 in the code but from 1 in the layout: slot 0 is "diaobao1", slot 17 is
// "diaobao18".
std::string bunkerSlotName(int slot) {
    return "diaobao" + std::to_string(slot + 1);
}

} // namespace

void Wnd_BunkerPopup::excuteBeforeOpen() {
    _bunker = arguments<Weak<Building22>>();
    if (!_bunker)
        return closeWindow();

    field("title_tf").setText(_bunker->name());
    field("des_tf").setText(Locales::getBuildingInfo("building22_desc"));
    RemotePicture::show(part<Holder>("picture"), buildingPicture(numberOf(_bunker->_type), 1));
    for (int level = 1; level <= _bunker->_buildingProps.topLevel(); ++level) {
        const std::string number = std::to_string(level);
        field("level" + number + "_tf")
            .setText(number + Locales::getBuildingInfo("level_desc") + "\n" + _bunker->name());
    }
    for (int slot = 0; slot < bunkerSlotCount; ++slot) {
        showSlot(slot);
        onClick(bunkerSlotName(slot) + ".delete_bt", [this, slot] { dismiss(slot); });
    }
}

void Wnd_BunkerPopup::showSlot(int slot) {
    const std::string name = bunkerSlotName(slot);
    const bool isOpen = slot < _bunker->capacity();
    // Exactly one of lock, free and delete_bt shows. With a capacity of 5, slots 0 to 4 are open
    // and the rest locked, and a locked slot is never asked for its troop.
    const auto troop = isOpen ? _bunker->troopIn(slot) : std::nullopt;
    part(name + ".lock").setVisible(!isOpen);
    part(name + ".free").setVisible(isOpen && !troop);
    part(name + ".delete_bt").setVisible(troop.has_value());

    Holder& frame = part<Holder>(name + ".icon");
    frame.setVisible(troop.has_value());
    if (!troop)
        return;
    const auto portrait = std::make_shared<UnitIcon>(frame.size());
    frame.addChild(portrait);
    portrait->Setup(troop->id, UnitIcon::Portrait::Plain);
}

void Wnd_BunkerPopup::dismiss(int slot) {
    if (!_bunker)
        return;
    _bunker->DismissUnit(slot);
    showSlot(slot);
}
