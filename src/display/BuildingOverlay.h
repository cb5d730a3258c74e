#pragma once

class BuildingBase;

/// What stands over a building: a word for its work, how far that is, and its health. Loot has none.
class BuildingOverlay {
public:
    /// Gives the building's node a fresh overlay.
    static void Setup(BuildingBase& building);
    /// Shows how things stand now, while the map is drawn.
    static void Update(BuildingBase& building);
    static void remove(BuildingBase& building);
    /// Forgets all buildings.
    static void Clear();

    static void handleContextLostBegin();
};
