#pragma once

#include "features/store/BagInfo.h"
#include "ui/BasePanel.h"

/// Stands beside a slot of the bag: what the item is, and the buttons to use it, fetch it or throw it away.
class BagCardTip : public BasePanel {
public:
    explicit BagCardTip(const BagItemData& entry);

    /// Once it has its parent.
    void placeBeside(const platform::DisplayObject& slot);
    /// It takes itself off the screen, and hears nothing more.
    void clear() override;

private:
    void registerEvent() override;
    void setShow() override;

    /// Null once the record has left the bag.
    const BagItemData* record() const;
    void useOrFetch(const BagItemData& record);
    static void askHowMany(const BagItemData& record, BagOperation operation);

    const BagItemData _entry;
};
