/*
 * Greys objects out and blocks their input, or undoes both. Everything ends in addGreyFilter,
 * which ties the grey look to the mouse flag. The plain button calls read that flag as the present
 * state and pass on only a real change.
 */
#include "core/functions/Enabling.h"

#include "core/GlobalConsts.h"
#include "platform/display/Sprite.h"

using namespace platform;

void GlobalFunction::disableBtn(DisplayObject* button) {
    if (button && button->mouseEnabled())
        disableBtnForce(button);
}

void GlobalFunction::enableBtn(DisplayObject* button) {
    if (button && !button->mouseEnabled())
        enableBtnForce(button);
}

void GlobalFunction::disableBtnForce(DisplayObject* button) {
    addGreyFilter(button);
}

void GlobalFunction::enableBtnForce(DisplayObject* button) {
    addGreyFilter(button, /*isEnabled=*/true);
}

void GlobalFunction::disableClip(Sprite* clip) {
    disableBtnForce(clip);
    // The call above accepts null, but this one goes through the pointer and needs its own check.
    if (clip)
        clip->setMouseChildren(false);
}

void GlobalFunction::enableClip(Sprite* clip) {
    enableBtnForce(clip);
    if (clip)
        clip->setMouseChildren(true);
}

void GlobalFunction::addGreyFilter(DisplayObject* object, bool isEnabled) {
    if (!object)
        return;
    object->setMouseEnabled(isEnabled);
    if (isEnabled)
        object->setFilters({});
    else
        object->setFilters({GlobalConsts::FILTER_COLOR_GREY});
}
