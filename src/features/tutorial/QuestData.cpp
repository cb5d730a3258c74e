/*
 * Looks up missions in their table and builds the keys of their texts.
 */
#include "features/tutorial/QuestData.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"

Missions QuestData::getQuestObj() {
    Missions inPlay;
    for (const Mission& mission : AssetManager::table<Mission>().rows()) {
        // Rows whose enable is 0 or less are skipped; of two rows with the same key, the later one
        // wins.
        if (mission.enable > 0)
            inPlay.insert_or_assign(missionKey(mission.id), mission);
    }
    return inPlay;
}

const Mission* QuestData::getQuestDataByID(int id) {
    return AssetManager::table<Mission>().find(&Mission::id, id);
}

std::string QuestData::description(const Mission& mission) {
    // The key uses the mission's order, not its id: order 12 reads "q12_description".
    return Locales::getQuestsInfo("q" + std::to_string(mission.order) + "_description");
}

std::string QuestData::rubi_pre(const Mission& mission) {
    return Locales::getQuestsInfo("q" + std::to_string(mission.order) + "_rubi_pre");
}
