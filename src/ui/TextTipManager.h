#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The tips that float up and fade.
class TextTipManager {
public:
    static TextTipManager& getInstance() {
        static TextTipManager instance;
        return instance;
    }

    void addTip(const std::string& /*text*/) { notBuiltYet("TextTipManager::addTip"); }
};
