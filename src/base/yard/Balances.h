#pragma once

#include "net/WireList.h"

#include <string>

// The server's word on what the player has. Whatever an answer leaves out stays as it was.

/// Metal, oil, their caps and the credits, as the answers to building, mine and purchase requests carry them.
void takeTotals(const WireList<std::string>& resources, const std::string& credit);

/// Notes the server's figures, which `takePoints` makes the player's once the client has done its own counting.
void noteStanding(const std::string& level, const std::string& baseValue, const std::string& points);
void noteStanding(const auto& message) {
    noteStanding(message.level(), message.basevalue(), message.basepoints());
}
void takePoints();
