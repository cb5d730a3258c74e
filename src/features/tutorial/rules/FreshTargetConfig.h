#pragma once

#include <string>
#include <vector>

namespace pugi {
class xml_node;
}

/// What a target counts. The number is part of the keys of its texts.
enum class TargetType {
    Missions = 1,
    Upgrades = 2,
    FreeSpeedups = 3,
    UnitsProduced = 4,
    CampaignBattles = 5,
    ResourcesCollected = 6,
    FriendsAdded = 7,
    AttacksOnPlayers = 8,
    UnitsUnlocked = 9,
};

/// What a target brings, or a whole day.
struct FreshTargetReward {
    int metal = 0, oil = 0, credits = 0;
    int soldierId = -1; ///< a unit type, or -1
    int soldierMount = 0;

    bool hasSoldiers() const { return soldierId >= 0; }
};

struct FreshTargetSingleTarget {
    TargetType type{};
    int total = 0; ///< the goal
    FreshTargetReward reward;

    void initWithXml(pugi::xml_node element);
};

struct FreshTargetDayTarget {
    FreshTargetReward all_finish_reward;
    std::vector<FreshTargetSingleTarget> target;

    void initWithXml(pugi::xml_node element);
};

/// A newcomer's targets, day by day: assets/tables/freshtarget.xml.
struct FreshTargetConfig {
    /// The messages have no room for more; further ones are left out.
    static constexpr int mostTargetsADay = 6;

    /// As "#rrggbb".
    std::string color_has_finish, color_not_finish, color_not_open, color_has_overdue, color_has_got;
    int total_day = 0;
    int cash = 0; ///< credits for one target that is overdue
    std::vector<FreshTargetDayTarget> day_target;

    /// Does nothing without an element.
    void initWithXml(pugi::xml_node element);
    /// Days count from 1. Null for one that the programme lacks.
    const FreshTargetDayTarget* day(int number) const;
};
