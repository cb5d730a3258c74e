/*
 * Turns a general into coloured markup and fills the parts of a layout that show one. Children of
 * the artwork are found by names ending in a number, and the same number of an ability or a kind
 * of target also picks the text, so artwork, texts and tables must count alike. Colours and glows
 * follow the shown quality, which takes training into account.
 */
#include "features/generals/AdmiralResLogic.h"

#include "core/global/Qualities.h"
#include "core/text/Locales.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/rules/AdmiralRules.h"
#include "features/weapons/BookSystem.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

#include <sstream>

using namespace platform;

namespace {

std::string inYellow(const std::string& text) {
    return AdmiralResLogic::inColour("#FFFF00", text);
}

// With an `effId` of 3 this is "general/skillUnitIcons/3d.png" for a skill of type
// `SKILL_EFF_BUIL`, and "general/skillUnitIcons/3.png" for others. The letter keeps equal numbers
// of the two apart.
std::string targetPictureOf(const SkillInfoData& skill) {
    const char* kind = skill.effType == SkillInfoData::SKILL_EFF_BUIL ? "d" : "";
    return "general/skillUnitIcons/" + std::to_string(skill.effId) + kind + ".png";
}

} // namespace

// ---- Markup ----

std::string AdmiralResLogic::colourOf(int quality) {
    std::ostringstream colour;
    // The program's locale might put separators between the digits, which would break the colour
    // in the markup.
    colour.imbue(std::locale::classic());
    colour << '#' << std::hex << GLOBAL::getColorByQuality(quality);
    return colour.str();
}

std::string AdmiralResLogic::inColour(const std::string& colour, const std::string& text) {
    return "<font color=\"" + colour + "\">" + text + "</font>";
}

std::string AdmiralResLogic::getNameDesc(const AdmiralOptData& general) {
    return inColour(colourOf(general.shownQuality()), general.dataBase->getName());
}

std::string AdmiralResLogic::getNameByTrainLevelDesc(int trainLevel, int quality, const std::string& name) {
    return inColour(colourOf(shownQuality(quality, trainLevel)), name);
}

std::string AdmiralResLogic::processAntiAbilityTextLevelContent(int percent) {
    // The limits must stay in falling order, as the first one reached decides: 92 misses 100 and
    // 95 but reaches 90, which gives "B". A negative percent reaches none and gives an empty text.
    constexpr std::pair<int, const char*> grades[] = {{100, "S"}, {95, "A"}, {90, "B"}, {85, "C"}, {0, "D"}};
    const auto grade = std::ranges::find_if(grades, [&](const auto& each) { return percent >= each.first; });
    return grade == std::end(grades) ? "" : grade->second;
}

std::string AdmiralResLogic::getAntiAbilityText(const AdmiralOptData& general, int target) {
    // The target is used as an index without a check, so it must be one of the kinds that the
    // table has.
    const std::string grade = processAntiAbilityTextLevelContent(general.dataBase->antiAbilities()[target]);
    return Locales::Get("admiralInfoTipToAbi" + std::to_string(target), positional(grade));
}

std::string AdmiralResLogic::getAbilityTip(BattleAbility ability, const std::string& between) {
    const std::string number = std::to_string(ability);
    return Locales::Get("general_abilityTip", positional(inYellow(Locales::Get("general_ability_effect" + number)))) +
           between + Locales::Get("general_abilityPoint", positional(Locales::Get("general_ability" + number)));
}

// ---- Parts of a layout ----

void AdmiralResLogic::showPortrait(Holder& holder, const AdmiralOptData* general) {
    RemotePicture::show(holder, general ? general->dataBase->portrait() : "");
    // Without a general the glow has to go as well, or an emptied holder would keep that of the
    // one before.
    general ? processHeadFilter(holder, *general) : setGlow(holder, 0);
}

void AdmiralResLogic::setGlow(DisplayObject& object, int quality) {
    const GlowFilter* glow = GLOBAL::getColorGFByQuality(quality);
    // The filters are set as a whole, so a new glow takes the place of the old one instead of
    // adding to it.
    object.setFilters(glow ? Filters{*glow} : Filters{});
}

void AdmiralResLogic::processAbilityContent(Sprite& artwork, const AdmiralOptData& general, const BooksOf& books) {
    // The books count only for a posted general. Leaving them out takes an absent `books`; an
    // empty id is still a value and brings them in.
    const ByAbility adds = books && general.isPosted() ? BookSystem::getAbilityAdd(*books) : ByAbility{};
    for (const BattleAbility ability : AdmiralTypes::abilities) {
        const std::string number = std::to_string(ability);
        // With an ability of 120 and 15 from books, the field shows "120 + 15" with the addition
        // in yellow. Without an addition it shows just "120".
        const std::string add = adds[ability] > 0 ? inYellow(" + " + std::to_string(adds[ability])) : "";
        artwork.get<TextField>("abilityName" + number).setText(Locales::Get("admiralAbility" + number, positional("")));
        artwork.get<TextField>("abilityValue" + number).setHtmlText(std::to_string(general.abilities()[ability]) + add);
    }
}

void AdmiralResLogic::processAntiAbilityTextContent(Sprite& artwork, const AdmiralOptData& general) {
    for (int target = 0; target < AdmiralTypes::targetKinds; ++target)
        artwork.get<TextField>("toAbility" + std::to_string(target)).setHtmlText(getAntiAbilityText(general, target));
}

void AdmiralResLogic::processSkillContent(Sprite& artwork, const AdmiralOptData& general) {
    // The number of slots follows the shown quality, so training can change it.
    const int slots = admiralTables().getSkillNumByQuality(general.shownQuality());
    const auto skills = general.skillData();
    for (int i = 0; i < AdmiralTypes::skillSlots; ++i) {
        auto& slot = artwork.get<Sprite>("skillLite" + std::to_string(i));
        // Slots are filled even when hidden, and those without a skill are emptied, so a layout
        // that is used again keeps nothing of the general before.
        slot.setVisible(i < slots);
        if (i < std::ssize(skills))
            processSkillIcon(slot, skills[i].dataBase, skills[i].level);
        else
            processSkillIcon(slot, nullptr);
    }
}

void AdmiralResLogic::processSkillIcon(Sprite& slot, const SkillInfoData* skill, int level) {
    // A skill may have no icon of its own; then only the picture of its target shows.
    const bool hasIcon = skill && !skill->skillIcon.empty();
    RemotePicture::show(slot.get<Holder>("image"), skill ? targetPictureOf(*skill) : "");
    RemotePicture::show(slot.get<Holder>("skillIcon"), hasIcon ? "general/skillIcons/" + skill->skillIcon : "");
    setGlow(slot.get("image"), skill ? skill->quality : 0);
    slot.get<TextField>("lv_tf").setText(skill ? "LV" + std::to_string(level) : "");
    // The button to add a skill belongs to empty slots only.
    slot.get("addSkillBtn").setVisible(!skill);
}

void AdmiralResLogic::processTrainPanel(Sprite& badge, const AdmiralOptData& general) {
    // The record is tested first, so `checkHasTrain` is asked only about generals who have one.
    // The level is written even if the badge is hidden.
    badge.setVisible(general.serverData && AdmiralSystem::checkHasTrain(general));
    badge.get<TextField>("level_txt").setText(std::to_string(general.trainLevel()));
}
