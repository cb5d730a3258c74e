#pragma once

#include "platform/foundation/Json.h"
#include "platform/foundation/Lifetime.h"

#include <functional>
#include <vector>

/// The older web interface of the base, whose requests are lists of names and values.
class URLLoaderApi : public platform::Tracked {
public:
    using Pairs = std::vector<std::pair<std::string, platform::Json>>;
    using Completion = std::function<void(const platform::Json& reply)>;
    /// Whether the address carries the launch values of the social platform.
    enum class LaunchData { No, Yes };

    struct HashedData {
        std::string text;      ///< "&a=1&b=x%20y", with every pair
        platform::Json record; ///< of two pairs with the same name, the later
    };
    static HashedData getHashedData(const Pairs& pairs);
    /// The record as form text.
    static std::string getHashedString(const Pairs& pairs);
    /// The record with its values as they stand in that text.
    static platform::Json getHashedObject(const Pairs& pairs);
    /// An empty record if the text is not JSON.
    static platform::Json json_decode(std::string_view text);

    /// Posts the pairs and the player's identity, without a time-out. No callback runs once this object is gone.
    void load(std::string url, Pairs pairs = {}, Completion onComplete = {}, std::function<void()> onError = {},
              LaunchData launchData = LaunchData::Yes);
    void Clear() { endLifetime(); }
};
