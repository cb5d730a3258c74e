#pragma once

#include "features/ranks/rules/Gems.h"
#include "platform/foundation/Lifetime.h"

namespace platform {
class Sprite;
}

/// So many gems of one type and level.
struct GemEntry {
    Gem gem;
    int num = 0;
    /// Of composing a batch of them.
    GemCost costType{};
    int costNum = 0;
};

/// "Attack Gem", and "Level 3 Attack Gem".
std::string nameOf(GemType type);
std::string nameOf(Gem gem);
/// Fills the symbol "gemCell", or empties it. A count of 0 is not shown.
void showGem(platform::Sprite& cell, std::optional<Gem> gem, int count = 0);

/// The symbol "gemGrid": pages of nine cells, of which one may be chosen.
class GemGrid : public platform::Tracked {
public:
    GemGrid(platform::Sprite& layout, std::function<void(const GemEntry&)> onChosen);

    /// From the first page, with nothing chosen.
    void show(std::vector<GemEntry> entries);
    /// On the same page as far as it still exists. A choice holds as long as no entry comes or goes.
    void update(std::vector<GemEntry> entries);

    const std::vector<GemEntry>& entries() const { return _entries; }
    /// Null if none is.
    const GemEntry* chosen() const { return _chosen ? &_entries[*_chosen] : nullptr; }

private:
    int pageCount() const;
    void turn(int pages);
    void choose(int cell);
    void draw();

    platform::Sprite& _layout;
    std::function<void(const GemEntry&)> _onChosen;
    std::vector<GemEntry> _entries; ///< the highest level first, and none with a count of 0
    std::optional<int> _chosen;
    int _page = 1;
};
