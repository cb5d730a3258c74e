/*
 * Builds the texts of the weapon centre as markup, from the weapon tables and the localised
 * strings. processComTip is the main path: it writes the head of a weapon's tip and lets effectsAt
 * choose, by the weapon's kind, what describes a level. The drop tips start from a scene's drop
 * entry and end in getString for bundles. Nothing is stored between calls; apart from tell, which
 * opens a popup, the functions just return strings.
 */
#include "features/weapons/WeaponTexts.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Formats.h"
#include "core/global/Qualities.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponExploring.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"

#include <charconv>

using namespace platform;

namespace {

std::string fightPointLine(int points) {
    return Locales::Get("fightPointTip", positional(points)) + "<br>";
}

// A signet has a row for each level, so a level without a row comes in as null and gives no text.
std::string linesOf(const SignetRow* signet) {
    return signet ? Locales::Get(signet->description) + "<br>" + fightPointLine(signet->fightPoint) : "";
}

// entry.component() and entry.book() are asked for only after the kind is known. What is neither
// component nor book is treated as a signet and looked up by group and level.
std::string effectsAt(const WeaponItemEntry& entry, int level) {
    if (entry.dropItem->kind == WeaponKind::Component)
        return WeaponTexts::getComponentAbilityDesc(entry.component(), level) +
               WeaponTexts::getComponentFightPointDesc(entry.component(), level);
    if (entry.dropItem->kind == WeaponKind::Book)
        return WeaponTexts::getBookAbilityDesc(entry.book(), level);
    return linesOf(weaponTables().getLevelDataByGroupAndLevel(entry.dropItem->group, level));
}

} // namespace

void WeaponTexts::tell(const std::string& key, Action onOk) {
    POPUPS::DisplayZerlbot(Locales::Get("weaponCenterTitle"), Locales::Get(key),
                           {.button = Locales::Get("btn_ok"), .action = std::move(onOk)});
}

// Only the listed codes have a text; others share the key that ends in -1. With the first prefix,
// 11 gives "weaponOptError11", but 8 is not listed and gives "weaponOptError-1". A new text needs
// its code added here.
std::string WeaponTexts::refusalKey(WeaponKind kind, int code) {
    static const struct {
        std::string prefix;
        std::vector<int> codes;
    } refusals[] = {{"weaponOptError", {1, 2, 3, 4, 5, 6, 7, 11}},
                    {"weaponSignetOptError_", {1, 2, 3, 4, 5, 6, 7, 8, 9}},
                    {"weaponBookOptError_", {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}}};
    // The kind is used as an index, so the rows above must stay in the order of the WeaponKind
    // values.
    const auto& [prefix, codes] = refusals[static_cast<int>(kind)];
    return prefix + std::to_string(std::ranges::count(codes, code) > 0 ? code : -1);
}

std::string WeaponTexts::colorOf(const WeaponFind& find) {
    // Eight hexadecimal digits are enough for 32 bits, so to_chars cannot run out of room. It
    // writes no terminator, hence the string is built up to the pointer it returns.
    char digits[8];
    const std::uint32_t color = GLOBAL::getColorByQuality(find.shownQuality());
    return "#" + std::string(digits, std::to_chars(digits, std::end(digits), color, 16).ptr);
}

std::string WeaponTexts::withTwoDecimals(double number) {
    char digits[32];
    const auto [end, error] = std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, 2);
    // A number too long for the buffer falls back to toText: 1e40 would need 41 digits before the
    // point, and the buffer holds 32 characters in all.
    return error == std::errc() ? std::string(digits, end) : toText(number);
}

std::string WeaponTexts::processComTip(const WeaponItemEntry& entry) {
    const WeaponRow& row = *entry.dropItem;
    const bool isAtTop = entry.checkIsMaxLv();
    // At the top level the aim stays at the present level, so no level past the last is looked up.
    // Below it, a weapon at level 3 shows its experience against that of level 4.
    const int aim = isAtTop ? entry.level() : entry.level() + 1;
    const std::string tip =
        Locales::Get("weaponComTipName", positional(colorOf(row), Locales::Get(row.name))) +
        Locales::Get("weaponComTipLevel", positional(entry.level(), isAtTop ? Locales::Get("weaponComTipMaxLv") : "")) +
        Locales::Get("weaponComTipExp", positional(entry.info.exp, weaponTables().getExpByLevel(row, aim))) +
        (row.kind == WeaponKind::Signet ? Locales::Get("emblemTipEffect") + "<br>"
                                        : Locales::Get("weaponComTipAbility")) +
        effectsAt(entry, entry.level());
    // The second block of effects would only repeat the first here, since aim equals the present
    // level.
    if (isAtTop)
        return tip;
    return tip + Locales::Get("weaponComTipNextLv") + "<font color='#b8c0c0'>" + effectsAt(entry, aim) + "</font>";
}

