#pragma once

#include "core/rules/CheckBanWords.h"

/// Says whether a name that a player wants may be had.
class WordManager {
public:
    static const WordManager& getInstance() {
        static const WordManager manager;
        return manager;
    }

    bool isBad(std::string_view text) const { return CheckBanWords::isBad(text); }
};
