/*
 * Shows the general and the soul he would bring, then banishes him on OK or just closes on cancel.
 */
#include "features/generals/windows/roster/Wnd_GeneralBanish.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"
#include "platform/layout/Controls.h"

void Wnd_GeneralBanish::excuteBeforeOpen() {
    const auto& general = given<AdmiralOptData>();
    AdmiralResLogic::showPortrait(part<platform::Holder>("imgContainer"), &general);
    GlobalFunction::setHtmlTextByKey(&field("txt_1"), "general_txt_25", AdmiralResLogic::getNameDesc(general));
    GlobalFunction::setHtmlTextByKey(&field("txt_2"), "general_txt_26", AdmiralSystem::calcuSoulDel(general));

    onClick("cancelBtn", &Wnd_GeneralBanish::closeByPlayer);
    // The handler holds its own copy of the general, so it doesn't depend on the opening argument,
    // and the request goes out before the window closes.
    onClick("OKBtn", [this, general] {
        AdmiralSystem::admiralDel(general);
        closeWindow();
    });
}
