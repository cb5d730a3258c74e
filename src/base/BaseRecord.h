#pragma once

#include "base/SaveRecord.h"
#include "base/defences/MineFactory.h"
#include "base/yard/Loading.h"
#include "battle/army/Academy.h"
#include "battle/drills/GOGOBAR.h"
#include "buildings/rules/BuildingRecord.h"
#include "features/store/rules/StoreCatalogue.h"
#include "features/world/WMBASE.h"

/// A base as the server sends it, with the player's own progress. What the server left out is empty or 0.
struct BaseRecord {
    // Whose it is
    std::string baseid, userid;
    std::string basename, first_name, name;
    int baseseed = 0;
    int factionid = 0, level = 0; ///< of a computer base

    // Its state
    std::int64_t currentTime = 0;
    std::int64_t protectedUntil = 0;
    std::optional<std::int64_t> r1, r2, credits;
    std::int64_t basevalue = 0, points = 0;
    std::vector<BuildingRecord> buildingdata;
    bool cameEmpty = false; ///< its one building is the command centre that no base is without
    std::vector<ArmyRecord> monsters;
    std::map<int, Academy::Research> academy; ///< by unit type
    std::optional<MineRecord> minefactory;
    DrillRecord monsterbaiter;
    std::optional<RaidHistory> aiattacks;
    platform::Json effects;
    std::optional<StoreCatalogue> storeitems;
    OwnedGoods storedata;
    std::vector<Attacker> attacks; ///< one for each attack

    // The player's progress
    int tutorialstage = 0;
    int pvelevel = 0; ///< campaign stages cleared, plus one
    int attackcnt = 0, destroycnt = 0;
    int firstpay = 0;
    std::optional<QuestRecord> quests;
    std::optional<StatsRecord> stats;
    std::vector<WorldMapBase> wmstatus;
    platform::Json flags;
};
