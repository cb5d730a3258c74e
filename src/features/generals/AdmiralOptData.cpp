/*
 * Joins a row of the tables with the server's record of the same general or skill. Without a
 * record the getters fall back to the values of a new general, so views can show one whom the
 * player does not own.
 */
#include "features/generals/AdmiralOptData.h"

#include "core/rules/Values.h"
#include "features/generals/rules/AdmiralRules.h"
#include "generals.pb.h"

std::optional<AdmiralSkillOptData> AdmiralSkillOptData::getSkillOptByIdAndServerData(int skillId,
                                                                                     const wire::AdmiralSkill* record) {
    const SkillInfoData* row = admiralTables().getSkillDataById(skillId);
    if (!row)
        return std::nullopt;
    // Without a record the defaults apply: id 0, level 1, and the skill counts as the general's
    // own.
    return record ? AdmiralSkillOptData{row, record->id(), soundCount(record->level()), record->initskill()}
                  : AdmiralSkillOptData{.dataBase = row};
}

// The row is found by the id alone and the record is not compared with it, so the caller must pass
// the record of the same general.
std::optional<AdmiralOptData> AdmiralOptData::processData(int admiralId, Record record) {
    const AdmiralBaseData* row = AdmiralBaseData::getAdmriaDataById(admiralId);
    if (!row)
        return std::nullopt;
    return AdmiralOptData{.dataBase = row, .serverData = std::move(record)};
}

int AdmiralOptData::level() const {
    return serverData ? serverData->level() : 1;
}

std::int64_t AdmiralOptData::exp() const {
    return serverData ? serverData->exp() : 0;
}

int AdmiralOptData::trainLevel() const {
    return serverData ? serverData->trainskill().level() : 0;
}

bool AdmiralOptData::isPosted() const {
    return serverData && serverData->usetype() > 0;
}

ByAbility AdmiralOptData::abilities() const {
    return serverData ? finalAbilities(*serverData) : dataBase->abilities();
}

std::vector<AdmiralSkillOptData> AdmiralOptData::skillData() const {
    std::vector<AdmiralSkillOptData> skills;
    const auto add = [&skills](const std::optional<AdmiralSkillOptData>& skill) {
        if (skill)
            skills.push_back(*skill);
    };
    // Without a record the general has at most one skill, the one named in the table.
    if (!serverData) {
        add(AdmiralSkillOptData::getSkillOptByIdAndServerData(dataBase->skillId));
        return skills;
    }
    for (const wire::AdmiralSkill& skill : serverData->skill())
        add(AdmiralSkillOptData::getSkillOptByIdAndServerData(skill.skillid(), &skill));
    return skills;
}

int AdmiralOptData::shownQuality() const {
    // The leading `::` calls the free function; without it the name would find this method.
    return ::shownQuality(dataBase->quality, trainLevel());
}
