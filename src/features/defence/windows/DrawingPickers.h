#pragma once

#include "features/defence/windows/DrawingParts.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"

/// Pages of the bag's drawings, of which one is picked. It is opened with a `DrawingSlot`.
class DrawingPicker : public Wnd_Base {
protected:
    struct Keys {
        std::string_view title, emptyList, confirm, nothingPicked;
    };

    explicit DrawingPicker(const Keys& keys);

    virtual std::vector<BagDrawing_Struct> list(const BuildingBase& tower) const = 0;
    virtual void confirm(const BuildingBase& tower, const BagDrawing_Struct& card) = 0;

    DrawingSlot _slot;

private:
    void excuteBeforeOpen() override;
    void fillEntry(platform::MovieClip& entry, int index) const;
    void selectDrawing(platform::MovieClip& entry, int index);
    void onConfirm();

    const Keys _keys;
    std::vector<BagDrawing_Struct> _cards;
    std::optional<int> _selected;
    PagedStrip& _strip = PagedStrip::Init(part("itemContainer"));
};

/// Picks the drawing for an empty slot.
class Wnd_EquipDrawing : public DrawingPicker {
public:
    Wnd_EquipDrawing();

private:
    std::vector<BagDrawing_Struct> list(const BuildingBase& tower) const override;
    void confirm(const BuildingBase& tower, const BagDrawing_Struct& card) override;
};

/// Picks the material for the window that raises a drawing.
class Wnd_ChooseDrawing : public DrawingPicker {
public:
    Wnd_ChooseDrawing();

private:
    std::vector<BagDrawing_Struct> list(const BuildingBase& tower) const override;
    void confirm(const BuildingBase& tower, const BagDrawing_Struct& card) override;
};
