#pragma once

#include "features/defence/windows/DrawingParts.h"
#include "ui/Wnd_Base.h"

#include <optional>

/// Raises a fitted drawing, for another drawing and exploit or credits. It is opened with a `DrawingSlot`.
class Wnd_LevelUpDrawing : public Wnd_Base {
public:
    Wnd_LevelUpDrawing();

    void setChooseDrawing(const BagDrawing_Struct& material);

private:
    void excuteBeforeOpen() override;
    void showLevels(const DefenceDrawingCfg& drawing);
    void showLevel(platform::Sprite& card, const DefenceDrawingCfg& drawing);
    void showPrices();
    void pay(DrawingPayment payment);

    DrawingSlot _slot;
    const LevelupCostCfg* _cost = nullptr; ///< null if the drawing cannot be raised at any price
    std::optional<BagDrawing_Struct> _chosen;
};
