#pragma once

#include "features/ranks/windows/GemGrid.h"
#include "ui/controls/SettlingList.h"

#include <map>

namespace wire {
class GemOp_Mount;
class GemOp_OpenMountUI;
class GemOp_UnMountGemDetail;
} // namespace wire

/// The page of the gem window on which gems are mounted and taken off: seven slots of three sockets each.
class GemInlayTab : public platform::Tracked {
public:
    explicit GemInlayTab(platform::Sprite& page);

    /// Asks the server what to fill the page with.
    void enter();
    void inlayPanelDetail(const wire::GemOp_OpenMountUI& view);
    void inlayResult(const wire::GemOp_Mount& result);

private:
    void showSlot(const GemSlot& slot);
    void setPools(const wire::GemOp_UnMountGemDetail& loose);
    void openPool(GemType socket);
    void closePool();
    void describe(const GemEntry* entry);
    void onMount();

    platform::Sprite& _page;
    SettlingList& _tags;
    GemGrid _grid;
    const GemSlot* _slot = gemSlots;
    GemType _socket = GemType::Attack; ///< whose pool is open
    std::map<GemType, std::vector<GemEntry>> _pools;
};
