#include "buildings/Amendments.h"

#include "battle/attacks/AttackKind.h"
#include "core/global/Fights.h"

namespace Amendments {
namespace {

/// The number under which the gem trials' table lists a type; 0 if it does not.
int gemTrialTypeOf(BuildingType type) {
    switch (type) {
    case BuildingType::CommandCentre:
        return 1;
    case BuildingType::Mortar:
        return 2;
    case BuildingType::GunTurret:
        return 3;
    case BuildingType::GoldenGun:
        return 4;
    case BuildingType::PrismTower:
        return 5;
    case BuildingType::Wall:
        return 9;
    default:
        return 0;
    }
}

} // namespace

const WorldBossAmendmentData::Row* ofWorldBoss(BuildingType type) {
    const int listedAs = GLOBAL::worldBossState() ? bossAmendmentTypeOf(type) : 0;
    return listedAs == 0 ? nullptr : WorldBossAmendmentData::getItemBytype(listedAs, GLOBAL::worldBossFlag);
}

const JewelBattleNpcData::Row* ofGemTrial(BuildingType type) {
    const int listedAs = GLOBAL::jewelFlag() > 0 ? gemTrialTypeOf(type) : 0;
    return listedAs == 0 ? nullptr : JewelBattleNpcData::getDataById(GLOBAL::jewelFlag(), listedAs);
}

int hpFactor(BuildingType type) {
    if (const auto* boss = ofWorldBoss(type))
        return boss->BloodAmendment;
    const auto* trial = ofGemTrial(type);
    return trial ? trial->BloodAmendment : 1;
}

} // namespace Amendments
