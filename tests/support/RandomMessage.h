#pragma once

#include "net/Message.h"
#include "platform/foundation/Random.h"

#include <memory>

/// A message of the prototype's class, filled by chance from its schema: all required fields, most of the others, and
/// numbers of every size and sign.
std::unique_ptr<wire::Message> randomMessage(const wire::Message& prototype, platform::Random& random);
/// Gives one field, at any depth, other values by chance, or none.
void spoilOneField(wire::Message& message, platform::Random& random);
