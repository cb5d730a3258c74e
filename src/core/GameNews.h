#pragma once

#include "platform/events/EventDispatcher.h"

/// News for whoever is open and listens.
namespace GlobalReference {

/// Announces each `GameEvent`.
inline platform::EventDispatcher dispatcher;

} // namespace GlobalReference
