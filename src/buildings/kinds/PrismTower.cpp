#include "buildings/kinds/PrismTower.h"

#include "base/BASE.h"
#include "base/LightPowerData.h"
#include "core/GLOBAL.h"
#include "display/GMainDisplay.h"
#include "platform/scene/SceneSprite.h"

using namespace platform;

namespace {

constexpr int secondsBetweenDrains = 60;
constexpr Point prismMuzzle{0, -45};
constexpr Color powerLineColor{0x0099ff, 0.3};
constexpr int powerLineWidth = 3;

} // namespace

Building46::~Building46() {
    removePowerLine();
}

// ---- Light power ----

void Building46::processBuildingPlace(const BuildingRecord& record) {
    _lightPowerNum = record.lightPower;
    BuildingTower::processBuildingPlace(record);
}

void Building46::setLightPowerNum(int power) {
    _lightPowerNum = std::max(power, 0);
    Update();
}

void Building46::Tick() {
    if (_lightPowerNum > 0 && !GLOBAL::_catchup && ++_secondsLit % secondsBetweenDrains == 0)
        if (const LightPowerData::Row* row = LightPowerData::getItemByLv(_lvl))
            setLightPowerNum(_lightPowerNum - row->cost);
    BuildingTower::Tick();
}

// ---- Links ----

void Building46::LightTowerToLightTower() {
    for (Building46* other : otherPrismTowers()) {
        other->removePowerLine();
        if ((other->muzzle() - muzzle()).length() <= GLOBAL::chargePowerDistance)
            other->createPowerLine(muzzle());
    }
}

void Building46::endPreview() {
    for (Building46* other : otherPrismTowers())
        other->removePowerLine();
}

void Building46::createPowerLine(Point to) {
    static const auto bar = std::make_shared<Image>(powerLineWidth, powerLineWidth, powerLineColor);
    static const auto texture = std::make_shared<Texture>(bar, bar->rect());

    const Point way = to - muzzle();
    _powerLine = GMainDisplay::PROJECTILES_->addChild(SceneNode::create("power line"));
    _powerLine->addComponent<SceneSprite>().setTexture(texture);
    _powerLine->setPosition(muzzle() + way * 0.5);
    _powerLine->setRotation(std::atan2(way.y, way.x));
    _powerLine->setScaleX(way.length() / texture->width());
}

void Building46::removePowerLine() {
    if (_powerLine)
        std::exchange(_powerLine, nullptr)->dispose();
}

Point Building46::muzzle() const {
    return position() + prismMuzzle;
}

std::vector<Building46*> Building46::otherPrismTowers() const {
    std::vector<Building46*> others;
    for (const auto& [id, tower] : BASE::_buildingsTowers)
        if (Building46* prism = tower->as<Building46>(); prism && prism != this)
            others.push_back(prism);
    return others;
}
