#include "features/world/rules/WorldBosses.h"

Columns<BossAmendment> BossAmendment::columns() {
    return {{"ActivityType", &BossAmendment::ActivityType},
            {"AmendmentType", &BossAmendment::AmendmentType},
            {"BloodAmendment", &BossAmendment::BloodAmendment},
            {"AttackAmendment", &BossAmendment::AttackAmendment}};
}

const BossAmendment* findAmendment(const Table<BossAmendment>& amendments, int amendmentType, int bossNumber) {
    const auto row = std::ranges::find_if(amendments.rows(), [&](const BossAmendment& each) {
        return each.AmendmentType == amendmentType && each.ActivityType == bossNumber;
    });
    return row == amendments.rows().end() ? nullptr : &*row;
}

int bossAmendmentTypeOf(BuildingType type) {
    switch (type) {
    case BuildingType::CommandCentre:
        return 1;
    case BuildingType::Mortar:
        return 2;
    case BuildingType::GunTurret:
        return 3;
    case BuildingType::GoldenGun:
        return 5;
    default:
        return 0;
    }
}
