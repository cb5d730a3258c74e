#pragma once

#include "platform/foundation/Json.h"

#include <string>
#include <string_view>

namespace platform {

/// Web addresses, and the `name=value&...` texts of queries and forms.
class Url {
public:
    /// Percent-encodes all but letters, digits and `-._~`.
    static std::string encode(std::string_view text);
    /// A percent sign without two hexadecimal digits stays as it is.
    static std::string decode(std::string_view text);

    /// "a=1&b=x%20y" from a keyed record, in its order. Lists and records among the values are written as JSON.
    static std::string query(const Json& fields);
    /// The way back, with every value as a text. A plus sign is a blank.
    static Json parseQuery(std::string_view query);
    /// Adds an encoded query to an address, which may have one already.
    static std::string withQuery(std::string_view url, std::string_view query);

    /// Whether it is an http or https address with a host and without control characters.
    static bool isWeb(std::string_view url);
};

} // namespace platform
