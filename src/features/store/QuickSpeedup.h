#pragma once

class BuildingBase;

/// Finishing a building's countdown.
namespace STORE {

/// Offers to finish its construction, repair or upgrade; what costs nothing is finished at once.
void QuickSpeedup(BuildingBase& building);

} // namespace STORE
