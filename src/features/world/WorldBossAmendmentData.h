#pragma once

#include "core/tables/AssetManager.h"
#include "features/world/rules/WorldBosses.h"

/// How the defences of each world boss differ from ordinary ones.
struct WorldBossAmendmentData {
    using Row = BossAmendment;

    /// Null if they do not.
    static const Row* getItemBytype(int amendmentType, int bossNumber) {
        return findAmendment(AssetManager::table<Row>(), amendmentType, bossNumber);
    }
};
