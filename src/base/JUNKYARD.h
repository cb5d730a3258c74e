#pragma once

#include "battle/units/Units.h"
#include "core/NotBuiltYet.h"

/// Scrapping vehicles and aircraft.
class JUNKYARD {
public:
    static void ConfirmPopup(const Units::ScrapSummary&, int /*junkyardId*/) { notBuiltYet("JUNKYARD::ConfirmPopup"); }
};
