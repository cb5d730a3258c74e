#pragma once

#include "net/Message.h"

#include <optional>
#include <string>
#include <string_view>

/// The body of a frame. Required fields are always written, those that nobody set with their default.
std::string encodeMessage(const wire::Message& message);

/// Fills `message` with what the body holds. This is stricter than the library: it stops at a single field that comes
/// twice, at a broken end and at a bad wire type, and returns that failure. What was read before it stays, but not the
/// half of a nested record. In texts, a byte that is not UTF-8 becomes the replacement character.
std::optional<std::string> decodeMessage(std::string_view body, wire::Message& message);
