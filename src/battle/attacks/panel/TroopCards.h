#pragma once

#include "platform/foundation/Lifetime.h"

#include <optional>
#include <vector>

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

class PagedStrip;
struct Obj_unitData;

/// The strip with a card for each unit type of the attacker's army. One is chosen: that is what a tap drops.
/// A type keeps its card when its last unit is out.
class TroopCards : public platform::Tracked {
public:
    /// Replaces that part of a layout.
    explicit TroopCards(platform::DisplayObject& place);

    /// Nothing if the first card cannot be used, until the player picks another.
    std::optional<int> chosenType() const;
    void refresh();
    void setEnabled(bool enabled);

private:
    void connect(platform::Sprite& card, int index);
    void fill(platform::Sprite& card, int index) const;
    void choose(int index);

    const std::vector<const Obj_unitData*> _types;
    std::optional<int> _chosen;
    PagedStrip& _strip;
};
