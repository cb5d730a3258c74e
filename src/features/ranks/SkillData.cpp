/*
 * Turns rows of the skill tables into text for windows. Each `cardOf` looks a row up by id, gives
 * nothing if there is none, and words the rest from the row's buff: its type picks the localized
 * sentence, `targetNameOf` tells whom it serves and `amountTextOf` how much. No state is kept
 * between calls.
 */
#include "features/ranks/SkillData.h"

#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"

namespace {

/// By quality, from 0.
constexpr struct SkillTier {
    // Also goes into the skill's name, as the text's `level`.
    const char* letter;
    // Hexadecimal RGB without the `#`, which `inColourOf` adds.
    const char* colour;
} skillTiers[] = {{"S", "FF3300"}, {"S", "FF3300"}, {"A", "FF00FF"}, {"B", "00FFFF"}, {"C", "00FF00"},
                  {"D", "b0afaf"}, {"E", "FF3300"}, {"F", "FF3300"}, {"G", "FF3300"}};

std::string inColourOf(const SkillTier& tier, const std::string& text) {
    return "<font color='#" + std::string(tier.colour) + "'>" + text + "</font>";
}

// A positive fixed amount wins, so a buff that has both shows no percentage. `bufPer` is divided
// by 100 because it counts hundredths of a percent: 500 shows as 5%.
std::string amountTextOf(const RankBuff& buff) {
    return buff.bufNum > 0 ? platform::toText(buff.bufNum) : platform::toText(buff.bufPer / 100.0) + "%";
}

} // namespace

const RankSkillRow* MilitaryRankSkillData::getSkillDataById(int id) {
    return AssetManager::table<RankSkillRow>().find(&RankSkillRow::id, id);
}

std::optional<SkillCard> MilitaryRankSkillData::cardOf(int id) {
    const RankSkillRow* skill = getSkillDataById(id);
    if (!skill)
        return std::nullopt;
    // Clamped, so that a quality outside the array takes the nearest tier instead of reading past
    // its end: 12 becomes 8, the last one.
    const SkillTier& tier = skillTiers[std::clamp<int>(skill->quality, 0, std::size(skillTiers) - 1)];
    const RankBuff& buff = skill->buff;
    const std::string name =
        Locales::Get("military_skill_name_" + std::to_string(buff.type()),
                     {{"targetName", targetNameOf(buff.targetGroup, buff.targetID)}, {"level", tier.letter}});
    return SkillCard{.nameWithColor = inColourOf(tier, name),
                     .description = descriptionOf(buff),
                     .picture = "militaryRank/skills/" + skill->url,
                     .quality = inColourOf(tier, tier.letter)};
}

const MarshalSkillRow* MarshalSkillData::getSkillDataById(int id) {
    return AssetManager::table<MarshalSkillRow>().find(&MarshalSkillRow::id, id);
}

std::optional<SkillCard> MarshalSkillData::cardOf(int id) {
    const MarshalSkillRow* skill = getSkillDataById(id);
    if (!skill)
        return std::nullopt;
    // The name hangs on the skill's id, not on its buff's type, and `quality` stays empty.
    return SkillCard{.nameWithColor = Locales::Get("MarshalSkill_" + std::to_string(id)),
                     .description = descriptionOf(skill->buff),
                     .picture = "militaryRank/marshalSkill/" + skill->url};
}

const CombinationRow* CombinationEffectData::getSkillDataById(int id) {
    return AssetManager::table<CombinationRow>().find(&CombinationRow::id, id);
}

// An ability that has no number gives type 0, so its text is sought under `military_skill_desc_0`.
std::string descriptionOf(const RankBuff& buff) {
    return Locales::Get(
        "military_skill_desc_" + std::to_string(buff.type()),
        {{"targetName", targetNameOf(buff.targetGroup, buff.targetID)}, {"bufCount", amountTextOf(buff)}});
}

std::string targetNameOf(int group, int type) {
    // Type 0 means the whole group, so it must be caught before the number is taken for a
    // building.
    if (group == BonusQuery::GROUP_BUILDING)
        return type == 0 ? Locales::Get("building") : Buildings::nameOf(BuildingType{type});
    if (group < Units::GROUP_FOOT || group > Units::GROUP_AIR)
        return {};
    if (type == 0)
        return Locales::Get("unit_group_" + std::to_string(group));
    const Obj_unitData* unit = Units::dataOf(type);
    return unit ? unit->name : "";
}
