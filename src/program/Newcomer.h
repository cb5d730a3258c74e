#pragma once

/// Turns the clock by hand and taps as a new player would, until the loading screen has gone and the own base has
/// lived for a moment. Throws a `std::runtime_error` that says where the game stuck.
void playAsNewcomer();
