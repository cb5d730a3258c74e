#pragma once

/// Once a second of a fight, abroad or at home: when the view has been off the thick of it for a while, it goes there.
/// Whoever moves it himself is left to look where he likes for as long.
void keepFightInSight();
