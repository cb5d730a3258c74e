#pragma once

// What the windows of ranks, gems and heroes have in common.

#include "features/ranks/SkillData.h"
#include "features/ranks/rules/Ranks.h"

namespace platform {
class Sprite;
}

/// A message of the assistant with one button, which closes it.
void tellInBox(std::string_view titleKey, const std::string& text);
/// Makes the part "helpBtn" show these texts.
void offerHelp(platform::Sprite& layout, const char* titleKey, const char* textKey);

/// Fills the symbol "skillCell", or empties it.
void showSkill(platform::Sprite& cell, const std::optional<SkillCard>& skill);

PromotionMeans ownPromotionMeans();
/// "1,200 merit" or "20 credits".
std::string priceText(RankPrice price);
