/*
 * Builds the gateway preamble and the login line with its two-byte length.
 */
#include "net/LoginLine.h"

#include "net/PkgHead.h"
#include "platform/foundation/Strings.h"

std::string LoginLine::preamble(const std::string& host, int port) {
    const std::string address = host + ":" + std::to_string(port);
    return platform::join({std::string(gatewayLine), "Host: ", address, "\r\n\r\n"}, "");
}

std::string LoginLine::text() const {
    return "a," + userId + "," + secret + "," + std::to_string(version);
}

// The length counts UTF-16 units, not bytes: "a,u,s,1" gets 00 07 in front.
std::string LoginLine::bytes() const {
    return toBigEndian(platform::utf16Length(text()), 2) + text();
}