std::string WeaponTexts::getComponentAbilityDesc(const ComponentRow& component, int level) {
    std::string lines;
    for (const ComponentAbility& ability : componentAbilities) {
        // An ability that has no value at this level gets no line. The lines follow the order of
        // componentAbilities.
        if (const auto value = component.valueOf(ability, level)) {
            // Percentages always show two decimals, so 12.5 becomes "12.50%"; other amounts go
            // through FormatNumber.
            const std::string amount =
                value->isPercent ? withTwoDecimals(value->amount) + "%" : GLOBAL::FormatNumber(value->amount);
            lines += Locales::Get(ability.textKey, positional(amount));
        }
    }
    return lines;
}

std::string WeaponTexts::getComponentFightPointDesc(const ComponentRow& component, int level) {
    std::string lines;
    // The points come in lines of their own, which effectsAt places after all the ability lines.
    for (const int points : fightPointsOf(component, level, AssetManager::table<CombatPowerRow>()))
        lines += fightPointLine(points);
    return lines;
}

std::string WeaponTexts::getBookAbilityDesc(const BookRow& book, int level) {
    std::string lines;
    for (int ability = 0; const std::vector<int>* adds : book.adds()) {
        // The number in the key is the place of the list in adds(), so it must go up for empty
        // lists too. If the first list is empty and the second is not, the only line uses
        // "general_ability1".
        const std::string key = "general_ability" + std::to_string(ability++);
        // An empty list means that the book lacks this ability, and atLevel is not asked about it.
        if (!adds->empty())
            lines += Locales::Get(key) + " + " + GLOBAL::FormatNumber(atLevel(*adds, level)) + "<br>";
    }
    return lines;
}

std::string WeaponTexts::processItemTip(const WeaponDropConfigData& drop) {
    // A bundle is tested first. A drop without one must have its example set, as the next test
    // reads it.
    if (drop.bundle)
        return getString(*drop.bundle);
    if (drop.example->kind != WeaponKind::Component)
        return {};
    return Locales::Get("weaponComDescInfo", positional(Locales::Get("weaponQuality" + std::to_string(drop.quality))));
}

std::string WeaponTexts::getItemTip(int index) {
    const WeaponSearchSceneData* scene = WeaponCenterSystem::currentSceneData();
    return scene && index < std::ssize(scene->dropConfig) ? processItemTip(scene->dropConfig[index]) : "";
}

std::string WeaponTexts::getString(const WeaponDropData& bundle) {
    // Type 0 and types without data give an empty name, which keeps them out of the list below
    // even if their count is not 0.
    const auto unitName = [](int type) { return type != 0 && Units::dataOf(type) ? Units::dataOf(type)->name : ""; };
    const std::pair<std::string, int> contents[] = {
        {Locales::Get("metal_label"), bundle.metel},    {Locales::Get("oil_label"), bundle.oil},
        {Locales::Get("credits_label"), bundle.credit}, {Locales::Get("honor_label"), bundle.honor},
        {unitName(bundle.army1), bundle.count1},        {unitName(bundle.army2), bundle.count2}};
    std::vector<std::string> lines;
    for (const auto& [label, amount] : contents) {
        // With 500 metal, no oil and 3 of a known first unit, two lines are left.
        if (!label.empty() && amount != 0)
            lines.push_back(Locales::Get("activityGiftDesc", positional(label, amount)));
    }
    return join(lines, "<br>");
}

// The signet text takes three values and the other takes five, with a colour before each name. The
// order of the values has to match the places in the localised text.
std::string WeaponTexts::composed(const WeaponRow& main, const WeaponItemEntry& second) {
    const std::string mainName = Locales::Get(main.name), secondName = Locales::Get(second.dropItem->name);
    if (main.kind == WeaponKind::Signet)
        return Locales::Get("weaponEmblemBuildTip", positional(mainName, secondName, second.info.exp));
    return Locales::Get("weaponBuildTip",
                        positional(colorOf(main), mainName, colorOf(*second.dropItem), secondName, second.info.exp));
}

// gained takes the place of the second part's name and experience, since many parts may have gone
// in.
std::string WeaponTexts::composedAll(const WeaponRow& main, int gained) {
    if (main.kind == WeaponKind::Signet)
        return Locales::Get("weaponEmblemBuildAllTip", positional(Locales::Get(main.name), gained));
    return Locales::Get("weaponBuildAllTip", positional(colorOf(main), Locales::Get(main.name), gained));
}
