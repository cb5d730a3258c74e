#pragma once

#include "features/world/rules/PveKinds.h"

#include <string_view>
#include <vector>

namespace platform {
class Sprite;
}
namespace wire {
class PVEInfo;
}

/// One card of the PvE hub: what it shows of its fight, and where its button leads.
struct PveCard {
    /// Those that are on offer, in the hub's order.
    static std::vector<PveCard> listed();

    bool isCampaign() const { return activity == PveActivity::None; }

    PveActivity activity;
    std::string_view titleKey;
    std::string_view picture;
    /// Writes what changes, every second.
    void (*fill)(platform::Sprite& artwork, const wire::PVEInfo& info);
    void (*open)();
};
