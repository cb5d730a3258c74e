#pragma once

#include "buildings/rules/BuildingCatalogue.h"

#include <memory>
#include <string>

class BuildingBase;
namespace platform {
struct ColorMatrix;
}

enum class PictureLook { Plain, Locked };

/// The catalogue as the player meets it: in words, with the bonuses in force, and as buildings.
class Buildings {
public:
    /// A building that is on no base yet, to be set up from a record or placed. Null for a type that cannot stand.
    static std::shared_ptr<BuildingBase> make(BuildingType type);

    /// The row of type n is element n - 1. Every base has the same.
    static std::span<const BuildingProps> _yardProps() { return BuildingCatalogue::rows(); }

    // The lists of `BASE` own the buildings. The one being placed and the scrap heaps are in none, and are owned here.
    static void keep(BuildingBase& building);
    static void release(BuildingBase& building);
    /// Takes them off the map, when the base is left.
    static void Clear();

    /// Both are empty for a number that is no type.
    static std::string nameOf(BuildingType type);
    static std::string descriptionOf(BuildingType type);
    /// A path for the `ImageCache`. Only a few types have pictures for their higher levels.
    static std::string pictureOf(BuildingType type, int level = 1, PictureLook look = PictureLook::Plain);

    /// What a type's art is named after; empty for a number that is no type.
    static std::string_view getAssetNameById(BuildingType type);

    /// The catalogue's value after all bonuses, to three decimals; 0 where it has none. Only with a building do the
    /// defence drawings count that are fitted to it.
    static double GetProperty(BuildingType type, BuildingStat stat, int level = 1, BuildingBase* building = nullptr);
    /// Makes every building take up a change of the bonuses.
    static void updateBuildEffect();

    /// Whether one cannot be begun now because the worker is busy.
    static bool waitsForWorker(BuildingType type);
    /// How many may stand with the present command centre, or with one of that level.
    static int getQuantityLimitOfBld(BuildingType type);
    static int getQuantityLimitOfBldAndLv(BuildingType type, int centreLevel);

    /// The tint of a defence drawing's quality, from 1 (grey) to 5 (orange); null for any other.
    static const platform::ColorMatrix* getColorFilter(int quality);
    static const platform::ColorMatrix COLOR_GREY_FILTER, COLOR_GREEN_FILTER, COLOR_BLUE_FILTER, COLOR_PURPLE_FILTER,
        COLOR_ORANGE_FILTER;

    /// Opens the build catalogue, on the own base only.
    static void Show();
    /// The same at the card of this type.
    static void Show(BuildingType type);
};

/// What the build catalogue is opened with when it is to show one card.
struct BuildingWindowArguments {
    BuildingGroup label = BuildingGroup::Resources;
    BuildingType id = BuildingType::None;
};

namespace GLOBAL {

/// Has the catalogue ready for the base that comes.
inline void SetBuildingProps() {
    Buildings::_yardProps();
}

} // namespace GLOBAL
