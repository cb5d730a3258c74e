/*
 * Looks up the table row that amends a building type's strength in a world boss's base or a gem
 * trial, and turns it into the hit point factor that `BuildingBase::fullHitPoints` multiplies in.
 */
#include "buildings/Amendments.h"

#include "battle/attacks/AttackKind.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "core/global/Fights.h"

namespace Amendments {

const WorldBossAmendmentData::Row* ofWorldBoss(BuildingType type) {
    const int listedAs = GLOBAL::worldBossState() ? BuildingCatalogue::of(type).modifiers.bossAmendment : 0;
    return listedAs == 0 ? nullptr : WorldBossAmendmentData::getItemBytype(listedAs, GLOBAL::worldBossFlag);
}

const JewelBattleNpcData::Row* ofGemTrial(BuildingType type) {
    const int listedAs = GLOBAL::jewelFlag() > 0 ? BuildingCatalogue::of(type).modifiers.trialAmendment : 0;
    return listedAs == 0 ? nullptr : JewelBattleNpcData::getDataById(GLOBAL::jewelFlag(), listedAs);
}

// A boss row takes precedence; without either row the factor 1 changes nothing.
int hpFactor(BuildingType type) {
    if (const auto* boss = ofWorldBoss(type))
        return boss->BloodAmendment;
    const auto* trial = ofGemTrial(type);
    return trial ? trial->BloodAmendment : 1;
}

} // namespace Amendments
