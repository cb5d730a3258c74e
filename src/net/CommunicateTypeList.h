#pragma once

/// The codes by which requests, answers and pushes of the base economy name what they are about.
struct CommunicateTypeList {
    /// `type` of `RceBuildingModify` and of its answer. From 31 up they are paid with credits.
    enum BuildingModify {
        BUILDINGMODIFY_ADD_QUEUE = 1,
        BUILDINGMODIFY_DEL_QUEUE = 2,
        BUILDINGMODIFY_BUILD_COSTRES = 3,
        BUILDINGMODIFY_BUILD_CANCEL = 4,
        BUILDINGMODIFY_BUILD_UPGRADE = 5,
        BUILDINGMODIFY_BUILD_UPGRADE_CANCEL = 6,
        BUILDINGMODIFY_TECH_UPGRADE = 7,
        BUILDINGMODIFY_TECH_UPGRADE_CANCEL = 8,
        BUILDINGMODIFY_BUILD_REPAIR = 9,
        BUILDINGMODIFY_BUILD_IN = 10, ///< a bunker's garrison
        BUILDINGMODIFY_BUILD_POWEROVERFLOW = 11,
        BUILDINGMODIFY_TACK_RES = 12, ///< collect
        BUILDINGMODIFY_TACK_RES_ALL = 13,
        BUILDINGMODIFY_BUILD_MOVE = 14,
        BUILDINGMODIFY_BUILD_RALLY = 15,
        BUILDINGMODIFY_RECYCLE = 16, ///< scrap units
        BUILDINGMODIFY_REPAIR_ALL = 17,
        BUILDINGMODIFY_CREATECARS = 18,  ///< put a scrap heap on the map
        BUILDINGMODIFY_COLLECTCARS = 19, ///< pick one up
        BUILDINGMODIFY_GOGOBAR_BEGIN = 20,
        BUILDINGMODIFY_BUILD_COSTCREDIT = 31,
        BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT = 32,
        BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT = 33,
        BUILDINGMODIFY_BUILD_ACC_COSTCREDIT = 34,
        BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT = 35,
        BUILDINGMODIFY_TECK_UPGRADE_ACC_COSTCREDIT = 36,
        BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT = 37,
        BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT = 38,
        BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT = 39,
        BUILDINGMODIFY_GOGOBAR_FILL_COSTCREDIT = 40,
    };

    /// `type` of `RceMineModify` and of its answer.
    enum MineModify {
        MINEMODIFY_SET_FLAG = 1,
        MINEMODIFY_PRODUCE = 2,
        MINEMODIFY_PRODUCE_CANCEL = 3,
        MINEMODIFY_UPGRADE = 4,
        MINEMODIFY_UPGRADE_CANCEL = 5,
        MINEMODIFY_PRODUCE_CREDIT = 11,
        MINEMODIFY_UPGRADE_CREDIT = 12,
        MINEMODIFY_UPGRADE_ACC_CREDIT = 13,
        MINEMODIFY_UNLOCK_BY_CREDIT = 14,
    };

    /// `type` of `RceAddArmy`.
    enum AddArmy { ADD_ARMY_TUTORIAL = 1, ADD_ARMY_REIN = 2 };

    /// `type` of the push `RseBuildingUpdate`.
    enum BuildingUpdate {
        BUILDINGUPDATE_WORK_DONE = 1, ///< a construction or an upgrade
        BUILDINGUPDATE_UNIT_PRODUCED = 2,
        BUILDINGUPDATE_RESEARCH_DONE = 3,
        BUILDINGUPDATE_MINE_ARMED = 4,
        BUILDINGUPDATE_UNITS_ADDED = 7,
        BUILDINGUPDATE_UNITS_REMOVED = 8,
        BUILDINGUPDATE_UNITS_HEALED = 11,
    };

    /// The one `error` of the building and mine answers that has a text of its own.
    static constexpr int ERROR_NO_CREDITS = 7;
};
