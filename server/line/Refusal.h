#pragma once

#include "net/Message.h"

#include <memory>

namespace server {

/// The answer with which a request is refused: it names what was asked for, carries this code and brings nothing.
/// Null if an answer of this class cannot say no.
std::unique_ptr<wire::Message> refusalOf(const wire::Message& request, const wire::Message& answer, int code);

} // namespace server
