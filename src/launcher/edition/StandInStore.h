#pragma once

#include <string>

/// Takes the place of the device's store where the operator offers that, as the game's own server does. It tells the
/// player that no money is taken, and has the server credit the product.
class StandInStore {
public:
    static bool isOffered();
    static void buy(const std::string& productId);
};
