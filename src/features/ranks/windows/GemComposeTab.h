#pragma once

#include "features/ranks/windows/GemGrid.h"

namespace wire {
class GemOp_Compose;
class GemOp_OpenComposeUI;
} // namespace wire

/// The page of the gem window on which a batch of like gems becomes one of the next level.
class GemComposeTab : public platform::Tracked {
public:
    explicit GemComposeTab(platform::Sprite& page);

    /// Empties the page and asks the server what to fill it with.
    void enter();
    void setData(const wire::GemOp_OpenComposeUI& view);
    void composeJewelResul(const wire::GemOp_Compose& result);

private:
    void preview(const GemEntry* entry);
    void onCompose();

    platform::Sprite& _page;
    GemGrid _grid;
    int _batchSize = -1;
};
