#include "ui/controls/LiveField.h"

#include "platform/text/TextField.h"

using namespace platform;

namespace {

/// The updates listen here and not on the clock, so that releasing a field ends nothing else that it waits for.
EventDispatcher& updates() {
    static EventDispatcher dispatcher;
    return dispatcher;
}

void updateAll() {
    updates().dispatchEvent(Clock::frame);
}

} // namespace

void LiveField::keep(TextField& field, std::function<void()> update) {
    release(field);
    const auto shared = std::make_shared<std::function<void()>>(std::move(update));
    updates().addEventListener(Clock::frame, &field, [shared] { (*shared)(); });
    Clock::events().addEventListener(Clock::frame, &updateAll);
    (*shared)();
}

void LiveField::release(TextField& field) {
    updates().removeEventListeners(&field);
}
