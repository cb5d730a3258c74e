/*
 * Lets the player buy points for the ability of the chosen tab, and shows price and remaining soul
 * for each count. The tabs' callback, updatePanelInfo(), starts the count afresh; after that the
 * plus and minus buttons go through choosePoints(), which alone changes _addCount.
 */
#include "features/generals/windows/roster/Wnd_GeneralAddProperty.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"

void Wnd_GeneralAddProperty::excuteBeforeOpen() {
    generals::showHead(material(), general());
    onClick("addBtn", [this] { choosePoints(_addCount + 1); });
    onClick("delBtn", [this] { choosePoints(_addCount - 1); });
    onClick("OKBtn", &Wnd_GeneralAddProperty::confirm);
    // Tabs count from 1: an ability of value 0 opens tab 1, and ability() takes the 1 off again.
    _tabs.choose(given<Arguments>().ability + 1);
}

void Wnd_GeneralAddProperty::updatePanelInfo() {
    field("choose_desc_tf").setHtmlText(AdmiralResLogic::getAbilityTip(ability(), ", "));
    field("content_tf").setText(Locales::Get("general_curAbility" + std::to_string(ability())));
    GlobalFunction::setTextByKey(&field("tip_tf"), "general_addPropertycur", pointsAlready());
    // First 0, to drop the count of the former tab, then 1 as the proposal. If the limit or the
    // soul forbids 1, the count stays at 0 and the note replaces the button.
    choosePoints(0);
    choosePoints(1);

    part("not_tf").setVisible(_addCount == 0);
    part("OKBtn").setVisible(_addCount > 0);
}

void Wnd_GeneralAddProperty::choosePoints(int count) {
    // A refused count changes nothing: with a maxGet of 5, plus leaves 5 as it is.
    if (count < 0 || count > general().dataBase->maxGet || !AdmiralSystem::checkSoulCost(pointsAlready(), count))
        return;
    _addCount = count;
    showResult();
}

void Wnd_GeneralAddProperty::showResult() {
    const std::string more = _addCount > 0 ? "+" + std::to_string(_addCount) : "";
    field("num_tf").setText(GLOBAL::FormatNumber(AdmiralSystem::getFinalAbility(general(), ability())) + more);
    GlobalFunction::setHtmlTextByKey(&field("result_tf"), "general_addPropertyRes", price(),
                                     BASE::_admiralSoul - price());
}

void Wnd_GeneralAddProperty::confirm() {
    // Needed because minus can bring the count back to 0 after updatePanelInfo() has shown this
    // button.
    if (_addCount == 0)
        return;
    AdmiralSystem::addAdmiralAbility(general(), ability(), _addCount, price());
    closeWindow();
}

int Wnd_GeneralAddProperty::pointsAlready() const {
    return AdmiralSystem::getAddAbility(general(), ability());
}

int Wnd_GeneralAddProperty::price() const {
    return admiralTables().getSoulCostByAdd(pointsAlready(), _addCount).value_or(0);
}
