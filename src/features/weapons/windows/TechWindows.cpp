/*
 * Shows techs as pages of cards and, for a clicked card, a second window with the effect and the
 * price of the next level. Both windows compute a tech's standing afresh from its row whenever
 * they draw, so no level is stored here. The row pointer travels from the card to the second
 * window as its opening argument. Upgrade buttons only send a request; both windows redraw on the
 * `upgraded` event of `TechSystem`.
 */
#include "features/weapons/windows/TechWindows.h"

#include "battle/units/UnitIcon.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "features/weapons/TechResLogic.h"
#include "features/weapons/TechSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/Price.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

std::string pictureOfTech(const TechRow& tech) {
    // Techs of the Production group borrow the picture that `UnitIcon` has for their `addType`;
    // the other groups name their own.
    return tech.group == TechRow::Production ? UnitIcon::pictureOf(tech.addType) : tech.imgurl;
}

/// What a card and the upgrade window both show.
void showTechHead(MovieClip& artwork, const TechRow& tech) {
    const TechResLogic standing(tech);
    RemotePicture::show(artwork.get<Holder>("imgContainer"), pictureOfTech(tech));
    artwork.get<TextField>("name_tf").setText(standing.name());
    GlobalFunction::setTextByKey(&artwork.get<TextField>("progress_tf"), "tech_progress", standing.level(),
                                 tech.maxLevel);
    // Level 3 of 12 fills a quarter of the bar. The cast keeps this from being an integer
    // division, which would give 0 until the top level; a level above the maximum is held at a
    // full bar, and a maximum of 0 gives an empty one instead of a division by zero.
    artwork.get<Bar>("progressBar")
        .setValue(tech.maxLevel > 0 ? std::min(1.0, double(standing.level()) / tech.maxLevel) : 0);
}

void showTechItem(MovieClip& card, const TechRow& tech) {
    showTechHead(card, tech);
    const TechResLogic standing(tech);
    const bool isLocked = standing.level() == 0;
    // At level 0 there is no effect to describe yet, so the card tells what is needed to get the
    // tech.
    card.get<TextField>("desc_tf").setText(isLocked ? trim(standing.getUpgradeCondition())
                                                    : standing.getAddDesc(standing.level()));
    // The first match wins: a tech at level 0 shows as locked even when its upgrade is possible,
    // and one at the top is never asked whether it can go higher.
    const char* state = isLocked                       ? "unlockMC"
                        : standing.isAtMaxLevel()      ? "topLvMC"
                        : standing.checkIfCanUpgrade() ? "upgradeMC"
                                                       : "notUpgradeMC";
    card.get<MovieClip>("state").gotoAndStop(state);
}

/// A heading, and under it what the level does.
std::string levelParagraph(std::string_view headingKey, const TechResLogic& standing, int level) {
    return Locales::Get(headingKey) + "\n" + standing.getTotalDesc(level);
}

} // namespace

// ---- All techs ----

Wnd_Tech::Wnd_Tech() : Wnd_Base({.windowClassName = "techWindow", .isNeedBlock = true}) {}

void Wnd_Tech::excuteBeforeOpen() {
    _cards.showPageIn(field("pageNum_txt"));
    _cards.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));
    addTargetEvent(TechSystem::getInstance(), TechSystem::upgraded, &Wnd_Tech::updateAfterUpgrade);
    updateResources();
    // Choosing the tab comes last, because its callback fills the strip that the lines above have
    // set up.
    _labels.choose(TechRow::Production);
}

void Wnd_Tech::showLabel(int group) {
    const std::vector<const TechRow*> techs = TechSystem::getInstance().getTechDatasByGroup(group);
    // Both lambdas hold their own copy of the row pointers, since the local vector ends with this
    // method while the strip goes on using them.
    const auto connect = [this, techs](MovieClip& card, int index) {
        // With its children deaf to the mouse, the card itself is the target of a click anywhere
        // on it.
        card.setMouseChildren(false);
        addTargetEvent(card, MouseEvent::click, [tech = techs[index]] {
            // The argument has to be exactly a `const TechRow*`, the type that the upgrade window
            // reads back.
            WindowManager::getInstance().openWindow(WindowManager::TECH_UP_WINDOW, tech);
        });
    };
    _cards.setCards({.symbol = "techWindowItem",
                     .count = int(techs.size()),
                     .fill = [techs](MovieClip& card, int index) { showTechItem(card, *techs[index]); },
                     .connect = connect});
    _cards.showPage(1);
}

