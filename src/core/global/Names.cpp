/*
 * Fills the faction names from the language pack; entry 0 takes "npc0_name".
 */
#include "core/global/Names.h"

#include "core/text/Locales.h"

#include <utility>

void GLOBAL::SetupFactionData() {
    for (std::size_t i = 0; i < _factions.size(); ++i)
        _factions[i].name = Locales::getNPC("npc" + std::to_string(i) + "_name");
}
