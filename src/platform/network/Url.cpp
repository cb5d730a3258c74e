/*
 * Turns texts and keyed records into the parts of a web address and back. `query` and `parseQuery`
 * rest on `encode` and `decode`, `withQuery` expects a query that is encoded already, and `isWeb`
 * only judges. Nothing is kept between calls.
 */
#include "platform/network/Url.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <glib.h>

namespace platform {
namespace {

std::string asText(const Json& value) {
    // A string goes out bare, because `dump` would put it in quotes. For the rest, broken UTF-8
    // inside a value is replaced instead of making `dump` throw.
    if (value.is_string())
        return value.get<std::string>();
    if (value.is_number_float())
        return toText(value.get<double>());
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

} // namespace

std::string Url::encode(std::string_view text) {
    std::string encoded;
    for (const char byte : text) {
        // Works byte by byte and regardless of locale, so a letter beyond ASCII becomes several
        // escapes: é in UTF-8 turns into %C3%A9.
        if (g_ascii_isalnum(byte) || contains("-._~", {&byte, 1}))
            encoded += byte;
        else
            encoded += '%' + toUpper(toHex({&byte, 1}));
    }
    return encoded;
}

std::string Url::decode(std::string_view text) {
    std::string decoded;
    while (!text.empty()) {
        // The size is tested first, so that a percent sign near the end, as in "100%", is not read
        // past.
        const bool isEscape =
            text.size() >= 3 && text[0] == '%' && g_ascii_isxdigit(text[1]) && g_ascii_isxdigit(text[2]);
        decoded += isEscape ? static_cast<char>(*parseInteger(text.substr(1, 2), 16)) : text[0];
        text.remove_prefix(isEscape ? 3 : 1);
    }
    return decoded;
}

std::string Url::query(const Json& fields) {
    std::vector<std::string> pairs;
    for (const auto& [name, value] : fields.items())
        pairs.push_back(encode(name) + '=' + encode(asText(value)));
    return join(pairs, "&");
}

Json Url::parseQuery(std::string_view query) {
    Json fields = Json::object();
    // Plus signs are replaced before decoding, so an escaped %2B still comes out as a plus.
    for (const std::string& pair : split(replaceAll(query, "+", " "), "&")) {
        const std::size_t sign = pair.find('=');
        // Only the first equals sign divides: "a=b=c" gives a the value "b=c". A name without a
        // sign gets an empty text, and of a repeated name the last value stays.
        if (!pair.empty())
            fields[decode(pair.substr(0, sign))] = sign == pair.npos ? "" : decode(pair.substr(sign + 1));
    }
    return fields;
}

std::string Url::withQuery(std::string_view url, std::string_view query) {
    std::string address(url.substr(0, url.find('#')));
    const std::string_view fragment = url.substr(address.size());
    // The query goes before the fragment: "/p?a=1#top" with "b=2" becomes "/p?a=1&b=2#top".
    if (!query.empty() && !address.ends_with('?') && !address.ends_with('&'))
        address += contains(address, "?") ? '&' : '?';
    return address.append(query).append(fragment);
}

bool Url::isWeb(std::string_view url) {
    const std::size_t mark = url.find("://");
    if (mark == url.npos || std::ranges::any_of(url, [](char byte) { return g_ascii_iscntrl(byte); }))
        return false;
    const std::string scheme = toLower(url.substr(0, mark));
    const std::string_view rest = url.substr(mark + 3);
    return (scheme == "http" || scheme == "https") && !rest.empty() && rest.find_first_of("/?#: ") != 0;
}

} // namespace platform
