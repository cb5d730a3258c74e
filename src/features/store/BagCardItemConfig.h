#pragma once

#include "features/store/rules/Items.h"

/// The item table, which the launcher fetches. Every feature that shows a reward takes name and picture from here.
class BagCardItemConfig {
public:
    static constexpr const char* DatFileName = "Item.dat";

    /// Replaces the table: rows that were handed out before are gone.
    static void setConfigData(const std::string& text);
    /// Null if no row has the id.
    static const Item* getCardConfigByItemId(int itemId);
};
