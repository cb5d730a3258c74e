#pragma once

#include "features/generals/rules/AdmiralRows.h"

#include <optional>

/// How far a general has come within a level.
struct LevelProgress {
    std::int64_t current = 0;
    int needed = 0;

    /// From 0 to 1, whatever the two are.
    double share() const { return needed > 0 ? std::clamp(double(current) / needed, 0.0, 1.0) : 0; }
};

/// The tables of the generals and all that is looked up in them. Client and server each have one, `admiralTables()`.
/// What a table lacks is null.
class AdmiralTables {
public:
    /// Gives the text of the table of that name; an empty one if there is none.
    using Source = std::function<std::string(std::string_view name)>;

    explicit AdmiralTables(const Source& textOf);

    // ---- Generals and their slots ----

    /// Those that are disabled too.
    const std::vector<AdmiralRow>& generals() const { return _generals.rows(); }
    const AdmiralRow* general(int id) const { return _generals.find(&AdmiralRow::id, id); }
    /// Those that can be won.
    std::vector<const AdmiralRow*> generalsOfQuality(int quality) const;

    /// How many generals a player of this level may post.
    int getCountByUserLv(int level) const;
    /// From which level on; that of the last row if so many never may.
    int getLvByCount(int count) const;

    const AdmiralVisitData* getVisitDataByIndex(int scene) const;

    // ---- Experience, which is counted from the start of level 1 ----

    /// With so much the level is complete; 1 for a level that does not exist.
    int getTotalExpByLv(int level) const;
    /// 0 once the last level is complete.
    int getLvByExp(std::int64_t exp) const;
    /// The same, but it stays at the last level.
    int levelReachedWith(std::int64_t exp) const;
    int greatestExp() const;
    LevelProgress progressOf(int level, std::int64_t exp) const;

    // ---- Ability points and training ----

    /// The price of the next `count` points of one ability. Nothing if they go beyond the last that can be bought.
    std::optional<int> getSoulCostByAdd(int already, int count) const;

    bool checkIsMaxLv(int trainLevel) const { return trainLevel >= std::ssize(_training.rows()) - 1; }
    /// The trainings, counted from the first, with which the level is complete.
    int getMaxCountByNextLevel(int trainLevel) const;
    /// In percent.
    int getAddByLevel(int trainLevel) const;

    // ---- Skills ----

    /// Of two rows with one id, the later.
    const SkillInfoData* getSkillDataById(int id) const;
    const std::vector<SkillBookInfoData>& books() const { return _books.rows(); }
    const SkillBookInfoData* getSkillBookDataById(int id) const { return _books.find(&SkillBookInfoData::id, id); }
    /// Those of that quality too.
    std::vector<SkillBookInfoData> getSkillBookDatasUnderQuality(int quality) const;
    int getGeneralLevelNeed(int skillLevel) const;
    int getSkillNumByQuality(int quality) const;

private:
    int sumOfTraining(int AdmiralTrainUpgradeData::*column, int trainLevel) const;

    Table<AdmiralRow> _generals;
    Table<AdmiralCountRow> _slots;
    Table<AdmiralVisitData> _scenes;
    std::vector<AdmiralUpgradeData> _levels; ///< with running totals
    Table<AdmiralSoulCost> _points;
    Table<AdmiralTrainUpgradeData> _training;
    Table<SkillInfoData> _skills;
    Table<SkillBookInfoData> _books;
    Table<SkillLevelLimitData> _skillLimits;
    Table<AdmiralSkillNumData> _skillSlots;
};
