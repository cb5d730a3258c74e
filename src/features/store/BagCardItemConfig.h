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

    static const Card* getCardConfigByItemId(int /*itemId*/) {
        notBuiltYet("BagCardItemConfig::getCardConfigByItemId");
        return nullptr;
    }
};
