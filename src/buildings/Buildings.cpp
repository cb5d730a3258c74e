/*
 * Answers questions about building types by joining the catalogue's rows with what changes during
 * play: texts, bonuses, the command centre's level, the extra counts from the server and whether
 * the worker is busy. Most answers are worked out afresh from a type and a level, with no building
 * needed. The one state held here is the list that owns buildings outside the lists of `BASE`;
 * `keep` and `release` must be paired around the time a building spends there. Opening the
 * catalogue window goes through one helper that checks the mode.
 */
#include "buildings/Buildings.h"

#include "base/yard/Buildings.h"
#include "battle/rules/Bonus.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "buildings/ExtraBuildings.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "core/global/SingleBuildings.h"
#include "core/text/Locales.h"
#include "features/BonusSources.h"
#include "platform/foundation/Containers.h"
#include "platform/graphics/ColorMatrix.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Each entry is an owning pointer, and may be the only one its building has.
std::vector<std::shared_ptr<BuildingBase>> unlistedBuildings;

// Type 7 with "name" looks up `building7_name`.
std::string catalogueText(BuildingType type, const std::string& what) {
    return Locales::getBuildingInfo("building" + std::to_string(numberOf(type)) + "_" + what);
}

// `None` tells `GetProperty` that no bonus applies to the stat and the catalogue's value stands.
Ability abilityOf(BuildingStat stat) {
    switch (stat) {
    case BuildingStat::Hp:
        return Ability::Health;
    case BuildingStat::Range:
        return Ability::Range;
    case BuildingStat::Damage:
        return Ability::Damage;
    default:
        return Ability::None;
    }
}

// Selected units are let go in every mode, even where the window then stays shut.
void openCatalogue(std::any arguments) {
    Units::Deselect();
    if (isHome())
        WindowManager::getInstance().openWindow(WindowManager::BuildingWindow, std::move(arguments));
}

// Most of the colour is drained before the channels are multiplied. The other way round, the tint
// itself would be washed out.
ColorMatrix dyed(double red, double green, double blue) {
    return ColorMatrix::saturation(0.3).then(ColorMatrix::multiplying(red, green, blue));
}

} // namespace

// ---- Buildings that are in no list ----

void Buildings::keep(BuildingBase& building) {
    // `shared_from_this` needs a building that a shared pointer already owns.
    unlistedBuildings.push_back(building.shared_from_this());
}

// May destroy the building if nothing else owns it, so a new owner has to take it before this
// call.
void Buildings::release(BuildingBase& building) {
    takeOut(unlistedBuildings, [&](const auto& kept) { return kept.get() == &building; });
}

// The list is emptied before the loop starts, so a `Clean` that calls `release` cannot change the
// vector being walked.
void Buildings::Clear() {
    for (const auto& building : std::exchange(unlistedBuildings, {}))
        building->Clean();
}

// ---- Words and values ----

std::string Buildings::nameOf(BuildingType type) {
    return catalogueText(type, "name");
}

std::string Buildings::descriptionOf(BuildingType type) {
    return catalogueText(type, "description");
}

std::string Buildings::pictureOf(BuildingType type, int level, PictureLook look) {
    // With 3 pictures, level 9 shows picture 3 and level 0 shows picture 1. The catalogue has to
    // give at least 1, as `std::clamp` needs its bounds in order.
    const int pictured = std::clamp(level, 1, BuildingCatalogue::of(type).pictures);
    const std::string name = std::to_string(numberOf(type)) + '_' + std::to_string(pictured);
    return "buildingbuttons/" + GLOBAL::getScreenString() + "big/" + name +
           (look == PictureLook::Locked ? "_locked_s.jpg" : "_s.jpg");
}

std::string_view Buildings::getAssetNameById(BuildingType type) {
    const BuildingProps* props = BuildingCatalogue::find(type);
    return props ? props->assetname : std::string_view();
}

double Buildings::GetProperty(BuildingType type, BuildingStat stat, int level, BuildingBase* building) {
    const BuildingProps* props = BuildingCatalogue::find(type);
    const double value = props ? BuildingRules::baseStat(*props, stat, level) : 0;
    const BonusQuery query{.ability = abilityOf(stat), .group = BonusQuery::GROUP_BUILDING, .type = numberOf(type)};
    // A base value of 0 is returned as it is, so bonuses never give a type a stat that its row
    // lacks.
    if (value == 0 || query.ability == Ability::None)
        return value;
    return toThousandths(withBonuses(value, query, bonusesOfBuildings(building)));
}

void Buildings::updateBuildEffect() {
    for (const auto& [id, building] : BASE::_buildingsAll)
        building->updateBufEffect();
}

// One that lies in storage can be set down without the worker, and a base without a worker never
// waits.
bool Buildings::waitsForWorker(BuildingType type) {
    const bool needsWorker = !BuildingCatalogue::of(type).noworker && BASE::BuildingStorageCount(type) == 0;
    return needsWorker && BASE::_worker && BASE::_worker->isBusy();
}

int Buildings::getQuantityLimitOfBld(BuildingType type) {
    // Without a command centre the limit is that of level 0.
    return getQuantityLimitOfBldAndLv(type, GLOBAL::_bTownhall ? GLOBAL::_bTownhall->_lvl : 0);
}

// An unknown type gets 0 even if the server has granted extra ones for its number.
int Buildings::getQuantityLimitOfBldAndLv(BuildingType type, int centreLevel) {
    const BuildingProps* props = BuildingCatalogue::find(type);
    if (!props)
        return 0;
    return BuildingRules::quantityLimit(*props, centreLevel, GlobalReference::getBldExtraLimit(numberOf(type)));
}

const ColorMatrix Buildings::COLOR_GREY_FILTER = ColorMatrix::grey();
const ColorMatrix Buildings::COLOR_GREEN_FILTER = dyed(0.75, 1.35, 0.7);
const ColorMatrix Buildings::COLOR_BLUE_FILTER = dyed(0.7, 1, 1.7);
const ColorMatrix Buildings::COLOR_PURPLE_FILTER = dyed(1.3, 0.75, 1.6);
const ColorMatrix Buildings::COLOR_ORANGE_FILTER = dyed(1.7, 1.05, 0.45);

const ColorMatrix* Buildings::getColorFilter(int quality) {
    // The order is the ranking: quality 3 takes `filters[2]`, blue. Qualities 0 and 6 fall outside
    // and give null.
    constexpr const ColorMatrix* filters[] = {&COLOR_GREY_FILTER, &COLOR_GREEN_FILTER, &COLOR_BLUE_FILTER,
                                              &COLOR_PURPLE_FILTER, &COLOR_ORANGE_FILTER};
    return quality >= 1 && quality <= std::ssize(filters) ? filters[quality - 1] : nullptr;
}

// ---- The build catalogue ----

void Buildings::Show() {
    openCatalogue({});
}

void Buildings::Show(BuildingType type) {
    // The group goes along with the type, so both parts of the arguments describe the same card.
    openCatalogue(BuildingWindowArguments{.label = BuildingCatalogue::of(type).group, .id = type});
}
