/*
 * Turns a failed check into a popup with a localized title and text, and does nothing while the
 * condition holds.
 */
#include "ui/debug/Debug.h"

#include "core/text/Locales.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

void Debug::assertThat(bool condition, const std::string& message) {
    if (condition || !IS_DEBUG)
        return;
    POPUPS::DisplayZerlbot(Locales::Get("qv_error_title"), Locales::Get("qv_error_para", positional(message)),
                           {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
}

// Takes the result of a lookup: null fails the check, and the name goes into the message.
void Debug::assertAsset(const void* element, const std::string& name) {
    assertThat(element != nullptr, "元件" + name + "丢失,请联系美术解决");
}
