#include "dispatch/StoreExchanges.h"

#include "core/GlobalReference.h"
#include "net/Transport.h"
#include "store.pb.h"

#include <stdexcept>

using namespace platform;

namespace {

/// A handler that only announces its message, for the window that may be open and listening.
template <class M>
std::function<void(const M&)> makeProtocolHandler(GameEvent::With<const M*> eventType) {
    if (eventType.name.empty())
        throw std::invalid_argument("eventType");
    return
        [eventType](const M& message) { GlobalReference::dispatcher.dispatchEvent(eventType, ValueEvent(&message)); };
}

} // namespace

void StoreExchanges::bindHandlers() {
    Transport::RegisterHandler(makeProtocolHandler(GameEvent::EVENT_SINGLE_PAY_INFO));
    Transport::RegisterHandler(makeProtocolHandler(GameEvent::EVENT_SINGLE_PAY_RESPONSE));
}
