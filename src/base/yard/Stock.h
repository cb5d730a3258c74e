#pragma once

#include "base/rules/Resource.h"
#include "buildings/rules/BuildingType.h"
#include "core/Records.h"

#include <cstdint>
#include <string>

struct BaseRecord;

/// Metal, oil, credits and power.
namespace BASE {

enum class Charging { Real, TestOnly }; ///< a test takes nothing
/// The amount, or 0 and no change if the player's stock lacks it.
std::int64_t Charge(Resource resource, std::int64_t amount, Charging charging = Charging::Real);
/// Takes both or neither from the player's stock, and tells whether it holds them.
bool ChargeEach(std::int64_t metal, std::int64_t oil, Charging charging = Charging::Real);
enum class Funding { UpToCap, Forced };
/// Gives what was added, which a harvester then takes from its own store.
std::int64_t Fund(Resource resource, std::int64_t amount, Funding funding = Funding::UpToCap);
void FundEach(std::int64_t metal, std::int64_t oil);
/// The server's word on the player's metal or oil.
void setStock(Resource resource, std::int64_t amount);
/// The server's word on the player's credits, on the own base only.
void setCredit(std::int64_t credits);
/// The same on whichever base, and nobody is told.
void noteCredit(std::int64_t credits);
/// Metal and oil that are missing for a cost of the catalogue (0 the placing, n the upgrade from level n); -1 if
/// the stores could not hold it.
std::int64_t GetResTopupAmount(BuildingType type, int costIndex);
void TopupResources(BuildingType type, int costIndex);
void SaveDeltaResources();
void CleanDeltaResources();

// ---- What happens to the stocks of `core/global/Wealth.h`. Only Stock.cpp writes them. ----

/// A base has come onto the map. Where the record lacks a balance of the player's, he keeps what he had.
void takeLoadedStock(const BaseRecord& record);
/// The own base is about to leave the map, perhaps to be loaded anew.
void takeStockAlong();
/// A grant, or an expense, with no cap and no floor.
void addToStock(MetalAndOil change);
/// An attacker takes it from the base on the map.
void loseStock(Resource resource, std::int64_t amount);
/// The attacker's share of it.
void gainLoot(Resource resource, std::int64_t amount);
void startWith(MetalAndOil stock);

/// Works out caps, hourly rates, power and productivity from the buildings.
void CalcResources();
/// What all metal factories or all oil pumps make in an hour, as a text.
std::string CalcHourlyResource(BuildingType type);

inline ResourceDelta _deltaResources;      ///< since the last save
inline ResourceDelta _savedDeltaResources; ///< before a save that is not yet answered
inline int _powerProduction = 0, _powerUsage = 0;
inline int _powerProductivity = 0; ///< percent, from 25 to 100 once it is worked out

} // namespace BASE
