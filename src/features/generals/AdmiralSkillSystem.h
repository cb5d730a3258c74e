#pragma once

#include "battle/rules/Bonus.h"
#include "features/generals/AdmiralOptData.h"
#include "features/generals/rules/AdmiralRules.h"

/// The skills of the posted generals: what they add to units and buildings, and what is said of them.
class AdmiralSkillSystem {
public:
    /// Chooses the skills that count for that player from now on: of each group the two with the highest score.
    static void processSkillData(const std::string& userId, const Generals& posted);
    /// Those that count for that player.
    static const std::vector<PostedSkill>& getSkillListById(const std::string& userId);
    /// An amount to add; the first step of the stats of units and buildings.
    static double getSkillAdd(const BonusQuery& query);
    /// Whose generals lead that side. Who attacks the own base has none.
    static const std::string& getCurrentUser(Side side);

    static std::string getName(const SkillInfoData& skill);
    static std::string getDesc(const SkillInfoData& skill, int level = 1);

    // The texts of tips, as markup.
    static std::string getColouredName(const SkillInfoData& skill);
    static std::string getSkillInfoTip(const SkillInfoData& skill, int level = 1);
    /// Empty if the table lacks the book's skill.
    static std::string getBookSkillInfoTip(const SkillBookInfoData& book);
    /// Empty for a general without a record.
    static std::string processTrainTip(const AdmiralOptData& general);
};
