#include "ui/controls/FormParts.h"

#include "platform/display/InputEvents.h"

using namespace platform;

void onTap(DisplayObject& button, Action action) {
    button.addEventListener(MouseEvent::click, &button, std::move(action));
}

void onSubmit(Sprite& form, std::string_view button, const Action& submit) {
    onTap(form.get(button), submit);
    form.addEventListener(KeyboardEvent::keyUp, &form, [submit](KeyboardEvent& release) {
        if (release.key == Key::Enter)
            submit();
    });
}
