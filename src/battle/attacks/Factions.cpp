/*
 * Looks up the names and spoken lines of the computer factions under text keys that are put
 * together from numbers.
 */
#include "battle/attacks/Factions.h"

#include "core/text/Locales.h"
#include "platform/foundation/Random.h"

void Factions::Setup() {
    for (std::size_t faction = 0; faction < _names.size(); ++faction)
        _names[faction] = Locales::getNPC("npc" + std::to_string(faction) + "_name");
}

std::string Factions::GetTextRandom(int faction, Line kind) {
    // A taunt has one variant more than the other kinds, so the bound depends on the kind.
    const int line = platform::Random::shared().below(kind == TAUNT ? 3 : 2);
    return Locales::getNPC("npc" + std::to_string(faction) + "_dialog_" + std::to_string(kind) + "_" +
                           std::to_string(line));
}
