/*
 * Decides whether an event earns a story by returning a picture name, or nothing if it does not.
 * Units and buildings mostly build the name from type and level, with tables for the exceptions;
 * mines and gifts pick from a short list by number.
 */
#include "features/social/rules/FeedRows.h"

#include "platform/foundation/Strings.h"

#include <algorithm>
#include <map>
#include <set>

using std::to_string;

namespace {

// The levels that earn a story, by building type. A type that is not listed never gets one, and a
// new level has to be entered here before a picture for it can be found.
const std::map<int, std::set<int>> feedLevelsOfBuildings{
    {1, {5, 10}},     {2, {5, 10}},     {3, {5, 10}},     {4, {5, 10}},       {5, {1, 5}},      {6, {5, 10}},
    {9, {1}},         {11, {2}},        {13, {1, 5, 10}}, {14, {2, 3, 4, 5}}, {19, {1, 5, 10}}, {20, {1, 5, 10}},
    {21, {5, 10}},    {22, {1, 5}},     {23, {1, 5, 10}}, {25, {1, 5, 10}},   {26, {1, 5, 10}}, {29, {5, 10}},
    {30, {1, 5, 10}}, {31, {1, 5, 10}}, {45, {5, 10}},    {46, {5, 10}},
};

/// By type and level: those that do not follow the pattern.
const std::map<std::pair<int, int>, const char*> oddBuildingPictures{
    {{3, 5}, "bld3_lvl10_1.jpg"},
    {{3, 10}, "bld3_lvl5_1.jpg"},
    {{5, 1}, "bld5_lvl1.png"},
    {{5, 5}, "bld5_lvl1.png"},
    {{9, 1}, "bld9_lvl1.png"},
    {{11, 2}, "bld11_lvl1_1.jpg"},
    {{19, 10}, "bld19_lvl5_1.jpg"},
    {{20, 5}, "bld20_lvl1_1.jpg"},
    {{20, 10}, "bld20_lvl5_1.jpg"},
    {{21, 10}, "bld21_lvl10_3.jpg"},
    {{22, 1}, "Bunker_Streampost_lvl1.png"},
    {{22, 5}, "Bunker_Streampost_lvl5.png"},
    {{31, 10}, "bld31_lvl1_1.jpg"},
    {{45, 5}, "bld21_lvl5_1.jpg"},
    {{45, 10}, "bld21_lvl10_3.jpg"},
    {{46, 5}, "bld21_lvl5_1.jpg"},
    {{46, 10}, "bld21_lvl10_3.jpg"},
};

/// The pictures of these units are numbered in this order from 75 on, two for each.
constexpr int numberedUnits[] = {10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 24, 25, 26, 23, 27};

// Numbers count from 1, so with four pictures 1 to 4 give a name, and 0 or 5 give none.
std::optional<std::string> nthPicture(std::initializer_list<const char*> pictures, int number) {
    if (number < 1 || number > std::ssize(pictures))
        return std::nullopt;
    return std::data(pictures)[number - 1];
}

} // namespace

std::optional<std::string> unitFeedPicture(int type, int level, const std::string& title) {
    constexpr int rifleman = 2, lastType = 28, unlocked = 1, perfected = 8, firstNumber = 75;
    // Type 2 has a story only at level 8, the other types up to 28 at 1 and 8. Type 2 at level 1
    // therefore gives none.
    if (type < rifleman || type > lastType || !(level == perfected || (level == unlocked && type != rifleman)))
        return std::nullopt;
    const int* numbered = std::ranges::find(numberedUnits, type);
    // Of the types let through, 2 to 9 and 28 are not in the list and get a name by pattern, such
    // as "unit2_lvl8_1_1.jpg".
    if (numbered == std::end(numberedUnits))
        return "unit" + to_string(type) + "_lvl" + to_string(level) + "_1_1.jpg";
    // The place in the list counts, not the type: 10 stands first and has 75 and 76, while 23
    // stands at index 16 and has 75 + 32 = 107, and 108 when perfected. Reordering the list would
    // shift the pictures.
    const auto number = firstNumber + 2 * (numbered - numberedUnits) + (level == perfected);
    // The title loses its exclamation marks and gets hyphens for spaces: "New Unit!" for type 10
    // at level 1 gives "75_New-Unit.png".
    return to_string(number) + '_' + platform::replaceAll(platform::replaceAll(title, "!", ""), " ", "-") + ".png";
}

std::optional<std::string> buildingFeedPicture(int type, int level) {
    const auto levels = feedLevelsOfBuildings.find(type);
    // This comes before the odd names, so an entry there has no effect unless its level is also
    // listed for the type.
    if (levels == feedLevelsOfBuildings.end() || !levels->second.contains(level))
        return std::nullopt;
    if (const auto odd = oddBuildingPictures.find({type, level}); odd != oddBuildingPictures.end())
        return odd->second;
    // Type 1 at level 5 follows the pattern and gives "bld1_lvl5_1.jpg".
    return "bld" + to_string(type) + "_lvl" + to_string(level) + "_1.jpg";
}

std::optional<std::string> mineFeedPicture(int mine) {
    return nthPicture(
        {"Flatiron_Mine_90x90.png", "Claymore_Mine_90x90.png", "Betty_L_streampost.jpg", "ShapeCharge_90x90.png"},
        mine);
}

std::optional<std::string> giftFeedPicture(int resource) {
    // Gifts have no pictures of their own here; they borrow names that buildings use.
    return nthPicture({"bld3_lvl10_1.jpg", "bld2_lvl10_1.jpg"}, resource);
}
