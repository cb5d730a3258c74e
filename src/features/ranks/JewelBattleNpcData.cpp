/*
 * Walks the trial table from the top and returns the first row that matches both numbers, or null.
 */
#include "features/ranks/JewelBattleNpcData.h"

#include "core/tables/AssetManager.h"

const JewelBattleNpcData::Row* JewelBattleNpcData::getDataById(int npcId, int amendmentType) {
    for (const Row& row : AssetManager::table<Row>().rows()) {
        if (row.NPCID == npcId && row.AmendmentType == amendmentType)
            return &row;
    }
    return nullptr;
}
