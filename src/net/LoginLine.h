#pragma once

#include <string>
#include <string_view>

/// What the client writes first on every connection, ahead of all frames.
struct LoginLine {
    std::string userId;
    std::string secret;
    int version = 0;

    /// The preamble's first line.
    static constexpr std::string_view gatewayLine = "tgw_17_forward\r\n";
    /// Tells a gateway in front of the server where to pass the connection on to.
    static std::string preamble(const std::string& host, int port);

    /// "a,USER,SECRET,VERSION"
    std::string text() const;
    /// The text behind its length.
    std::string bytes() const;
};
