/*
 * Draws one weapon cell from a `Look` that describes it completely. Each call sets all parts of
 * the clip again, so nothing remains from the weapon shown before. The entry is kept as a copy for
 * callers that later ask what lies in the cell.
 */
#include "features/weapons/windows/WeaponComponentGrid.h"

#include "core/GlobalConsts.h"
#include "core/util/ComponentShowControl.h"
#include "platform/layout/Controls.h"
#include "ui/controls/ItemIcon.h"

using namespace platform;

WeaponComponentGrid::WeaponComponentGrid(MovieClip& clip) : _clip(&clip) {
    clip.setMouseChildren(false);
    ComponentShowControl::stopMovie(clip);
}

void WeaponComponentGrid::show(const Look& look) {
    _data = look.entry;
    // An entry without its picture also loses its level text, but keeps its quality and still
    // counts as the cell's data.
    const bool isDrawn = _data && look.hasPicture;
    ItemIcon{.picture = isDrawn ? _data->dropItem->picture : "", .quality = _data ? _data->dropItem->shownQuality() : 0}
        .showIn(_clip->get<Sprite>("icon"));
    _clip->get<TextField>("leveltf").setText(isDrawn ? "Lv" + std::to_string(_data->level()) : "");

    _clip->get("BG").setVisible(look.isMarked);
    _clip->get("contenttf").setVisible(look.isMarked && !_data);
    // A weapon in the cell outranks the closed state: the lock and the grey filter appear only on
    // an empty one.
    const bool isLocked = look.isClosed && !_data;
    _clip->get("lock").setVisible(isLocked);
    _clip->setFilters(isLocked ? Filters{GlobalConsts::FILTER_COLOR_GREY} : Filters{});
    _clip->get("flag").setVisible(look.isInCompose);

    MovieClip& effect = _clip->get<MovieClip>("itemeffect");
    effect.setVisible(look.isEquipped && _data);
    // The effect runs only while it can be seen, and is otherwise parked on its first frame.
    if (effect.visible())
        effect.play();
    else
        effect.gotoAndStop(1);
}

void WeaponComponentGrid::hideComposeMark() {
    _clip->get("flag").setVisible(false);
}

Holder& WeaponComponentGrid::holder() const {
    return _clip->get<Holder>("icon.picture");
}

bool WeaponComponentGrid::showsPicture() const {
    return std::ranges::any_of(holder().children(), [](const DisplayObjectPtr& child) {
        return dynamic_cast<Picture*>(child.get()) != nullptr;
    });
}
