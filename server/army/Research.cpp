/*
 * Looks up and creates a player's research records, one per unit type, and tells which kind of
 * building works on a type. A record with time left is one under way.
 */
#include "server/army/Research.h"

#include "battle/rules/Training.h"
#include "player.pb.h"

namespace server {

int researchLevel(const Player& player, int unit) {
    return training::levelOf(unit, researchLevels(player));
}

std::map<int, int> researchLevels(const Player& player) {
    std::map<int, int> levels;
    // A type in its first research is listed too, with level 0; records with neither level nor
    // time are left out.
    for (const UnitResearch& research : player.research())
        if (research.level() > 0 || research.time_left() > 0)
            levels[research.unit()] = research.level();
    return levels;
}

UnitResearch& researchOf(Player& player, int unit) {
    for (UnitResearch& research : *player.mutable_research()) {
        if (research.unit() == unit)
            return research;
    }
    UnitResearch& research = *player.add_research();
    research.set_unit(unit);
    return research;
}

BuildingType researchBuildingFor(const UnitKind& kind) {
    return kind.group == UnitTypes::GROUP_FOOT ? BuildingType::Academy : BuildingType::TechCentre;
}

bool isResearching(const Player& player, const Building& building) {
    return std::ranges::any_of(player.research(), [&](const UnitResearch& research) {
        // Work is matched by building type, not by a single building, so one running research
        // occupies all buildings of its type.
        const UnitKind* kind = research.time_left() > 0 ? UnitCatalogue::find(research.unit()) : nullptr;
        return kind && numberOf(researchBuildingFor(*kind)) == building.type();
    });
}

} // namespace server
