#pragma once

/// Once for every third campaign stage that the player has cleared, an attack on a computer base that has lost much
/// of its force is sent fresh troops. They arrive at the last drop point, and belong to nobody's army.
void reinforceIfDue();
