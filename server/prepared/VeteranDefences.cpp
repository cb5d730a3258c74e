// What the veteran's defences hold: mines before the four gates, manned bunkers, remade mortars and light power.

#include "base/defences/rules/Mines.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/base/Defences.h"

namespace server {
namespace {

constexpr int veteranMineLevel = 3;

/// On the grid. The last two are spent, and for one of those a charge is being made.
constexpr platform::Point veteranMinePlaces[] = {{-380, -60}, {-380, -20}, {-380, 20}, {360, -60}, {360, -20}, {360, 20},
                                                 {-60, -290}, {40, -290},  {-50, 275}, {30, 275},  {-10, -290}};

void layVeteranMines(Player& player) {
    player.mutable_base()->set_mine_level(veteranMineLevel);
    std::size_t toCome = std::size(veteranMinePlaces);
    for (const platform::Point place : veteranMinePlaces) {
        Building& mine = addBuilding(player, BuildingType::Mine, place, veteranMineLevel);
        mine.set_is_spent(--toCome < 2);
        if (toCome == 1)
            mine.set_arming_left(mines::PRODUCTIONTIME * 2 / 3);
    }
}

void manVeteranBunker(Player& player, const Building& bunker) {
    using Types = UnitTypes;
    for (const int type : {Types::UNIT_FOOT_SAW, Types::UNIT_FOOT_RIFLE, Types::UNIT_FOOT_RIFLE, Types::UNIT_FOOT_RIFLE})
        enlist(player, type, {}).set_bunker(bunker.id());
}

} // namespace

void giveVeteranDefences(Player& player) {
    constexpr int remakeLevels[] = {2, 0, 6, 4, 0, 3};
    std::size_t mortars = 0;
    for (Building& tower : *player.mutable_base()->mutable_buildings()) {
        if (typeOf(tower) == BuildingType::Bunker)
            manVeteranBunker(player, tower);
        else if (typeOf(tower) == BuildingType::Mortar)
            tower.set_remake_level(remakeLevels[mortars++ % std::size(remakeLevels)]);
        else if (typeOf(tower) == BuildingType::PrismTower)
            tower.set_light_power(lightPowerDataOf(tower).uplimit * 2 / 3);
    }
    layVeteranMines(player);
    player.set_light_power(120'000);
}

} // namespace server
