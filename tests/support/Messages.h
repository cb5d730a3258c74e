#pragma once

#include <google/protobuf/text_format.h>

#include <stdexcept>
#include <string>

/// A message from its text form: `make<wire::RseRes>("metal: 500 oil: -200")`. Required fields may be left out.
template <class M>
M make(const std::string& fields) {
    google::protobuf::TextFormat::Parser parser;
    parser.AllowPartialMessage(true);
    M message;
    if (!parser.ParseFromString(fields, &message))
        throw std::invalid_argument("no " + message.GetTypeName() + ": " + fields);
    return message;
}

/// "00 24 ff" as three bytes.
inline std::string fromHex(const std::string& hex) {
    std::string bytes;
    for (std::size_t at = 0; at < hex.size(); at += 3)
        bytes += static_cast<char>(std::stoi(hex.substr(at, 2), nullptr, 16));
    return bytes;
}
