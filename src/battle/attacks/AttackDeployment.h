#pragma once

#include "core/Records.h"
#include "platform/foundation/Geometry.h"

#include <vector>

struct Obj_unitData;

/// From the army onto the map.
namespace ATTACK {

using Point = platform::Point;

/// The army that attacks, and how many of each type have not been deployed.
Armies& pool();
ByUnitType& tally();
/// Neither deployed nor in the bucket.
int UnitsLeft(int type);
/// A gem trial is fought on the ground.
bool admits(const Obj_unitData& unit);
/// Whether anybody is left who may join, and for whom there is housing.
bool CanAddUnits();
/// Sets one unit aside for the next `Spawn`. False if there is none, or no housing for it, of which the player is told.
bool BucketAdd(int type);
/// Deploys all that is in the bucket, within half the radius of the point.
void Spawn(Point dropPoint, double radius = 0);
/// Shows the drop marker for as long as units wait in the bucket.
void BucketUpdate();
bool hasDropZone();
/// Reports the units that were deployed since it last did.
void sendDropArmy();
void resetDeployment();

inline int _attackCapacity = 0; ///< housing deployed so far; none is ever given back
inline Point lastFangbingPos;   ///< the latest drop point

} // namespace ATTACK
