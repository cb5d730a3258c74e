#pragma once

#include <string>

namespace BASE {

/// The base's figures as texts, for the windows that repeat what the HUD shows.
struct Figures {
    std::string r1, r2, cash;
    std::string power; ///< "used/produced", as markup: red if that is too little
    std::string pop;   ///< "used/capacity"
};
Figures getResources();

} // namespace BASE
