#pragma once

#include "features/generals/AdmiralOptData.h"

namespace platform {
class DisplayObject;
class Holder;
class Sprite;
} // namespace platform

/// What all views of a general share: name, portrait, abilities, skills, and the tips.
class AdmiralResLogic {
public:
    // ---- Markup ----

    /// "#12bff8"
    static std::string colourOf(int quality);
    static std::string inColour(const std::string& colour, const std::string& text);
    /// The name in the colour of the quality.
    static std::string getNameDesc(const AdmiralOptData& general);
    /// The same, where only the figures of a rank list are at hand.
    static std::string getNameByTrainLevelDesc(int trainLevel, int quality, const std::string& name);
    /// "S" for the best, then "A" to "D".
    static std::string processAntiAbilityTextLevelContent(int percent);
    static std::string getAntiAbilityText(const AdmiralOptData& general, int target);
    /// What the ability does, and what a point adds to it.
    static std::string getAbilityTip(BattleAbility ability, const std::string& between);

    // ---- Parts of a layout ----

    /// With its glow. Null empties the holder.
    static void showPortrait(platform::Holder& holder, const AdmiralOptData* general);
    static void processHeadFilter(platform::DisplayObject& portrait, const AdmiralOptData& general) {
        setGlow(portrait, general.shownQuality());
    }
    /// A quality that does not exist takes the glow away.
    static void setGlow(platform::DisplayObject& object, int quality);

    /// Whose weapon books are shown beside the abilities of a posted general; the empty id is the own.
    using BooksOf = std::optional<std::string>;
    /// Fills `abilityName0` and `abilityValue0`, and so on.
    static void processAbilityContent(platform::Sprite& artwork, const AdmiralOptData& general,
                                      const BooksOf& books = "");
    /// Fills `toAbility0` to `toAbility3`.
    static void processAntiAbilityTextContent(platform::Sprite& artwork, const AdmiralOptData& general);
    /// Fills as many of `skillLite0` to `skillLite4` as the general has slots, and hides the others.
    static void processSkillContent(platform::Sprite& artwork, const AdmiralOptData& general);
    /// Null shows an empty slot.
    static void processSkillIcon(platform::Sprite& slot, const SkillInfoData* skill, int level = 1);
    /// The badge shows only for an owned general who can be trained.
    static void processTrainPanel(platform::Sprite& badge, const AdmiralOptData& general);

    // ---- Tips (AdmiralTips.cpp). One of each kind shows at a time, until the next press. ----

    static void showAdmiralInfoTip(platform::DisplayObject& anchor, const AdmiralOptData& general,
                                   const BooksOf& books = "");
    static void showSkillInfoTip(platform::DisplayObject& anchor, const AdmiralOptData& general,
                                 const AdmiralSkillOptData& skill);
    static void hideAdmiralInfoTip();
    static void hideSkillInfoTip();
    /// In words: what the ability does, or how far the general's training is.
    static void showAbilityInfoTip(platform::DisplayObject& anchor, BattleAbility ability);
    static void showAbilityInfoTip(platform::DisplayObject& anchor, const AdmiralOptData& general);
};
