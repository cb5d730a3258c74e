// A unit goes from the army's records into the bucket, where its housing is counted, and from there onto the map.
#include "battle/attacks/AttackDeployment.h"

#include "base/rules/Yard.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackLog.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/DROPZONE.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Heading.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "battle/units/UnitsStats.h"
#include "core/ABTest.h"
#include "core/global/Armies.h"
#include "core/global/Outposts.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/Layers.h"
#include "ui/TextTipManager.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace {

// Sharing ownership keeps a unit alive until `sendDropArmy` has reported it, even if it falls
// before that.
std::vector<std::shared_ptr<Unit>> dropUnits; ///< not yet reported
ByUnitType _flingerBucket;
int _flingerCapacity = 0; ///< housing of what is in the bucket
Weak<DROPZONE> _dropZone;

// Looks the type up without adding an entry for it, and takes a missing one as 0.
int countIn(const ByUnitType& counts, int type) {
    const auto entry = counts.find(type);
    return entry == counts.end() ? 0 : entry->second;
}

/// Aircraft need none.
int housingNeededBy(const Obj_unitData& unit) {
    return unit.group == Units::GROUP_AIR ? 0 : unit.storage;
}

bool fitsInto(int housing, const Obj_unitData& unit) {
    // Housing that is overdrawn counts as none, so that aircraft, which need 0, still fit. With
    // 100 allowed and 120 used, -20 becomes 0: an aircraft passes, a unit of 5 does not.
    return housingNeededBy(unit) <= std::max(housing, 0);
}

/// Troops appear a little farther from the base than where they were dropped, and walk up.
Point entryFor(Point goal) {
    // Each axis moves away from 0 by 30 to 60: 100 becomes 130 to 160, and -100 becomes -130 to
    // -160. A 0 goes to the negative side.
    const auto outward = [](double at) { return at + (at > 0 ? 1 : -1) * Random::shared().between(30, 60); };
    return {outward(goal.x), outward(goal.y)};
}

void deploy(ArmyRecord& record, const std::string& cell, int index, Point goal) {
    // Marks the record as deployed but keeps it in its place, so the indices of the others hold.
    // Type 7 becomes -8 and type 0 becomes -1, which no search for a type finds; the same sum
    // turns -8 back into 7.
    const int type = std::exchange(record.type, -1 - record.type);
    --ATTACK::tally()[type];

    const bool fliesIn = Units::dataOf(type)->air == AirKind::FlyBy;
    Unit& unit = *Units::Spawn(entryFor(goal), type, record.id, {.side = Side::Attacker, .fadeIn = !fliesIn});
    unit.Order(goal);
    unit._startingPoint = {record.x, record.y};
    unit._startingAngle = record.angle;
    // Cell and index lead from the unit back to its record in the army.
    unit._startingCell = cell;
    unit._startingIndex = index;
    unit._stance = record.stance;
    // In the other fights the troops enter with the health that their record holds, cut to a whole
    // number.
    if (!ATTACK::terms().startsWhole)
        unit.setHP(wholePartInt(record.health));
    if (!fliesIn)
        unit.Select();
    dropUnits.push_back(unit.shared_from_this());
}

void deployOneOf(int type, Point goal) {
    for (auto& [cell, army] : ATTACK::pool())
        if (const auto record = std::ranges::find(army, type, &ArmyRecord::type); record != army.end())
            return deploy(*record, cell, static_cast<int>(record - army.begin()), goal);
}

Point scatteredAround(Point centre, double radius) {
    const Point direction = stepAlong(Random::shared().between(0, 360));
    // A random direction, and a distance of at most half the radius: 100 scatters up to 50 away,
    // and 0 gives the centre itself.
    return centre + direction * wholePartInt(Random::shared().between(0, radius / 2));
}

} // namespace

Armies& ATTACK::pool() {
    return GLOBAL::_advancedMap ? GLOBAL::_attackerMapCreatures : GLOBAL::_attackerCreatures;
}

