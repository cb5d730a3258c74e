#pragma once

// The rows of the ten tables of generals and their skills. `AdmiralTables` looks them up.

#include "core/rules/Table.h"
#include "features/generals/rules/AdmiralTypes.h"

/// One general. The client's `AdmiralBaseData` adds the texts.
struct AdmiralRow {
    int id = 0;
    std::string url; ///< the file of the portrait
    int quality = 0;
    int enable = 0;                                     ///< with 0 no list shows the general, who still fights
    int atk = 0, crt = 0, res = 0, hp = 0;              ///< at level 1
    int atkGet = 0, crtGet = 0, resGet = 0, hpGet = 0;  ///< gained with each level
    int toArmy = 0, toTank = 0, toAir = 0, toBuild = 0; ///< so many percent of the abilities count against these
    int skillId = 0;
    int soul = 0;
    int maxGet = 0;   ///< the most ability points that can be bought at once
    int transPer = 0; ///< percent of the experience that can be passed on
    int item = 0;     ///< comes with the soul, when the general is drawn a second time
    int itemCnt = 0;

    ByAbility abilities() const { return {atk, crt, res, hp}; }
    ByAbility growth() const { return {atkGet, crtGet, resGet, hpGet}; }
    /// In the order of `TargetKind`.
    std::array<int, 4> antiAbilities() const { return {toArmy, toTank, toAir, toBuild}; }
    bool canTrain() const { return quality > GeneralQuality::blue; }
    /// The path for the `ImageCache`; empty if there is no picture.
    std::string portrait() const { return url.empty() ? "" : "general/generalHeadIcons/" + url; }

    static constexpr std::string_view table = "AdmiralBaseData";
    static Columns<AdmiralRow> columns();
};

/// From this level of the player on, so many generals may be posted.
struct AdmiralCountRow {
    int level = 0;
    int count = 0;

    static constexpr std::string_view table = "AdmiralCountData";
    static Columns<AdmiralCountRow> columns();
};

/// The experience that completes one level of a general, counted from the start of that level.
struct AdmiralUpgradeData {
    int level = 0;
    int totalExp = 0;

    static constexpr std::string_view table = "AdmiralUpgradeData";
    static Columns<AdmiralUpgradeData> columns();
};

/// One scene in which generals are visited.
struct AdmiralVisitData {
    int visitcnt = 0;    ///< free visits, when none has been used
    int collingtime = 0; ///< seconds until one of them comes back
    int costCredit = 0;
    int item = 0;           ///< the ticket that pays in place of the credits
    int buyGeneralSoul = 0; ///< every visit brings it
    std::vector<int> odds;  ///< of each quality, from white up

    static constexpr std::string_view table = "AdmiralVisitData";
    static Columns<AdmiralVisitData> columns();
};

/// The n-th row is the price of the n-th point of one ability.
struct AdmiralSoulCost {
    int cost = 0;

    static constexpr std::string_view table = "AdmiralSoulCost";
    static Columns<AdmiralSoulCost> columns();
};

/// One level of training, from 0.
struct AdmiralTrainUpgradeData {
    int maxCount = 0; ///< trainings that lead on to the next
    int add = 0;      ///< percent on top of what the levels below add to the abilities

    static constexpr std::string_view table = "AdmiralTrainUpgradeData";
    static Columns<AdmiralTrainUpgradeData> columns();
};

/// A skill raises one stat of one type of unit or building by a fixed amount.
struct SkillInfoData {
    enum Effect { SKILL_EFF_ARMY = 1, SKILL_EFF_BUIL = 2, SKILL_EFF_ALL = 3 };
    /// Those after the speed have a name and a text, but no effect.
    enum Stat {
        SKILL_HP = 1,
        SKILL_ATKRANGE,
        SKILL_DAMAGE,
        SKILL_SPEED,
        SKILL_TURN,
        SKILL_TO_AIR,
        SKILL_TO_TANK,
        SKILL_TO_BUILDING,
        SKILL_TO_ARMY
    };

    int id = 0;
    int quality = 0;
    int group = 0; ///< of one group only a player's two best count
    int maxLevel = 0;
    std::string skillIcon;
    int effType = 0; ///< an `Effect`
    int effId = 0;   ///< the type of unit or building
    int abiId = 0;   ///< a `Stat`
    /// Each has a value for every level, from 1.
    std::vector<double> addInt, addNum, score, soulCount, soulCost, successRate, soulCostNew;

    bool checkIsMaxLv(int level) const { return level >= maxLevel; }
    /// In the stat's own unit; the table counts speed in hundredths.
    double amountAt(int level) const { return getAddIntByLevel(level) / (abiId == SKILL_SPEED ? 100.0 : 1.0); }

    // 0 for a level that the list lacks.
    int getAddIntByLevel(int level) const { return at(addInt, level); }
    /// In hundredths of a percent, and only for the text.
    int getAddNumByLevel(int level) const { return at(addNum, level); }
    int getScoreByLevel(int level) const { return at(score, level); }
    /// What deleting the skill gives back.
    int getSoulCountByLevel(int level) const { return at(soulCount, level); }
    /// An attempt to reach the next level: its price, and its chance in 10,000.
    int getSoulCostByLevel(int level) const { return at(soulCost, level); }
    int getSuccessRateByLevel(int level) const { return at(successRate, level); }
    /// The price of an attempt that cannot fail.
    int getNewSoulCostByLevel(int level) const { return at(soulCostNew, level); }

    static constexpr std::string_view table = "SkillInfoData";
    static Columns<SkillInfoData> columns();

private:
    static int at(const std::vector<double>& values, int level);
};

/// An item that teaches a skill, or is spent on raising any other.
struct SkillBookInfoData {
    int id = 0; ///< of the item
    int skillID = 0;
    int skillLevel = 0;
    int quality = 0;
    int soulCount = 0; ///< what it is worth in an attempt
    int group = 0;
    int extraPercent = 0; ///< in 10,000, added to the chance of a skill of its group

    static constexpr std::string_view table = "SkillBookInfo";
    static Columns<SkillBookInfoData> columns();
};

struct SkillLevelLimitData {
    int skillLevel = 0;
    int generalLevel = 0;

    static constexpr std::string_view table = "SkillLevelLimit";
    static Columns<SkillLevelLimitData> columns();
};

struct AdmiralSkillNumData {
    int quality = 0;
    int skillNum = 0;

    static constexpr std::string_view table = "SkillNum";
    static Columns<AdmiralSkillNumData> columns();
};
