/*
 * Runs the action on a click, with the button itself owning the listener.
 */
#include "ui/controls/OnTap.h"

#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"

using namespace platform;

void onTap(DisplayObject& button, Action action) {
    button.addEventListener(MouseEvent::click, &button, std::move(action));
}
