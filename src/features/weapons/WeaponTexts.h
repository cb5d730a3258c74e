#pragma once

#include "core/Action.h"
#include "features/weapons/rules/Exploring.h"
#include "features/weapons/rules/Weapons.h"

#include <string>

/// What the weapon centre says. All of it is markup.
namespace WeaponTexts {

/// Lets the assistant say the text of the key. An action that is given calls `POPUPS::Next` itself.
void tell(const std::string& key, Action onOk = {});
/// The key for `ret` of an operation's answer.
std::string refusalKey(WeaponKind kind, int code);

/// "#f7b413", by its quality.
std::string colorOf(const WeaponFind& find);
/// "1.50"
std::string withTwoDecimals(double number);

/// Name, level, experience, and what the weapon does now and at its next level.
std::string processComTip(const WeaponItemEntry& entry);
inline std::string processEmblemTip(const WeaponItemEntry& entry) {
    return processComTip(entry);
}
// Each ability at that level has a line: what it does, and what that is worth in fight points.
std::string getComponentAbilityDesc(const ComponentRow& component, int level);
std::string getComponentFightPointDesc(const ComponentRow& component, int level);
std::string getBookAbilityDesc(const BookRow& book, int level);
/// What a possible drop of a scene stands for; empty for signets and books.
std::string processItemTip(const WeaponDropConfigData& drop);
/// The same of the current scene's drop at that place; empty beyond the last.
std::string getItemTip(int index);
/// The contents of a bundle, a line each. Items and exploit are not listed.
std::string getString(const WeaponDropData& bundle);

/// The results of composing, for the main part as it was before.
std::string composed(const WeaponRow& main, const WeaponItemEntry& second);
std::string composedAll(const WeaponRow& main, int gained);

} // namespace WeaponTexts
