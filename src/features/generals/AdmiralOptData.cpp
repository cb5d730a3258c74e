#include "features/generals/AdmiralOptData.h"

#include "core/rules/Values.h"
#include "features/generals/rules/AdmiralRules.h"
#include "generals.pb.h"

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
    const AdmiralTables& tables = admiralTables();
    std::vector<AdmiralSkillOptData> skills;
    if (serverData) {
        for (const wire::AdmiralSkill& skill : serverData->skill())
            skills.push_back(
                {tables.getSkillDataById(skill.skillid()), skill.id(), soundCount(skill.level()), skill.initskill()});
    } else {
        skills.push_back({.dataBase = tables.getSkillDataById(dataBase->skillId)});
    }
    std::erase_if(skills, [](const AdmiralSkillOptData& skill) { return !skill.dataBase; });
    return skills;
}

int AdmiralOptData::shownQuality() const {
    return ::shownQuality(dataBase->quality, trainLevel());
}
