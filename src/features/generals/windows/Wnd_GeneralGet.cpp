/*
 * Presents one general with face, quality, score and abilities, and adds what the player received
 * instead, if anything. Everything comes from the arguments the window was opened with, and
 * showChange writes both lines of a compensation.
 */
#include "features/generals/windows/Wnd_GeneralGet.h"

#include "core/global/Formats.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"

void Wnd_GeneralGet::excuteBeforeOpen() {
    const auto& [general, instead] = given<Arguments>();
    generals::showHead(material(), general);
    part<platform::MovieClip>("headbg").gotoAndStop(general.dataBase->quality);
    field("score_tf").setHtmlText(Locales::Get("general_InfoTipScore", positional(AdmiralSystem::calcuScore(general))));
    AdmiralResLogic::processAbilityContent(material(), general, std::nullopt);
    onClick("OKBtn", &Wnd_GeneralGet::closeByPlayer);

    // Soul goes before training experience: if both are set, only the soul is shown. A soul of 25
    // with one item gives a line ending in "+25" and the item on the line below; without an item
    // name that second line is left out.
    if (instead.soul > 0) {
        const std::string item = "<br/>" + Locales::counted(instead.itemName, instead.itemCount);
        showChange("general_soul", instead.soul, instead.itemName.empty() ? "" : item);
    } else if (instead.trainExp > 0) {
        showChange("general_trainExp", instead.trainExp);
    } else {
        field("getGeneral_txt").setHtmlText(Locales::Get("general_txt_29"));
    }
}

void Wnd_GeneralGet::showChange(std::string_view whatKey, int amount, const std::string& more) {
    const std::string what = Locales::Get(whatKey);
    field("change_txt").setHtmlText(Locales::Get("general_get_change", positional(what)));
    field("item_txt").setHtmlText(what + " +" + GLOBAL::FormatNumber(amount) + more);
}
