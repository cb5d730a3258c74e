#pragma once

/// Turns the clock by hand and taps as a new player would, until the session has its init answer and the loading screen
/// has stood for a moment. Throws a `std::runtime_error` that says where the game stuck.
void playAsNewcomer();
