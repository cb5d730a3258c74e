#pragma once

#include <optional>
#include <string>

class BuildingBase;

/// What a building's pop-up says of it at this moment. Texts are markup, and empty where there is nothing to say.
struct BuildingStatus {
    enum class Work { None, Repair, Build, Upgrade, Producing };

    static BuildingStatus of(const BuildingBase& building);

    Work work = Work::None;
    int secondsLeft = 0; ///< of that work
    std::string info{};
    std::optional<double> fill{}; ///< of its store, from 0 to 1
    std::string fillCaption{};
    std::string power{};
};
