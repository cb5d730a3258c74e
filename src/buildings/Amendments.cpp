#include "buildings/Amendments.h"

#include "core/GLOBAL.h"

namespace Amendments {
namespace {

/// The numbers under which the two tables list a type; 0 where one does not.
struct AmendmentTypes {
    BuildingType type = BuildingType::None;
    int worldBoss = 0;
    int gemTrial = 0;
};

AmendmentTypes amendmentTypesOf(BuildingType type) {
    constexpr AmendmentTypes amended[] = {
        {BuildingType::CommandCentre, 1, 1}, {BuildingType::Mortar, 2, 2},     {BuildingType::GunTurret, 3, 3},
        {BuildingType::GoldenGun, 5, 4},     {BuildingType::PrismTower, 0, 5}, {BuildingType::Wall, 0, 9},
    };
    const auto* found = std::ranges::find(amended, type, &AmendmentTypes::type);
    return found == std::end(amended) ? AmendmentTypes{} : *found;
}

} // namespace

const WorldBossAmendmentData::Row* ofWorldBoss(BuildingType type) {
    const int listedAs = GLOBAL::worldBossState ? amendmentTypesOf(type).worldBoss : 0;
    return listedAs == 0 ? nullptr : WorldBossAmendmentData::getItemBytype(listedAs, GLOBAL::worldBossFlag);
}

const JewelBattleNpcData::Row* ofGemTrial(BuildingType type) {
    const int listedAs = GLOBAL::jewelFlag > 0 ? amendmentTypesOf(type).gemTrial : 0;
    return listedAs == 0 ? nullptr : JewelBattleNpcData::getDataById(GLOBAL::jewelFlag, listedAs);
}

int hpFactor(BuildingType type) {
    if (const auto* boss = ofWorldBoss(type))
        return boss->BloodAmendment;
    const auto* trial = ofGemTrial(type);
    return trial ? trial->BloodAmendment : 1;
}

} // namespace Amendments
