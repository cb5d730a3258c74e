/*
 * Builds the two cards that show a general or a skill in full. Each card names itself, fills
 * itself from the layout of that name and then writes into the parts that this has created. The
 * general's card is only for looking at. The skill's card also has two buttons, which either
 * refuse with a tip or open the window for raising or deleting the skill, and hand it the general
 * and the skill together.
 */
#include "features/generals/windows/GeneralTips.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/windows/GeneralParts.h"
#include "features/generals/windows/skills/SkillOfGeneral.h"

using namespace platform;

GeneralToolTip::GeneralToolTip(const AdmiralOptData& general, const AdmiralResLogic::BooksOf& books) {
    // The name has to come before the fill, which uses it to find the layout, and the parts can be
    // reached only after that.
    setName("General_infoTip");
    Layouts::fill(*this, name());
    // Neither the card nor its parts take the mouse, so the card cannot catch a tap meant for
    // something beneath it.
    setMouseEnabled(false);
    setMouseChildren(false);

    generals::showHead(*this, general);
    GlobalFunction::setTextByKey(&get<TextField>("lv_tf"), "general_InfoTipLv", general.level());
    GlobalFunction::setHtmlTextByKey(&get<TextField>("score_tf"), "general_InfoTipScore",
                                     AdmiralSystem::calcuScore(general));
    AdmiralResLogic::processAbilityContent(*this, general, books);
    AdmiralResLogic::processAntiAbilityTextContent(*this, general);
    AdmiralResLogic::processSkillContent(*this, general);
    AdmiralResLogic::processTrainPanel(get<Sprite>("trainLevel"), general);
}

// Copies the general and the skill, because the buttons need them after the constructor's
// arguments may be gone. The skill must have its `dataBase` set, as the row is read without a
// check.
GeneralSkillInfoTip::GeneralSkillInfoTip(const AdmiralOptData& general, const AdmiralSkillOptData& skill)
    : _general(general), _skill(skill) {
    setName("General_skillInfoTip");
    Layouts::fill(*this, name());

    const SkillInfoData& row = *skill.dataBase;
    AdmiralResLogic::processSkillIcon(get<Sprite>("skillLite"), &row, skill.level);
    get<TextField>("name_tf").setHtmlText(AdmiralSkillSystem::getColouredName(row));
    GlobalFunction::setHtmlTextByKey(&get<TextField>("quality_tf"), "general_quality",
                                     AdmiralResLogic::colourOf(row.quality),
                                     Locales::Get("general_qualityTxt_" + std::to_string(row.quality)));
    GlobalFunction::setTextByKey(&get<TextField>("level_tf"), "general_InfoTipLv", skill.level);
    get<TextField>("effect_content").setText(AdmiralSkillSystem::getDesc(row, skill.level));
    // The highest level has no next effect, so a red note takes its place. Below that the text is
    // the effect one level up: a skill at level 3 shows that of level 4.
    get<TextField>("next_effect_content")
        .setHtmlText(row.checkIsMaxLv(skill.level)
                         ? AdmiralResLogic::inColour("#FF0000", Locales::Get("weaponComTipMaxLv"))
                         : AdmiralResLogic::inColour("#F7B413", AdmiralSkillSystem::getDesc(row, skill.level + 1)));

    get("UpBtn").addEventListener(MouseEvent::mouseDown, this, &GeneralSkillInfoTip::upHandler);
    get("DelBtn").addEventListener(MouseEvent::mouseDown, this, &GeneralSkillInfoTip::delHandler);
}

// A skill at its highest level gets only a tip; the window is not opened.
void GeneralSkillInfoTip::upHandler() {
    if (_skill.dataBase->checkIsMaxLv(_skill.level))
        return generals::tip("general_txt_37");
    generals::open(WindowManager::GENERAL_SKILL_UP_WINDOW, SkillOfGeneral{_general, _skill});
}

// A skill with `initSkill` set cannot be deleted, so the press ends in a tip.
void GeneralSkillInfoTip::delHandler() {
    if (_skill.initSkill)
        return generals::tip("general_txt_38");
    generals::open(WindowManager::GENERAL_SKILL_DELETE_WINDOW, SkillOfGeneral{_general, _skill});
}
