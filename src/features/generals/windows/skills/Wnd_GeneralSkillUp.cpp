/*
 * Shows a skill at its present and next level and lets the player try to raise it, paying with
 * soul or with a book. Opening copies the skill; after that `update()` redraws everything from
 * that copy, the chosen tab and the chosen book. An attempt only passes the order on. The new
 * level arrives through `updateAfterSkillChanged()`, which renews the copy and redraws, so the
 * window can serve one attempt after another.
 */
#include "features/generals/windows/skills/Wnd_GeneralSkillUp.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Switches.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/rules/AdmiralRules.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillBookSelect.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

#include <cmath>

using namespace platform;

void Wnd_GeneralSkillUp::excuteBeforeOpen() {
    _skill = given<SkillOfGeneral>().skill;
    for (const int step : {0, 1}) {
        DisplayObject& icon = part(generals::numbered("skillLite", step));
        addTargetEvent(icon, MouseEvent::mouseUp, [this, &icon, step] {
            // The level is read when the tip is asked for, not when the handler is added, so the
            // tip stays right after a raise. Step 0 is the present level, step 1 the next.
            showTipAt(icon, AdmiralSkillSystem::getSkillInfoTip(*_skill.dataBase, _skill.level + step));
        });
    }
    onClick("bookPanel.bookLite", &Wnd_GeneralSkillUp::openSelectWindow);
    onClick("OKBtn", &Wnd_GeneralSkillUp::attempt);
    // Comes before the first `update()`, which reads the tab to decide which panel to show.
    _tabs.choose(WithSoul);
    updateAfterSkillChanged();
}

void Wnd_GeneralSkillUp::updateAfterSkillChanged() {
    const auto skills = given<SkillOfGeneral>().general.skillData();
    // Looked up by id in the general's current skills, because `_skill` is a copy and still holds
    // the old level.
    const auto skill = std::ranges::find(skills, _skill.id, &AdmiralSkillOptData::id);
    if (skill == skills.end())
        return closeWindow();
    _skill = *skill;
    update();
}

// ---- What it shows ----

void Wnd_GeneralSkillUp::update() {
    const SkillInfoData& row = *_skill.dataBase;
    field("name_txt").setHtmlText(AdmiralSkillSystem::getColouredName(row));
    GlobalFunction::setTextByKey(&field("tip_tf"), "general_skillUpLimit", row.maxLevel);
    for (const int step : {0, 1}) {
        // At level 3 the first icon and text show level 3, the second pair level 4.
        AdmiralResLogic::processSkillIcon(part<Sprite>(generals::numbered("skillLite", step)), &row,
                                          _skill.level + step);
        field(generals::numbered("effect", step)).setText(AdmiralSkillSystem::getDesc(row, _skill.level + step));
    }
    // At the highest level there is no next one, so the second pair, though filled above, is
    // hidden.
    for (const char* ofNextLevel : {"skillLite1", "effect1"})
        part(ofNextLevel).setVisible(!isMaxLv());
    part("maxLevelTxt").setVisible(isMaxLv());

    const bool withSoul = _tabs.chosen() == WithSoul;
    // With a book, choosing one is enough to enable the button. Whether a copy is still in the bag
    // is tested in `attempt()`.
    part<Button>("OKBtn").setEnabled(!isMaxLv() && (withSoul || _book));
    part("soulPanel").setVisible(withSoul && !isMaxLv());
    part("bookPanel").setVisible(!withSoul && !isMaxLv());
    // Cleared first, because without a book `updateBookPanel()` writes no rate and the one from
    // the soul tab would remain.
    field("successRate").setText("");
    if (!isMaxLv())
        withSoul ? updateSoulPanel() : updateBookPanel();
}

void Wnd_GeneralSkillUp::updateSoulPanel() {
    // The switch decides whether a raise with soul can fail; without the gamble the rate is shown
    // as a plain 100.
    const Gamble gamble = GLOBAL::_drelkWenhuashu ? Gamble::No : Gamble::Yes;
    const auto [cost, chance] = attemptWithSoul(*_skill.dataBase, _skill.level, gamble);
    const std::int64_t soul = BASE::_admiralSoul;
    // The second number changes its meaning: what is left after paying, or what the player has. At
    // a cost of 300, a stock of 1000 gives 300 and 700, a stock of 200 gives 300 and 200. A stock
    // equal to the cost is enough.
    field("soulPanel.txt_1")
        .setHtmlText(soul >= cost ? Locales::Get("general_skillUpSoulNeed", positional(cost, soul - cost))
                                  : Locales::Get("general_skillUpSoulNotEnough", positional(cost, soul)));
    if (gamble == Gamble::Yes)
        showChance(chance);
    else
        GlobalFunction::setTextByKey(&field("successRate"), "general_skillUpRate", 100);
}

void Wnd_GeneralSkillUp::updateBookPanel() {
    // A record is found only for a chosen book, so `_book` holds a value wherever `hasBook` is
    // true.
    const bool hasBook = bookRecord() != nullptr;
    RemotePicture::show(part<Holder>("bookPanel.bookLite.image"),
                        hasBook ? GlobalFunction::getCardPathByID(_book->id) : "");
    if (hasBook)
        showChance(chanceWithBook(*_book, *_skill.dataBase, _skill.level));
}

/// In percent, with two decimals.
void Wnd_GeneralSkillUp::showChance(double chance) {
    // The chance comes in hundredths of a percent and is rounded before it is split: 7250 gives 72
    // and 50, shown as 72.50.
    const auto hundredths = std::lround(chance);
    const std::string percent = std::to_string(hundredths / 100) + "." + GLOBAL::DoubleDigit(hundredths % 100);
    GlobalFunction::setTextByKey(&field("successRate"), "general_skillUpRate", percent);
}

// ---- What the player does ----

void Wnd_GeneralSkillUp::openSelectWindow() {
    Wnd_GeneralSkillBookSelect::offer(admiralTables().books(),
                                      [window = Weak(this)](const SkillBookInfoData& book, const BagItemData&) {
                                          // The picker may answer after this window has gone; the
                                          // weak reference then drops the choice.
                                          if (!window)
                                              return;
                                          // Only the book is kept. Its bag record is looked up
                                          // anew each time, since an attempt can change the count.
                                          window->_book = book;
                                          window->update();
                                      });
}

void Wnd_GeneralSkillUp::attempt() {
    const AdmiralOptData& general = given<SkillOfGeneral>().general;
    // The tab decides, so a book chosen earlier is not spent while the soul tab is open. The book
    // way hands over the id of the bag record, not that of the book.
    if (_tabs.chosen() == WithSoul)
        AdmiralSystem::raiseSkill(general, _skill);
    else if (const BagItemData* record = bookRecord())
        AdmiralSystem::raiseSkill(general, _skill, record->id);
    else
        generals::tip("general_skillUpErr_4");
}

const BagItemData* Wnd_GeneralSkillUp::bookRecord() const {
    const BagItemData* record = _book ? BagInfo::getInstance().getBagItemByItemId(_book->id) : nullptr;
    // A record can remain with a count of 0; it is treated like a missing one.
    return record && record->count > 0 ? record : nullptr;
}
