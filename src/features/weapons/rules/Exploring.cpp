/*
 * Prices an exploration and tells the table reader how the columns of the drop, drop configuration
 * and scene tables map to fields. priceOf works on the options that the scene's columns fill.
 */
#include "features/weapons/rules/Exploring.h"

namespace {

// A scene's options lie inside an array, which a plain member pointer cannot reach. The index and
// member are therefore template arguments, and each instance is a function that can stand in a
// column list.
template <int option, int WeaponSearchSceneData::Option::*member>
bool readOption(std::string_view cell, WeaponSearchSceneData& scene) {
    return readCell(cell, scene.options[option].*member);
}

} // namespace

ExplorePrice WeaponSearchSceneData::priceOf(int option, int cardsHeld) const {
    // The names bind in the order in which Option declares its members, so reordering them there
    // would change the price without an error.
    const auto [count, credit, shownPrice] = options.at(option);
    // An offer without a count is empty; returning here also keeps the division below from
    // dividing by zero.
    if (count <= 0)
        return {};
    // Each card takes off the price of one exploration. For 10 at 100 credits, 3 cards leave 70;
    // 12 cards would give -20, so the price is held at 0 and only 10 cards are used.
    const std::int64_t left = credit - std::int64_t{credit / count} * cardsHeld;
    return {.count = count, .credits = int(std::max<std::int64_t>(left, 0)), .cards = std::min(cardsHeld, count)};
}

Columns<WeaponDropData> WeaponDropData::columns() {
    using Row = WeaponDropData;
    // quality belongs to a base, so its member pointer is passed through inherited to fit Row.
    return withIdentity<Row>({{"quality", inherited<Row>(&Row::quality)},
                              {"metel", &Row::metel},
                              {"oil", &Row::oil},
                              {"honor", &Row::honor},
                              {"credit", &Row::credit},
                              {"exploit", &Row::exploit},
                              {"army1", &Row::army1},
                              {"count1", &Row::count1},
                              {"army2", &Row::army2},
                              {"count2", &Row::count2},
                              {"item1", &Row::item1},
                              {"itemcount1", &Row::itemcount1},
                              {"item2", &Row::item2},
                              {"itemcount2", &Row::itemcount2}});
}

Columns<WeaponDropConfigData> WeaponDropConfigData::columns() {
    using Row = WeaponDropConfigData;
    // bundle and example, which the item tips read, are not columns and have to be set apart from
    // this list.
    return {{"sceneId", &Row::sceneId}, {"dropType", &Row::dropType},     {"dropId", &Row::dropId},
            {"quality", &Row::quality}, {"emblemlvl", &Row::emblemlvl},   {"bookQuality", &Row::bookQuality},
            {"chance", &Row::chance},   {"freechance", &Row::freechance}, {"broadcast", &Row::broadcast}};
}

Columns<WeaponSearchSceneData> WeaponSearchSceneData::columns() {
    using Row = WeaponSearchSceneData;
    // The columns count from 1 and the options from 0, so "credit2" fills options[1].
    return {{"id", &Row::id},
            {"name", &Row::name},
            {"maxCount", &Row::maxCount},
            {"reloadTime", &Row::reloadTime},
            {"count1", readOption<0, &Option::count>},
            {"count2", readOption<1, &Option::count>},
            {"count3", readOption<2, &Option::count>},
            {"credit1", readOption<0, &Option::credit>},
            {"credit2", readOption<1, &Option::credit>},
            {"credit3", readOption<2, &Option::credit>},
            {"disCost1", readOption<0, &Option::disCost>},
            {"disCost2", readOption<1, &Option::disCost>},
            {"disCost3", readOption<2, &Option::disCost>},
            {"useItem", &Row::useItem},
            {"buyItemID", &Row::buyItemID}};
}
