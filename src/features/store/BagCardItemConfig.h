#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The table of item cards.
class BagCardItemConfig {
public:
    struct Card {
        std::string name;
        std::string icon;
        std::string desc;
    };

    static void setConfigData(const std::string& /*table*/) { notBuiltYet("BagCardItemConfig::setConfigData"); }
    static const Card* getCardConfigByItemId(int /*itemId*/) {
        notBuiltYet("BagCardItemConfig::getCardConfigByItemId");
        return nullptr;
    }
};
