#pragma once

#include "battle/units/Unit.h"
#include "battle/units/UnitsOrders.h"
#include "core/Action.h"

/// Scrapping: the selected vehicles drive to the junkyard, and each brings back half of its cost as it arrives.
class JUNKYARD {
public:
    /// Asks the player first. Without a vehicle in the summary it does nothing.
    static void ConfirmPopup(const Units::ScrapSummary& summary, int junkyardId);
    /// Only asks the server to scrap them.
    static void sendRecycel(const std::vector<int>& unitIds, BuildingBase& junkyard, Action ifRefused);

private:
    static void Scrap(Unit& unit, BuildingBase& junkyard);
};
