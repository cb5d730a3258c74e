/*
 * Lets prism towers shoot alone or as a group. A lit tower that feeds no other gathers the lit
 * towers in reach when it fires; each of them notes the shooter in _fedTower, shows a line to it
 * and adds to the damage of that one shot. Feeders hold their own fire until the bond is
 * cancelled, which Update does when the shooter falls or comes under work. Tick drains the light
 * power, and a tower without any neither fires nor feeds.
 */
#include "buildings/kinds/PrismTower.h"

#include "base/defences/rules/LightPower.h"
#include "base/yard/Buildings.h"
#include "battle/effects/ProjectileData.h"
#include "battle/units/Unit.h"
#include "core/global/Modes.h"
#include "core/tables/AssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/SceneSprite.h"

#include <utility>

using namespace platform;

namespace {

constexpr int secondsBetweenDrains = 60;
constexpr Point prismMuzzle{0, -45};
constexpr Color powerLineColor{0x0099ff, 0.3};
constexpr int powerLineWidth = 3;

LightPowerData lightPowerAt(int level) {
    return LightPowerData::getItemByLv(AssetManager::table<LightPowerData>(), level);
}

/// About as long as a beam of that length is under way.
Duration lineTimeFor(double beamLength) {
    constexpr std::chrono::duration<double, std::milli> step{16.5};
    // At a speed of 30, a beam of 300 takes 10 steps, or 165 ms.
    const double steps = beamLength / projectileData(ProjectileType::BULLET_PRISIMTOWER).maxSpeed;
    return std::chrono::duration_cast<Duration>(step * steps);
}

} // namespace

Building46::~Building46() {
    // The line hangs in the projectile layer, not under the tower, so it would outlast it.
    removePowerLine();
}

// ---- Light power ----

void Building46::processBuildingPlace(const BuildingRecord& record) {
    // Set before the base class places the tower, so that lacksPower() already gives the right
    // answer there.
    _lightPowerNum = record.lightPower;
    BuildingTower::processBuildingPlace(record);
}

void Building46::setLightPowerNum(int power) {
    _lightPowerNum = std::max(power, 0);
    Update();
}

void Building46::Tick() {
    // The count goes up only while the tower is lit and the game isn't catching up, as the tests
    // before it cut it short. At a cost of 5, a store of 12 goes to 7, 2 and then 0.
    if (_lightPowerNum > 0 && !GLOBAL::_catchup && ++_secondsLit % secondsBetweenDrains == 0)
        setLightPowerNum(_lightPowerNum - lightPowerPerMinute());
    BuildingTower::Tick();
}

int Building46::lightPowerLimit() const {
    return lightPowerAt(_lvl).uplimit;
}

int Building46::lightPowerPerMinute() const {
    return lightPowerAt(_lvl).cost;
}

// ---- Fire. The first tower of a group to shoot makes the others its feeders. ----

void Building46::Fire(Unit& unit) {
    if (_fedTower || !isLit())
        return;
    const double added = startFindTowerPower(lineTimeFor((aimAt(unit) - muzzle()).length()));
    fireGun(unit, ProjectileType::BULLET_PRISIMTOWER, muzzle(), wholePartInt(added));
}

double Building46::startFindTowerPower(Duration lineTime) {
    double added = 0;
    for (Building46* other : otherPrismTowers()) {
        // A tower that already feeds this one passes, so its line and timer are renewed with each
        // shot; one bound to another shooter is left alone.
        const bool feedsAnother = other->_fedTower && other->_fedTower != this;
        if (!other->isLit() || !isInReachOf(*other) || feedsAnother)
            continue;
        other->prisimTowerAddTower(*this, lineTime);
        // Two feeders with a damage of 100 and a share of 30 percent add 60.
        added += other->_damage * GLOBAL::lightTowerAddDamagePer / 100;
    }
    return added;
}

void Building46::prisimTowerAddTower(Building46& shooter, Duration lineTime) {
    // This outlives the line: when the timer takes the line down, the tower is still a feeder.
    _fedTower = &shooter;
    createPowerLine(shooter.muzzle());
    _lineTimer.once(lineTime, [this] {
        removePowerLine();
        if (std::exchange(_canCancelLightTowerState, false))
            cancelLightTowerState();
    });
}

void Building46::cancelLightTowerState() {
    for (Building46* other : otherPrismTowers())
        if (other->_fedTower == this)
            other->cancelAddPowerState();
}

/// In ruins or under work a tower lets go of its feeders, which may then shoot. When one falls for the first time, the
/// whole group forms anew.
void Building46::Update(Force force) {
    BuildingTower::Update(force);
    // The mark is set only at zero health, since that is tested first. The first fall frees every
    // other tower, this one's feeders among them, so the second branch can be left out then.
    if (_hp == 0 && !std::exchange(_hasFallen, true))
        std::ranges::for_each(otherPrismTowers(), &Building46::cancelAddPowerState);
    else if (_hp == 0 || isUnderWork())
        cancelLightTowerState();
}

// ---- Links ----

void Building46::LightTowerToLightTower() {
    for (Building46* other : otherPrismTowers()) {
        // Old lines go first, so a tower that is now out of reach keeps none.
        other->removePowerLine();
        if (isInReachOf(*other))
            other->createPowerLine(muzzle());
    }
}

void Building46::endPreview() {
    for (Building46* other : otherPrismTowers())
        other->removePowerLine();
}

void Building46::createPowerLine(Point to) {
    // One small texture serves all lines and is stretched to length: a line of 150 needs a scale
    // of 50. The node therefore sits halfway between the two muzzles.
    static const auto bar = std::make_shared<Image>(powerLineWidth, powerLineWidth, powerLineColor);
    static const auto texture = std::make_shared<Texture>(bar, bar->rect());

    removePowerLine();
    const Point way = to - muzzle();
    _powerLine = GMainDisplay::PROJECTILES_->addChild(SceneNode::create("power line"));
    _powerLine->addComponent<SceneSprite>().setTexture(texture);
    _powerLine->setPosition(muzzle() + way * 0.5);
    _powerLine->setRotation(std::atan2(way.y, way.x));
    _powerLine->setScaleX(way.length() / texture->width());
}

void Building46::removePowerLine() {
    // The pointer is cleared as the node is disposed of, so calling this twice does no harm.
    if (_powerLine)
        std::exchange(_powerLine, nullptr)->dispose();
}

Point Building46::muzzle() const {
    return position() + prismMuzzle;
}

bool Building46::isInReachOf(const Building46& other) const {
    return (other.muzzle() - muzzle()).length() <= GLOBAL::chargePowerDistance;
}

// The pointers are not owning; use them at once and don't store them.
std::vector<Building46*> Building46::otherPrismTowers() const {
    std::vector<Building46*> others;
    for (const auto& [id, tower] : BASE::_buildingsTowers)
        if (Building46* prism = tower->as<Building46>(); prism && prism != this)
            others.push_back(prism);
    return others;
}
