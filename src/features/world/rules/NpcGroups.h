#pragma once

#include "battle/rules/Bonus.h"
#include "core/rules/Table.h"

constexpr int stagesOfAGroup = 10;
/// `type` of the request for a stage, and of its answer.
constexpr int attackNpcStage = 2;

/// One stage of an army group.
struct NPCGroupCustomData {
    /// By so many percent its defending units are better than usual.
    int bonusTo(Ability ability) const;

    int groupID = 0;
    int npcID = 0;           ///< the id of its base
    std::string description; ///< the name of its army; a single character stands for a text of the language pack
    int level = 1;           ///< of its base
    int customOrder = 0;     ///< its number in the group, from 1
    int addAttack = 0, addHP = 0, addRange = 0, addMoveSpeed = 0, addTurnSpeed = 0;
    int addPlaneHarm = 0, addTankHarm = 0, addRankerHarm = 0;
    int metal = 0, oil = 0;
    int awardID = 0; ///< an item; none if 0 or less

    static constexpr std::string_view table = "NPCGroupCustomData";
    static Columns<NPCGroupCustomData> columns();
};

/// One army group.
struct NPCGroupSetData {
    std::string emblem() const { return "npcGroup/" + icon + ".png"; }

    int id = 0;
    std::string icon;

    static constexpr std::string_view table = "NPCGroupSetData";
    static Columns<NPCGroupSetData> columns() {
        return {{"id", &NPCGroupSetData::id}, {"icon", &NPCGroupSetData::icon}};
    }
};

/// Null if there is none.
inline const NPCGroupSetData* getNpcGroupSetDataById(const Table<NPCGroupSetData>& groups, int id) {
    return groups.find(&NPCGroupSetData::id, id);
}
/// The group's rows, in the order in which they are fought.
std::vector<NPCGroupCustomData> getNpcCustomDataById(const Table<NPCGroupCustomData>& stages, int groupID);