ByUnitType& ATTACK::tally() {
    return GLOBAL::_advancedMap ? GLOBAL::_attackerMapCreaturesTally : GLOBAL::_attackerCreaturesTally;
}

int ATTACK::UnitsLeft(int type) {
    // The tally falls only on deployment, so units in the bucket are still in it. With 10 in the
    // tally and 3 in the bucket, 7 are left.
    return countIn(tally(), type) - countIn(_flingerBucket, type);
}

bool ATTACK::admits(const Obj_unitData& unit) {
    return GLOBAL::jewelFlag() <= 0 || unit.group != Units::GROUP_AIR;
}

bool ATTACK::CanAddUnits() {
    // Aircraft in the bucket add nothing to `_flingerCapacity`, but the tally still holds them,
    // and they fit into any housing.
    return _flingerCapacity > 0 || std::ranges::any_of(tally(), [](const auto& entry) {
               const Obj_unitData* unit = Units::dataOf(entry.first);
               return unit && entry.second > 0 && admits(*unit) &&
                      fitsInto(GLOBAL::_attackerMaxCapacity - _attackCapacity, *unit);
           });
}

bool ATTACK::BucketAdd(int type) {
    const Obj_unitData* unit = Units::dataOf(type);
    if (!unit || UnitsLeft(type) <= 0 ||
        Units::HasAttackerTypeRetreating(Side::Attacker, type) == Units::Presence::FlyingAway)
        return false;

    Units::Deselect();
    if (ABTest::ShowStanceDeploy() &&
        !fitsInto(GLOBAL::_attackerMaxCapacity - _attackCapacity - _flingerCapacity, *unit)) {
        SOUNDS::Play("ui_error");
        TextTipManager::getInstance().addTip(Locales::Get("atError_troopsLimit"));
        return false;
    }
    _flingerCapacity += housingNeededBy(*unit);
    ++_flingerBucket[type];
    SOUNDS::Play("click1");
    return true;
}

void ATTACK::Spawn(Point dropPoint, double radius) {
    Units::Deselect();
    // The bucket is emptied before the tally falls, so that `UnitsLeft` does not subtract these
    // units twice.
    for (const auto& [type, count] : std::exchange(_flingerBucket, {})) {
        _AttackLogger.RegisterUnitsDeploy(type, count);
        for (int i = 0; i < count; ++i)
            deployOneOf(type, scatteredAround(dropPoint, radius));
    }
    // The housing moves from the bucket to the deployed total: 60 and 30 become 90 and 0.
    _attackCapacity += std::exchange(_flingerCapacity, 0);
}

void ATTACK::BucketUpdate() {
    if (_flingerBucket.empty())
        return dismiss(std::exchange(_dropZone, {}).get());

    constexpr int smallestMarker = 200;
    int housing = 0;
    // The marker shows the size of the drop, so aircraft count here with their storage, though
    // they need no housing.
    for (const auto& [type, count] : _flingerBucket)
        housing += Units::dataOf(type)->storage * count;
    if (!_dropZone)
        _dropZone = &GLOBAL::ROOT_->add<DROPZONE>();
    // A quarter of the storage, but at least 200: 600 gives 150 and is raised to 200, while 1000
    // gives 250.
    _dropZone->Update(std::max(smallestMarker, housing / 4), DROPZONE::TARGET_UNITS);
}

bool ATTACK::hasDropZone() {
    return static_cast<bool>(_dropZone);
}

void ATTACK::sendDropArmy() {
    CommunicateWatcher::requestBattleModify({.units = std::exchange(dropUnits, {})}, BattleReport::Deployment);
}

void ATTACK::resetDeployment() {
    _flingerBucket.clear();
    _attackCapacity = _flingerCapacity = 0;
    dropUnits.clear();
    // Comes after the bucket is cleared, since only an empty bucket takes the marker away.
    BucketUpdate();
}