void Wnd_Tech::updateResources() {
    field("metal").setText(GLOBAL::FormatNumber(double(BASE::_resources.r1)));
    field("oil").setText(GLOBAL::FormatNumber(double(BASE::_resources.r2)));
    field("credits").setText(GLOBAL::FormatNumber(double(BASE::_credits)));
}

void Wnd_Tech::updateAfterUpgrade() {
    updateResources();
    // Refreshing redraws the cards in place; `showLabel` would go back to page 1.
    _cards.refresh();
}

// ---- One tech ----

Wnd_TechUpgrade::Wnd_TechUpgrade() : Wnd_Base({.windowClassName = "techUpgradeWindow", .isNeedBlock = true}) {}

void Wnd_TechUpgrade::excuteBeforeOpen() {
    // The row must be set before anything else here, as the drawing and both button handlers
    // dereference it.
    _tech = arguments<const TechRow*>();
    onClick("upgradeMC.upgradeBtn", [this] { CommunicateWatcher::sendTechOpt(_tech->ID); });
    // `_credit` is read at the click and not when the handler is made, so the request carries the
    // price that shows at that moment, also after an upgrade has changed it.
    onClick("upgradeMC.cashUpBtn", [this] { CommunicateWatcher::sendTechOpt(_tech->ID, _credit); });
    addTargetEvent(TechSystem::getInstance(), TechSystem::upgraded, &Wnd_TechUpgrade::showTechInfo);
    showTechInfo();
}

void Wnd_TechUpgrade::showTechInfo() {
    showTechHead(material(), *_tech);
    const TechResLogic standing(*_tech);
    const int level = standing.level();
    const bool isAtTop = standing.isAtMaxLevel();
    // A tech at the top shows its present level alone, a locked one shows what level 1 will bring,
    // and others show both: at level 4, the text for 4 and then for 5.
    field("desc_tf").setHtmlText(isAtTop      ? levelParagraph("tech_txt_5", standing, level)
                                 : level == 0 ? levelParagraph("tech_txt_2", standing, 1)
                                              : levelParagraph("tech_txt_3", standing, level) + "\n" +
                                                    levelParagraph("tech_txt_4", standing, level + 1));

    // Exactly one of the three parts is visible: the first if the tech is at the top, otherwise
    // one of the other two by whether the upgrade is possible now.
    part("topLvMC").setVisible(isAtTop);
    part("upgradeMC").setVisible(!isAtTop && standing.checkIfCanUpgrade());
    part("notUpgradeMC").setVisible(!isAtTop && !standing.checkIfCanUpgrade());
    field("notUpgradeMC.txt_1").setText(level == 0 ? Locales::Get("tech_txt_6") : Locales::Get("tech_txt_1"));
    field("notUpgradeMC.txt_2").setText(trim(standing.getUpgradeCondition()));
    // The offer is for the level after the present one, so a locked tech asks for level 1, and
    // this is what gives its buttons the unlock wording.
    showOffer(level + 1);
}

/// A price in red only warns: whether it can be paid, the server says.
void Wnd_TechUpgrade::showOffer(int level) {
    _credit = _tech->creditsFor(level);
    Price::show(field("upgradeMC.r1"), _tech->getCostMedal(level), Price::metal);
    Price::show(field("upgradeMC.r2"), _tech->getCostOil(level), Price::oil);
    field("upgradeMC.cashNum").setText(GLOBAL::FormatNumber(_credit));
    const std::string key = level == 1 ? "tech_unlock" : "tech_upgrade";
    field("upgradeMC.upgrade_tf").setText(Locales::Get(key));
    // The cash button's key is built from the other one: level 1 gives `tech_unlockWithCash`, a
    // higher level `tech_upgradeWithCash`.
    field("upgradeMC.cashUpgrade_tf").setText(Locales::Get(key + "WithCash"));
}
