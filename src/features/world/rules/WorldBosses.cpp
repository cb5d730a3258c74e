/*
 * Maps the columns of the amendment table to members and looks up a row by kind of defence and
 * boss.
 */
#include "features/world/rules/WorldBosses.h"

Columns<BossAmendment> BossAmendment::columns() {
    return {{"ActivityType", &BossAmendment::ActivityType},
            {"AmendmentType", &BossAmendment::AmendmentType},
            {"BloodAmendment", &BossAmendment::BloodAmendment},
            {"AttackAmendment", &BossAmendment::AttackAmendment}};
}

// The first row that matches both numbers wins. The pointer leads into the table itself, so it
// must not outlive the table's rows.
const BossAmendment* findAmendment(const Table<BossAmendment>& amendments, int amendmentType, int bossNumber) {
    const auto row = std::ranges::find_if(amendments.rows(), [&](const BossAmendment& each) {
        return each.AmendmentType == amendmentType && each.ActivityType == bossNumber;
    });
    return row == amendments.rows().end() ? nullptr : &*row;
}
