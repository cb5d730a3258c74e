/*
 * Applies a marshal skill's buff and then its combination's.
 */
#include "features/ranks/rules/RankSkills.h"

double raisedByMarshal(const MarshalSkillRow* skill, const CombinationRow* combination, const BonusQuery& query,
                       double value, const std::function<bool(int general)>& isPosted) {
    if (!skill)
        return value;
    value = raisedBy({&skill->buff, 1}, query, value);
    // Builds on the raised value, so percentages compound: 100 with 10% and then 5% gives 115.5,
    // not 115.
    if (combination && combination->buff.matches(query) && isPosted(combination->admiral1) &&
        isPosted(combination->admiral2))
        value = raisedBy({&combination->buff, 1}, query, value);
    return value;
}
