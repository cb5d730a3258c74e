/*
 * Keeps, for each player, the skills of posted generals that count in battle, and turns single
 * skills into localized texts. processSkillData fills the stored list and getSkillAdd only reads
 * it, so a changed line-up has no effect on battle until processSkillData has run again. The texts
 * do not touch that list: they are built from the skill's table row and a level.
 */
#include "features/generals/AdmiralSkillSystem.h"

#include "core/text/Locales.h"
#include "core/util/ByPlayer.h"
#include "features/BonusOwner.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/rules/AdmiralRules.h"
#include "generals.pb.h"

namespace {

ByPlayer<std::vector<PostedSkill>> countingSkills;

// One effId can mean a unit, a building or a group; effType decides which. From GROUP_BUILDING
// upwards the groups share the single word for buildings.
std::string targetNameOf(const SkillInfoData& skill) {
    const std::string id = std::to_string(skill.effId);
    if (skill.effType == SkillInfoData::SKILL_EFF_ARMY)
        return Locales::getUnitsInfo("unit" + id + "_name");
    if (skill.effType == SkillInfoData::SKILL_EFF_BUIL)
        return Locales::getBuildingInfo("building" + id + "_name");
    return Locales::Get(skill.effId < BonusQuery::GROUP_BUILDING ? "unit_group_" + id : "building");
}

TextValue amountTextOf(const SkillInfoData& skill, int level) {
    // A whole amount goes first; the percentage is shown only where that is zero. A
    // getAddNumByLevel of 250 gives 250 / 100.0 = 2.5, followed by the percent sign.
    if (skill.getAddIntByLevel(level) == 0 && skill.getAddNumByLevel(level) > 0)
        return TextValue(skill.getAddNumByLevel(level) / 100.0).text + "%";
    return skill.amountAt(level);
}

} // namespace

// ---- In battle ----

void AdmiralSkillSystem::processSkillData(const std::string& userId, const Generals& posted) {
    // The skills of the whole line-up go into one list before the choice, because the limit for
    // each group holds across all generals and not for each one.
    std::vector<PostedSkill> all;
    for (const AdmiralOptData& general : posted) {
        for (const AdmiralSkillOptData& skill : general.skillData())
            all.push_back({skill.dataBase, skill.level});
    }
    countingSkills[userId] = skillsThatCount(std::move(all));
}

const std::vector<PostedSkill>& AdmiralSkillSystem::getSkillListById(const std::string& userId) {
    return countingSkills.of(userId);
}

double AdmiralSkillSystem::getSkillAdd(const BonusQuery& query) {
    return addOfSkills(getSkillListById(getCurrentUser(query.side)), query);
}

const std::string& AdmiralSkillSystem::getCurrentUser(Side side) {
    return bonusOwner(side);
}

// ---- Texts ----

std::string AdmiralSkillSystem::getName(const SkillInfoData& skill) {
    return Locales::Get("general_skill_name_" + std::to_string(skill.abiId), {{"targetName", targetNameOf(skill)}});
}

std::string AdmiralSkillSystem::getDesc(const SkillInfoData& skill, int level) {
    const bool isHealer = skill.effId == UnitTypes::UNIT_FOOT_TECH || skill.effId == UnitTypes::UNIT_FOOT_MEDIC;
    // A damage skill of these two units is worded as healing, under a key of its own that ends in
    // "_heal".
    const char* wording = isHealer && skill.abiId == SkillInfoData::SKILL_DAMAGE ? "_heal" : "";
    // A level below 1 is described with the amounts of level 1.
    return Locales::Get("general_skill_desc_" + std::to_string(skill.abiId) + wording,
                        {{"targetName", targetNameOf(skill)}, {"bufCount", amountTextOf(skill, std::max(level, 1))}});
}

std::string AdmiralSkillSystem::getColouredName(const SkillInfoData& skill) {
    return AdmiralResLogic::inColour(AdmiralResLogic::colourOf(skill.quality), getName(skill));
}

std::string AdmiralSkillSystem::getSkillInfoTip(const SkillInfoData& skill, int level) {
    return Locales::Get("weaponComTipName", positional(AdmiralResLogic::colourOf(skill.quality), getName(skill))) +
           Locales::Get("weaponComTipLevel", positional(level, "")) + Locales::Get("general_skillEffect") +
           Locales::joint(":") + getDesc(skill, level) + "<br>";
}

std::string AdmiralSkillSystem::getBookSkillInfoTip(const SkillBookInfoData& book) {
    const SkillInfoData* skill = admiralTables().getSkillDataById(book.skillID);
    return skill ? getSkillInfoTip(*skill, book.skillLevel) : "";
}

std::string AdmiralSkillSystem::processTrainTip(const AdmiralOptData& general) {
    if (!general.serverData)
        return {};
    const AdmiralTables& tables = admiralTables();
    const int level = general.trainLevel();
    // The stored count runs on through all levels, so what earlier levels took is subtracted. With
    // thresholds of 30 for level 1 and 70 for level 2, a general at level 2 with a count of 45
    // shows 15 of 40. Level 0 starts from 0 and must not look up level -1.
    const int start = level > 0 ? tables.getMaxCountByNextLevel(level - 1) : 0;
    const std::int64_t progress = std::int64_t{general.serverData->trainskill().count()} - start;
    std::string tip =
        Locales::Get("general_txt_30", positional(level)) + "<br/>" +
        Locales::Get("general_txt_31", positional(progress, tables.getMaxCountByNextLevel(level) - start)) + "<br/>" +
        Locales::Get("general_txt_32");
    if (level > 0)
        tip += "<br>" + Locales::Get("general_txt_33", positional(tables.getAddByLevel(level)));
    return tip;
}
