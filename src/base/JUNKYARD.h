#pragma once

#include "battle/units/Unit.h"
#include "battle/units/UnitsOrders.h"

/// Scrapping: the selected vehicles drive to the junkyard, and each brings back half of its cost as it arrives.
class JUNKYARD {
public:
    /// Asks the player first. Without a vehicle in the summary it does nothing.
    static void ConfirmPopup(const Units::ScrapSummary& summary, int junkyardId);

private:
    static void Scrap(Unit& unit, BuildingBase& junkyard);
};
