#include "core/functions/Enabling.h"

#include "core/GlobalConsts.h"
#include "platform/display/Sprite.h"

using namespace platform;

void GlobalFunction::disableClip(Sprite& clip) {
    addGreyFilter(clip);
    clip.setMouseChildren(false);
}

void GlobalFunction::addGreyFilter(DisplayObject& object, bool isEnabled) {
    object.setMouseEnabled(isEnabled);
    if (isEnabled)
        object.setFilters({});
    else
        object.setFilters({GlobalConsts::FILTER_COLOR_GREY});
}
