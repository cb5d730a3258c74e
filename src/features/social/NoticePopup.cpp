/*
 * Shows the operator's notice on the top layer. The notice stops being new as soon as it is shown,
 * while the message that it was read goes out only on closing.
 */
#include "features/social/NoticePopup.h"

#include "core/ViewControl.h"
#include "features/social/NoticeData.h"
#include "features/social/chat/ChatExchanges.h"
#include "launcher/PointerListeners.h"
#include "platform/layout/Layouts.h"
#include "ui/Layers.h"
#include "ui/Outside.h"
#include "ui/PopupQueue.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

void POPUPS::NoticeWindow() {
    NoticeData& notice = NoticeData::getInstance();
    const SpritePtr box = Layouts::make("gonggaoWindow");
    TextFieldScroll::InitPage(box->get<TextField>("info")).setHtmlText(notice.content);
    box->addEventListener(TextField::link, [](TextField::TextEvent& link) { outside::openPage(link.value); });
    // The copy holds the notice as it was shown, even if the shared one is replaced before the box
    // is closed.
    PlatformManager::addMouseClickListener(box->get("close_btn"), box.get(), [read = notice] {
        CommunicateWatcher::sendReadNotice(read);
        Next();
    });
    Push(box, {.layer = GLOBAL::_layerTop.get()});

    notice.isNew = false;
    // Told after the flag is cleared, so that listeners find the notice already read.
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}
