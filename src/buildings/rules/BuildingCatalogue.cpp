/*
 * Gathers the rows of four families into one table, indexed by type number and built once on first
 * use, and looks up types in it.
 */
#include "buildings/rules/BuildingCatalogue.h"

#include "buildings/rules/CatalogueRows.h"

#include <stdexcept>
#include <string>

namespace {

constexpr int buildingTypeCount = 46;

std::vector<BuildingProps> gatherRows() {
    using namespace CatalogueRows;
    std::vector<BuildingProps> rows(buildingTypeCount);
    for (const auto family : {economy, army, defence, unbuilt})
        for (BuildingProps& row : family()) {
            // Number 1 goes to index 0. A number outside 1 to 46 makes at throw.
            BuildingProps& place = rows.at(numberOf(row.id) - 1);
            // An unfilled place still has the id None, so another id here means a duplicate.
            if (place.id != BuildingType::None)
                throw std::logic_error("Two rows for building type " + std::to_string(numberOf(row.id)));
            place = std::move(row);
        }
    return rows;
}

} // namespace

std::span<const BuildingProps> BuildingCatalogue::rows() {
    static const std::vector<BuildingProps> rows = gatherRows();
    return rows;
}

const BuildingProps* BuildingCatalogue::find(BuildingType type) {
    const int number = numberOf(type);
    // Number 46 reads index 45, while 0 and 47 give null.
    return number >= 1 && number <= buildingTypeCount ? &rows()[number - 1] : nullptr;
}

const BuildingProps& BuildingCatalogue::of(BuildingType type) {
    const BuildingProps* row = find(type);
    if (!row)
        throw std::out_of_range("There is no building type " + std::to_string(numberOf(type)));
    return *row;
}
