#pragma once

#include <string>

struct BaseObject;

/// What the map room says of a base, and what it offers to do with it.
struct BaseStatus {
    static BaseStatus of(const BaseObject& base);

    bool OKattack = true;
    bool OKview = true;
    std::string extraStatus; ///< empty if there is nothing to say
    std::string relation;
    std::string extraStatusColor = "#FF0000";
};
