#pragma once

// What follows from a general's row and record.

#include "battle/rules/Bonus.h"
#include "features/generals/rules/AdmiralTables.h"

namespace wire {
class AdmiralData;
}

ByAbility finalAbilities(const wire::AdmiralData& record);
/// The points that were bought with soul.
ByAbility addedAbilities(const wire::AdmiralData& record);

/// Enough training makes any general orange: in the colour of the name, the skill slots and the books that teach.
constexpr int shownQuality(int quality, int trainLevel) {
    constexpr int trainedToOrange = 4;
    return trainLevel >= trainedToOrange ? GeneralQuality::orange : quality;
}

/// Without a record the general counts as the table has them. `bookAdds` are the owner's, and count while posted.
int scoreOf(const AdmiralTables& tables, const AdmiralRow& row, const wire::AdmiralData* record,
            const ByAbility& bookAdds);

int soulOfBanishing(const AdmiralRow& row, const wire::AdmiralData* record);

// ---- Passing experience on ----

enum class GiverRefusal { None, IsPosted, TooInexperienced };
GiverRefusal whyNotGive(const wire::AdmiralData& giver);
int experiencePassedOn(const AdmiralRow& giver, std::int64_t exp);

// ---- Raising a skill ----

/// Chances are counted in so many parts.
constexpr int certainChance = 10'000;

struct SkillAttempt {
    int soul = 0;
    int chance = 0;
};

/// Where the operator may not sell chances, an attempt costs more and cannot fail.
enum class Gamble { Yes, No };
SkillAttempt attemptWithSoul(const SkillInfoData& skill, int level, Gamble gamble);
/// Never quite 0, and never certain.
double chanceWithBook(const SkillBookInfoData& book, const SkillInfoData& skill, int level);

// ---- In battle ----

/// One skill of a posted general.
struct PostedSkill {
    const SkillInfoData* row = nullptr; ///< never null
    int level = 1;
};
/// Of all that the posted generals have: of each group the two with the highest score.
std::vector<PostedSkill> skillsThatCount(std::vector<PostedSkill> all);
/// The `SkillInfoData::Stat` that raises it; 0 for what no skill raises.
int transPropertyNameToType(Ability ability);
/// What these skills add to the stat of one type.
double addOfSkills(const std::vector<PostedSkill>& counting, const BonusQuery& query);

/// Of so many points of an ability, so many percent count against a kind of target.
constexpr double pointsAgainst(std::int64_t points, int percent) {
    return double(points) * percent / 100;
}

/// What the posted generals of both sides bring to bear on one kind of target.
class GeneralsBalance {
public:
    void add(Side side, const ByAbility& abilities, int percent);

    /// The side's weighted lead in the ability, as a share of all points of both sides; 0 or more.
    double factor(BattleAbility ability, Side side) const;

private:
    std::array<double, 4> _attacking{}, _defending{};
};
