#include "battle/units/UnitIcon.h"

#include "battle/army/Academy.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "platform/layout/Artwork.h"
#include "platform/layout/Layouts.h"
#include "ui/ImageCache.h"

using namespace platform;

namespace {

std::string portraitPathOf(const Obj_unitData& unit, const char* suffix) {
    return "units/portrait/" + GLOBAL::getScreenString() + std::string(unit.fileName) + suffix + ".jpg";
}

} // namespace

std::string UnitIcon::pictureOf(int unitType) {
    const Obj_unitData* unit = Units::dataOf(unitType);
    return unit ? portraitPathOf(*unit, "") : "";
}

UnitIcon::UnitIcon(Size size) : _size(size) {
    setMouseChildren(false); // or a tap would be lost when the picture takes the spinner's place under the finger
}

void UnitIcon::Setup(int unitType, Portrait portrait) {
    const Obj_unitData* unit = Units::dataOf(unitType);
    if (!unit)
        return clear();
    const bool isLocked = portrait == Portrait::LockedUntilResearched && isHome() && Academy::levelOf(unitType) == 0;
    const std::string path = portraitPathOf(*unit, isLocked ? "_locked" : "");
    if (path == _path)
        return;
    clear();
    _path = path;
    setVisible(true);

    Sprite& waiting = addChild(Layouts::make("waitMc"));
    waiting.setPosition(bounds().center() - waiting.bounds().center());
    // The spinner owns the request: once another unit has taken its place, the picture is dropped.
    const auto show = [this](const ImagePtr& image) {
        removeChildren();
        add<Picture>(image, _size, Fit::Stretch);
    };
    ImageCache::GetImageWithCallBack(path, &waiting, show, ImageCache::ofWindows);
}

void UnitIcon::clear() {
    removeChildren();
    _path.clear();
}
