/*
 * Computes what follows from a general's table row and the record kept of that general: scores,
 * soul given back, chances of raising a skill and the effect in battle. Most functions are pure
 * and take all they need as arguments. For skills in battle, `skillsThatCount` first thins out the
 * list and `addOfSkills` then sums what is left for one stat. `GeneralsBalance` does keep state:
 * all generals of both sides have to be added before `factor` is asked.
 */
#include "features/generals/rules/AdmiralRules.h"

#include "generals.pb.h"
#include "platform/foundation/Numbers.h"

#include <cmath>
#include <map>
#include <numeric>

namespace {

/// As a real, which no received values can make overflow.
double sumOf(const auto& values) {
    // The start value 0.0 sets the type of the running sum; a plain 0 would add up in int.
    return std::accumulate(values.begin(), values.end(), 0.0);
}

} // namespace

ByAbility finalAbilities(const wire::AdmiralData& record) {
    // The order has to be that of `BattleAbility`, which indexes the array, so crt comes before
    // def.
    return {record.finalatk(), record.finalcrt(), record.finaldef(), record.finalhp()};
}

ByAbility addedAbilities(const wire::AdmiralData& record) {
    return {record.addatk(), record.addcrt(), record.adddef(), record.addhp()};
}

int scoreOf(const AdmiralTables& tables, const AdmiralRow& row, const wire::AdmiralData* record,
            const ByAbility& bookAdds) {
    // The four percentages are added up, not averaged: 200 points with 50, 30, 20 and 40 percent
    // score 200 * 140 / 100 = 280.
    const auto ofAbilities = [&](double points) { return std::trunc(points * sumOf(row.antiAbilities()) / 100); };
    const auto ofSkill = [&](int id, int level) {
        // An id that the table lacks scores 0.
        const SkillInfoData* skill = tables.getSkillDataById(id);
        return skill ? skill->getScoreByLevel(level) : 0;
    };
    if (!record)
        return platform::wholePartInt(ofAbilities(sumOf(row.abilities())) + ofSkill(row.skillId, 1));

    // With a record, its own skills count in place of `row.skillId`, each at the level it has
    // reached.
    double score = ofAbilities(sumOf(finalAbilities(*record)) + (record->usetype() > 0 ? sumOf(bookAdds) : 0));
    for (const wire::AdmiralSkill& skill : record->skill())
        score += ofSkill(skill.skillid(), skill.level());
    return platform::wholePartInt(score);
}

int soulOfBanishing(const AdmiralRow& row, const wire::AdmiralData* record) {
    // A general worth 10 soul, trained 3 times and with 50 soul spent, gives 10 * (3 + 1) + 50 =
    // 90. The 1.0 moves the product into reals, so it cannot overflow an int.
    return record ? platform::wholePartInt(row.soul * (record->trainskill().count() + 1.0) + record->usesoulcnt())
                  : row.soul;
}

// ---- Passing experience on ----

GiverRefusal whyNotGive(const wire::AdmiralData& giver) {
    constexpr int lowestLevel = 2;
    // Being posted is tested first, so a posted general of level 1 is refused as posted.
    if (giver.usetype() > 0)
        return GiverRefusal::IsPosted;
    return giver.level() < lowestLevel ? GiverRefusal::TooInexperienced : GiverRefusal::None;
}

int experiencePassedOn(const AdmiralRow& giver, std::int64_t exp) {
    // Multiplying before dividing keeps the fraction until the end: 155 at 50 percent gives 77.
    return static_cast<int>(exp * giver.transPer / 100);
}

// ---- Raising a skill ----

SkillAttempt attemptWithSoul(const SkillInfoData& skill, int level, Gamble gamble) {
    if (gamble == Gamble::No)
        return {.soul = skill.getNewSoulCostByLevel(level), .chance = certainChance};
    return {.soul = skill.getSoulCostByLevel(level), .chance = skill.getSuccessRateByLevel(level)};
}

