#pragma once

/// The one place that hears of changed bonuses. Whoever gives some (a rank, a skill, a gem, a general, a weapon, a
/// drawing, a tech, a research, the defence event) says so here, and need not know what depends on them.
struct AllTechLogic {
    /// All that stands on the own base takes up the present bonuses and keeps its wounds, and the server hears of it.
    static void updateBufProperties();
};

namespace AdmiralSystem {
inline void updateProperties() {
    AllTechLogic::updateBufProperties();
}
} // namespace AdmiralSystem
