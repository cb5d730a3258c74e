#pragma once

#include "core/NotBuiltYet.h"

#include <string_view>
#include <vector>

namespace wire {
class MiscLock;
}

/// Whether the server offers one kind of rank list.
struct Struct_RankSwitch {
    bool isOn() const { return requireNum != 0; }

    std::string_view switchName;
    int requireNum = 0; ///< goes back to the server with the request for the lists
};

/// The rank lists.
class RankListManager {
public:
    static RankListManager& getInstance();

    void setSwitchInfo(const wire::MiscLock& switches);
    /// In the order of the window's tabs; empty until the server has told.
    const std::vector<Struct_RankSwitch>& switchArray() const { return _switches; }
    /// The main switch: off once the server has switched off every list.
    bool isOpen() const;
    /// Asks for the lists, and shows them.
    void onRankListIconClick() { notBuiltYet("RankListManager::onRankListIconClick"); }

private:
    std::vector<Struct_RankSwitch> _switches;
};