double chanceWithBook(const SkillBookInfoData& book, const SkillInfoData& skill, int level) {
    constexpr double greatestWorth = 1.1, leastChance = 1, bestChance = 9'900;
    const int price = skill.getSoulCostByLevel(level);
    // A book worth no soul stays at 0 even where the price is 0, and the test for a price of 0
    // keeps the division from having a zero divisor. A book of 60 against a price of 120 is worth
    // 0.5, which turns a rate of 5,000 into 2,500.
    const double worth = book.soulCount == 0 ? 0
                         : price == 0        ? greatestWorth
                                             : std::min(double(book.soulCount) / price, greatestWorth);
    // The lower bound applies before the bonus for the same group and the upper one after it, so a
    // worthless book of the right group still has 1 plus its bonus.
    const double chance = std::max(skill.getSuccessRateByLevel(level) * worth, leastChance);
    return std::min(chance + (book.group == skill.group ? book.extraPercent : 0), bestChance);
}

// ---- In battle ----

std::vector<PostedSkill> skillsThatCount(std::vector<PostedSkill> all) {
    constexpr int countingInAGroup = 2;
    // Of two with the same score, the later is preferred.
    std::ranges::reverse(all);
    // The sort has to be stable, or the reversal above would no longer decide between equal
    // scores.
    std::ranges::stable_sort(all, std::greater(),
                             [](const PostedSkill& skill) { return skill.row->getScoreByLevel(skill.level); });
    std::map<int, int> taken;
    // The skills are counted from the best down, so whatever comes third or later in its group
    // goes: scores 5, 9 and 7 in one group leave 9 and 7.
    std::erase_if(all, [&](const PostedSkill& skill) { return ++taken[skill.row->group] > countingInAGroup; });
    return all;
}

int transPropertyNameToType(Ability ability) {
    switch (ability) {
    case Ability::Health:
        return SkillInfoData::SKILL_HP;
    case Ability::Range:
        return SkillInfoData::SKILL_ATKRANGE;
    case Ability::Damage:
        return SkillInfoData::SKILL_DAMAGE;
    case Ability::Speed:
        return SkillInfoData::SKILL_SPEED;
    default:
        return 0;
    }
}

double addOfSkills(const std::vector<PostedSkill>& counting, const BonusQuery& query) {
    const int stat = transPropertyNameToType(query.ability);
    const int effect =
        query.group == BonusQuery::GROUP_BUILDING ? SkillInfoData::SKILL_EFF_BUIL : SkillInfoData::SKILL_EFF_ARMY;
    double sum = 0;
    for (const PostedSkill& skill : counting) {
        // Without the test for 0, an ability that no skill raises would match rows whose `abiId`
        // is 0.
        if (stat != 0 && skill.row->effType == effect && skill.row->effId == query.type && skill.row->abiId == stat)
            sum += skill.row->amountAt(skill.level);
    }
    return sum;
}

void GeneralsBalance::add(Side side, const ByAbility& abilities, int percent) {
    // Sums build up over the calls, one for each general, with the percentage that this general
    // has against the target in question.
    auto& sums = side == Side::Attacker ? _attacking : _defending;
    for (const BattleAbility ability : AdmiralTypes::abilities)
        sums[ability] += pointsAgainst(abilities[ability], percent);
}

double GeneralsBalance::factor(BattleAbility ability, Side side) const {
    constexpr double ADJUST_NUMS_ATK[] = {1, 1, 1.2, 1.5}, ADJUST_NUMS_DEF[] = {2.5, 1, 1.2, 1.2};
    // Only the asking side's points are weighted, so both sides can lead at once. With 200 attack
    // points against 100, the attacker leads by 200 * 1 - 100 = 100 and the defender by 100 * 2.5
    // - 200 = 50.
    const double lead = side == Side::Attacker ? _attacking[ability] * ADJUST_NUMS_ATK[ability] - _defending[ability]
                                               : _defending[ability] * ADJUST_NUMS_DEF[ability] - _attacking[ability];
    // The divisor is at least 1, so a battle without generals gives 0 and no division by zero.
    return std::max(lead, 0.0) / std::max(sumOf(_attacking) + sumOf(_defending), 1.0);
}
