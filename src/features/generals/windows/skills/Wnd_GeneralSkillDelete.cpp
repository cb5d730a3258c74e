/*
 * Shows the skill that is about to be deleted and the price of the paid way, then sends a single
 * delete request for it. Opening fills the fields from the `SkillOfGeneral` given to the window
 * and ties both buttons to one sending step, which differs only in the operation it is handed.
 */
#include "features/generals/windows/skills/Wnd_GeneralSkillDelete.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/GeneralExchanges.h"
#include "features/generals/windows/skills/SkillOfGeneral.h"
#include "features/store/rules/Items.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

void Wnd_GeneralSkillDelete::excuteBeforeOpen() {
    const AdmiralSkillOptData& skill = given<SkillOfGeneral>().skill;
    const SkillInfoData& row = *skill.dataBase;
    RemotePicture::show(part<platform::Holder>("imgcontainer"), Item::pictureFolder + std::to_string(row.id) + ".png");
    field("itemName_tf").setText(AdmiralSkillSystem::getName(row) + " lv" + std::to_string(skill.level));
    GlobalFunction::setHtmlTextByKey(&field("txt_3"), "general_txt_26", row.getSoulCountByLevel(skill.level));
    GlobalFunction::setTextByKey(&field("txt_4"), "general_useMoneyDelSkill", BASE::_useMoneyDelSkillNum);
    GlobalFunction::setHtmlTextByKey(&field("txt_5"), "defence_findgift_cost", BASE::_useMoneyDelSkillNum);

    onClick("OKBtn", [this] { send(SkillOpt::Delete); });
    onClick("useMoneyBtn", [this] { send(SkillOpt::PaidDelete); });
}

void Wnd_GeneralSkillDelete::send(SkillOpt type) {
    const auto& [general, skill] = given<SkillOfGeneral>();
    CommunicateWatcher::sendAdmiralSkillOpt({.type = type, .admiralid = general.id(), .skillid = skill.id});
    // The window closes without waiting for the answer, so nothing here tells whether the deletion
    // went through.
    closeWindow();
}
