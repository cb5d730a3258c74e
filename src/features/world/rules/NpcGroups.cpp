/*
 * Gives access to the stages of the army groups: which percentage a stage adds to an ability, how
 * the table's columns map to the members, and which stages belong to a group. The data only passes
 * through and nothing is kept here.
 */
#include "features/world/rules/NpcGroups.h"

// An ability without a column of its own yields 0, which means no bonus.
int NPCGroupCustomData::bonusTo(Ability ability) const {
    switch (ability) {
    case Ability::Health:
        return addHP;
    case Ability::Range:
        return addRange;
    case Ability::Damage:
        return addAttack;
    case Ability::Speed:
        return addMoveSpeed;
    case Ability::Turning:
        return addTurnSpeed;
    case Ability::StrengthFoot:
        return addRankerHarm;
    case Ability::StrengthVehicle:
        return addTankHarm;
    case Ability::StrengthAir:
        return addPlaneHarm;
    default:
        return 0;
    }
}

// The strings have to match the column names of the table.
Columns<NPCGroupCustomData> NPCGroupCustomData::columns() {
    using Row = NPCGroupCustomData;
    return {{"groupID", &Row::groupID},
            {"npcID", &Row::npcID},
            {"description", &Row::description},
            {"level", &Row::level},
            {"customOrder", &Row::customOrder},
            {"addAttack", &Row::addAttack},
            {"addHP", &Row::addHP},
            {"addRange", &Row::addRange},
            {"addMoveSpeed", &Row::addMoveSpeed},
            {"addTurnSpeed", &Row::addTurnSpeed},
            {"addPlaneHarm", &Row::addPlaneHarm},
            {"addTankHarm", &Row::addTankHarm},
            {"addRankerHarm", &Row::addRankerHarm},
            {"metal", &Row::metal},
            {"oil", &Row::oil},
            {"awardID", &Row::awardID}};
}

// Works on a copy, so the shared table keeps its rows. Erasing preserves their order, hence the
// stages come out as the table lists them. An unknown group gives an empty vector.
std::vector<NPCGroupCustomData> getNpcCustomDataById(const Table<NPCGroupCustomData>& stages, int groupID) {
    std::vector<NPCGroupCustomData> own = stages.rows();
    std::erase_if(own, [groupID](const NPCGroupCustomData& stage) { return stage.groupID != groupID; });
    return own;
}
