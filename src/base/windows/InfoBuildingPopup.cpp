/*
 * Presents the next level of a building and starts the upgrade, paid with resources or credits.
 * The constructor fills the layout once, from the building and from an offer fixed at its present
 * level, and nothing refreshes it later. Both payment buttons lead to upgrade, which makes sure
 * that the offer still fits the building and then asks the offer's own checks. Resources start the
 * work and close the pop-up at once, while credits leave the closing to a callback.
 */
#include "base/windows/InfoBuildingPopup.h"

#include "base/BuildingInfo.h"
#include "base/BuildingOptions.h"
#include "base/defences/rules/LightPower.h"
#include "base/yard/Placing.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/tutorial/ArrowTarget.h"
#include "net/Afterwards.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

// Count and level are named only where they differ from 1. For a Wall: one at level 1 gives the
// bare name, one at level 3 the uppercase label and "3 Wall", two at level 1 "2 Wall's", and two
// at level 3 "2", the lowercase label and "3 Wall".
std::string wordsForRequirement(const BuildingRequirement& needed) {
    const std::string name = Buildings::nameOf(needed.type);
    const std::string levelAndName = ' ' + std::to_string(needed.level) + ' ' + name;
    if (needed.count == 1)
        return needed.level == 1 ? name : Locales::Get("level_uppercase_label") + levelAndName;
    return std::to_string(needed.count) + ' ' +
           (needed.level == 1 ? name + "'s" : Locales::Get("level_lowercase_label") + levelAndName);
}

std::string linesOnRequirements(const BuildingOffer& offer) {
    std::vector<std::string> lines;
    for (const BuildingRequirement& needed : offer.unmetRequirements())
        lines.push_back("<font color=\"#ff0000\">- " + wordsForRequirement(needed) + "</font>");
    // With nothing unmet the result is empty, which lets describeUpgrade drop the paragraph along
    // with its heading.
    return lines.empty() ? "" : Locales::Get("requires_txt", positional(join(lines, "<br>")));
}

std::string linesOnLightPower(int level) {
    const auto& levels = AssetManager::table<LightPowerData>();
    // The text compares two levels, so both rows must exist. If either lookup finds none, there is
    // no paragraph at all.
    const auto *now = levels.find(&LightPowerData::lv, level), *next = levels.find(&LightPowerData::lv, level + 1);
    if (!now || !next)
        return {};
    return Locales::Get("bdg_Lighttower_addPowerDis", positional(GLOBAL::chargePowerDistance)) + "<br/>" +
           Locales::Get("bdg_Lighttower_comsumePower", positional(now->cost, next->cost)) + "<br/>" +
           Locales::Get("bdg_Lighttower_MaxPower", positional(now->uplimit, next->uplimit));
}

std::string lineOnPower(const BuildingBase& building) {
    using enum BuildingRules::PowerQuery;
    // The next level decides whether there is a line: if it uses no power, the present use is not
    // mentioned either.
    const int after = building.PowerUsage(AtNextLevel);
    if (after == 0)
        return {};
    return Locales::Get("bdg_power_usage",
                        positional(building.PowerUsage(AtFull), building.PowerUsage(WhileUpgrading), after));
}

std::string describeUpgrade(const BuildingBase& building, const BuildingOffer& offer) {
    const bool isPrismTower = building._type == BuildingType::PrismTower;
    std::vector<std::string> paragraphs{building.Description(), linesOnRequirements(offer),
                                        isPrismTower ? linesOnLightPower(offer.level) : lineOnPower(building)};
    // Empty paragraphs must go before the joining, or each would leave a blank line behind.
    std::erase(paragraphs, "");
    return join(paragraphs, "<br/>");
}

} // namespace

// The offer copies the level at this moment. That copy is what lets upgrade notice later that the
// building has moved on from what is displayed.
InfoBuildingPopup::InfoBuildingPopup(BuildingBase& building)
    : _mc(addChild(Layouts::make("upgradeDetails"))), _building(&building), _offer{building._type, building._lvl} {
    _mc.get<TextField>("title").setText(building.name());
    _mc.get<TextField>("about").setText(Buildings::descriptionOf(building._type));
    // The offer's level is the one the step starts from, so the picture of the result needs one
    // more.
    showBuildingPicture(_mc.get<Holder>("mcImage"), _offer.type, _offer.level + 1);
    showDescription(describeUpgrade(building, _offer));
    _offer.showCosts(_mc.get<Sprite>("mcCost"));

    DisplayObject& action = _mc.get("mcCost.bAction");
    action.addEventListener(MouseEvent::click, this, [this] { upgrade(BuildingOffer::Payment::Resources); });
    // During the tutorial the instant button and the close button get no listener here, which
    // leaves the purchase with resources as the way on. The arrow is pointed at that button.
    if (TUTORIAL::_completed) {
        _mc.get("mcCost.mcInstant.btn").addEventListener(MouseEvent::click, this, [this] {
            upgrade(BuildingOffer::Payment::Credits);
        });
        _mc.get("close_btn").addEventListener(MouseEvent::click, Hide);
    } else {
        GLOBAL::tutorialArrowTarget = &action;
    }
    SOUNDS::Play("ui_open");
}

Size InfoBuildingPopup::size() const {
    return {_mc.get("bg").width(), _mc.get("bg").height()};
}

/// The pop-up grows with a text that is too long for it.
void InfoBuildingPopup::showDescription(const std::string& markup) {
    auto& field = _mc.get<TextField>("tDescription");
    field.setHtmlText(markup);
    // The height can be measured only once the text is set. Text 130 high in a field of 100.5
    // gives an excess of 29.5, rounded up to 30. The field, page and background then grow by 30
    // and the cost block moves down by 30, and size() follows because it reads the background.
    const double excess = std::ceil(field.textHeight() - field.height());
    if (excess <= 0)
        return;
    for (const char* part : {"tDescription", "page", "bg"})
        _mc.get(part).setHeight(_mc.get(part).height() + excess);
    _mc.get("mcCost").setY(_mc.get("mcCost").y() + excess);
}

void InfoBuildingPopup::upgrade(BuildingOffer::Payment payment) {
    // At another level the building would be charged another price than the one that shows.
    if (!_building || _building->_lvl != _offer.level)
        return Hide();
    // A refusal leaves the pop-up open. No follow-up is passed for a top-up, so this class does
    // nothing of its own once resources have been bought.
    if (!_offer.mayGoAhead(BASE::CanUpgrade(*_building), payment))
        return;
    // The instant upgrade must not fall through to the Hide below: the pop-up stays until the
    // accepted callback closes it.
    if (payment == BuildingOffer::Payment::Credits)
        return _building->InstantUpgrade(
            {.owner = this, .wait = &PLEASEWAIT::spinner, .accepted = [this] { afterInstantUpgrade(); }});
    _building->Upgrade();
    Hide();
}

void InfoBuildingPopup::afterInstantUpgrade() {
    Hide();
    // Time has passed since the click, so the weak reference is tested again before the building
    // is shown.
    if (_building)
        BuildingInfo::Show(*_building);
}

// Being static, this can serve directly as a click listener. It closes by way of BuildingOptions,
// which also opened the pop-up.
void InfoBuildingPopup::Hide() {
    BuildingOptions::Hide();
    SOUNDS::Play("ui_close");
}
