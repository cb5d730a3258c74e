#pragma once

#include <string>

class View;

namespace BASE {

/// The base's figures as texts, for the windows that repeat what the HUD shows.
struct Figures {
    std::string r1, r2, cash;
    std::string power; ///< "used/produced"
    std::string pop;   ///< "used/capacity"
};
Figures getResources();

/// A window's fields for them, by name.
struct FigureFields {
    const char *metal, *oil, *power, *housing, *credits;
};
void showFigures(View& window, const FigureFields& fields);

} // namespace BASE
