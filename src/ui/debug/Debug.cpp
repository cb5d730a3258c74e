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
