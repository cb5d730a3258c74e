#pragma once

#include "core/NotBuiltYet.h"
#include "core/Records.h"

/// The drill that the player has put together.
struct DrillRecord {
    ByUnitType queue;
    int musk = 0;  ///< energy
    int angle = 0; ///< from which the wave comes
};

/// Drills: practice waves against the own base.
class GOGOBAR {
public:
    /// True while its energy is not full.
    static bool Tick() {
        notBuiltYet("GOGOBAR::Tick");
        return false;
    }
    static void Setup(const DrillRecord&) { notBuiltYet("GOGOBAR::Setup"); }
    static DrillRecord Export() {
        notBuiltYet("GOGOBAR::Export");
        return {};
    }
    /// Credits for all the energy that is missing, and what they buy.
    static int GetFillCost() { notBuiltYet("GOGOBAR::GetFillCost"); return 0; }
    static void Fill() { notBuiltYet("GOGOBAR::Fill"); }
    static void Update() { notBuiltYet("GOGOBAR::Update"); }
    static void Show() { notBuiltYet("GOGOBAR::Show"); }
    static void resetYanxiMode() { notBuiltYet("GOGOBAR::resetYanxiMode"); }

    static inline ByUnitType _queue; ///< the units that the drill is to send

    static inline bool _attacking = false;
    static inline bool _attackOver = false; ///< ended and not yet cleaned up
    static inline bool YanxiMode = false;   ///< drill mode is on
};
