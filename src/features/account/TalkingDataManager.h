#pragma once

#include <cstdint>
#include <string_view>

/// Where the game tells a statistics service what happens. This edition has none, so the hooks are empty.
class TalkingDataManager {
public:
    static TalkingDataManager& getInstance() {
        static TalkingDataManager instance;
        return instance;
    }

    /// Credits are being spent.
    void setPay(std::string_view /*name*/, int /*count*/, std::int64_t /*credits*/) {}
};
