#include "server/base/Buildings.h"

namespace server {

Building* findBuilding(Player& player, int id) {
    auto& buildings = *player.mutable_base()->mutable_buildings();
    const auto found = std::find_if(buildings.begin(), buildings.end(), [id](auto& one) { return one.id() == id; });
    return found == buildings.end() ? nullptr : &*found;
}

wire::BuildingData describe(const Player&, const Building& building) {
    wire::BuildingData data;
    data.set_id(building.id());
    data.set_t(building.type());
    data.set_l(building.level());
    data.set_x(building.x());
    data.set_y(building.y());
    return data;
}

Goods storageCaps(const Player&) {
    return {.metal = 10000, .oil = 10000};
}

Goods whatFits(const Player& player, Goods goods) {
    const Goods caps = storageCaps(player);
    goods.metal = std::clamp<std::int64_t>(caps.metal - player.metal(), 0, goods.metal);
    goods.oil = std::clamp<std::int64_t>(caps.oil - player.oil(), 0, goods.oil);
    return goods;
}

} // namespace server
