/*
 * Runs the same action for a tap on the button and for an Enter key released within the form.
 */
#include "ui/controls/FormParts.h"

#include "platform/display/InputEvents.h"
#include "ui/controls/OnTap.h"

using namespace platform;

void onSubmit(Sprite& form, std::string_view button, const Action& submit) {
    onTap(form.get(button), submit);
    form.addEventListener(KeyboardEvent::keyUp, &form, [submit](KeyboardEvent& release) {
        if (release.key == Key::Enter)
            submit();
    });
}
