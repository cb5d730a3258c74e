#pragma once

class BuildingBase;

/// Opens and closes the details of a building's upgrade.
class BuildingOptions {
public:
    /// Does nothing while they are open, or for a building at its top level.
    static void Show(BuildingBase& building);
    static void Hide();
    static bool isOpen();
};
