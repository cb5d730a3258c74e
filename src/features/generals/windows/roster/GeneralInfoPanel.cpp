/*
 * Shows one general in full and turns taps on his abilities, skills and buttons into tips, windows
 * or requests. showGeneral() copies him into _general, and the handlers from registerEvent() read
 * that member at the time of the tap, so they need no renewal when another general is shown.
 * Whether he is in the line-up decides both the captions and the actions of btn_1 and btn_2.
 */
#include "features/generals/windows/roster/GeneralInfoPanel.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillBookSelect.h"
#include "ui/controls/TipAt.h"

using namespace platform;
using generals::numbered;

void GeneralInfoPanel::showGeneral(const AdmiralOptData& general) {
    _general = general;
    generals::showHead(material(), general);
    generals::showExperience(material(), general);
    GlobalFunction::setHtmlTextByKey(&field("score_tf"), "general_InfoTipScore", AdmiralSystem::calcuScore(general));
    AdmiralResLogic::processTrainPanel(part<Sprite>("trainLevel"), general);
    AdmiralResLogic::processAbilityContent(material(), general);
    AdmiralResLogic::processSkillContent(material(), general);
    // The icons go by position: the first percentage belongs to the icon numbered 0. One without a
    // grade stops at frame D.
    for (int target = 0; const int percent : general.dataBase->antiAbilities()) {
        const std::string grade = AdmiralResLogic::processAntiAbilityTextLevelContent(percent);
        part<MovieClip>(numbered("mcIcon", target++)).gotoAndStop(grade.empty() ? "D" : grade);
    }
    // The captions are fixed here, while the taps ask isInLineUp() again; after a posting changes,
    // the general has to be shown again for the words to match.
    field("btn_1.btntxt_1").setText(Locales::Get(isInLineUp() ? "general_txt_4" : "general_txt_6"));
    field("btn_2.btntxt_2").setText(Locales::Get(isInLineUp() ? "general_txt_5" : "general_txt_7"));
}

void GeneralInfoPanel::registerEvent() {
    for (const BattleAbility ability : AdmiralTypes::abilities) {
        DisplayObject& caption = part(numbered("abilityTip", ability));
        addTargetEvent(caption, MouseEvent::click,
                       [&caption, ability] { AdmiralResLogic::showAbilityInfoTip(caption, ability); });
        onClick(numbered("abilityAddBtn", ability),
                [this, ability] { AdmiralSystem::openAdmiralAddWindow(_general, ability); });
    }
    for (int target = 0; target < AdmiralTypes::targetKinds; ++target)
        offerTip(numbered("mcIcon", target),
                 [this, target] { return AdmiralResLogic::getAntiAbilityText(_general, target); });
    for (int index = 0; index < AdmiralTypes::skillSlots; ++index) {
        DisplayObject& slot = part(numbered("skillLite", index));
        addTargetEvent(slot, MouseEvent::click, [this, &slot, index] { onSkillSlot(slot, index); });
    }
    onClick("trainLevel", [this] { AdmiralResLogic::showAbilityInfoTip(part("trainLevel"), _general); });
    offerTip("imgContainer", [this] { return _general.dataBase->getDesc(); });
    onClick("expAddBtn", [this] { AdmiralSystem::openAdmiralAddEXPWindow(_general); });
    onClick("btn_1", &GeneralInfoPanel::postOrShowCentre);
    onClick("btn_2", &GeneralInfoPanel::takeOffOrBanish);
}

void GeneralInfoPanel::offerTip(std::string_view path, std::function<std::string()> text) {
    onClick(path, [&anchor = part(path), text = std::move(text)] { showTipAt(anchor, text()); });
}

// With one skill, index 0 explains it and index 1 offers the books for the general's shown
// quality. The slot number is not passed on to learnSkill().
void GeneralInfoPanel::onSkillSlot(DisplayObject& slot, int index) {
    if (const auto skills = _general.skillData(); index < std::ssize(skills))
        return AdmiralResLogic::showSkillInfoTip(slot, _general, skills[index]);
    Wnd_GeneralSkillBookSelect::offer(admiralTables().getSkillBookDatasUnderQuality(_general.shownQuality()),
                                      [general = _general](const SkillBookInfoData& book, const BagItemData& record) {
                                          // Uses the copy taken when the books were offered, as
                                          // the panel may show another general by the time of the
                                          // answer. The id sent is the bag record's, not the
                                          // book's.
                                          AdmiralSystem::learnSkill(general, book, record.id);
                                      });
}

// Someone in the line-up leads to the centre window. Otherwise the limit is tested before posting:
// with 3 of 3 places taken only a message appears, with 2 of 3 the request goes out.
void GeneralInfoPanel::postOrShowCentre() {
    if (isInLineUp())
        generals::open(WindowManager::GENERAL_CENTER_WINDOW);
    else if (AdmiralSystem::getPosAdmiralCount() >= AdmiralSystem::getAllowedPosCount())
        generals::tell("general_err_11");
    else
        AdmiralSystem::admiralPosition(_general, AdmiralOpt::Post);
}

// Outside the line-up the tap opens the banishing window. Inside it, the general is taken off only
// if isPosted() holds as well; if not, nothing happens.
void GeneralInfoPanel::takeOffOrBanish() {
    if (!isInLineUp())
        AdmiralSystem::openAdmiralDelWindow(_general);
    else if (_general.isPosted())
        AdmiralSystem::admiralPosition(_general, AdmiralOpt::TakeOff);
}

bool GeneralInfoPanel::isInLineUp() const {
    return AdmiralSystem::checkHasPostion(_general.id());
}
