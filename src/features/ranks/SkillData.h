#pragma once

// The three tables of skills, and their rows in words. Each look-up gives nothing for an id that its table lacks.

#include "features/ranks/rules/RankSkills.h"

#include <optional>

/// A rank skill or a marshal skill as windows show it.
struct SkillCard {
    std::string nameWithColor; ///< that of its quality; a marshal skill has none
    std::string description;
    std::string picture;
    std::string quality; ///< its letter in its colour; a marshal skill has none

    std::string tip() const { return nameWithColor + "<br />" + description; }
};

class MilitaryRankSkillData {
public:
    static const RankSkillRow* getSkillDataById(int id);
    static std::optional<SkillCard> cardOf(int id);
};

class MarshalSkillData {
public:
    static const MarshalSkillRow* getSkillDataById(int id);
    static std::optional<SkillCard> cardOf(int id);
};

class CombinationEffectData {
public:
    static const CombinationRow* getSkillDataById(int id);
};

/// "Vehicles: +5% health."
std::string descriptionOf(const RankBuff& buff);
/// Of a group of units, of all buildings, or of one type among them; empty for what does not exist.
std::string targetNameOf(int group, int type);
