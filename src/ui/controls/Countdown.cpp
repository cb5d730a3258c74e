/*
 * Keeps a field showing the seconds left, worked out from the clock on each update and not counted
 * down, so missed frames add no error.
 */
#include "ui/controls/Countdown.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "platform/text/TextField.h"
#include "ui/controls/LiveField.h"

#include <algorithm>

using namespace platform;

std::string Countdown::colons(std::int64_t seconds) {
    return GLOBAL::toColonTime(seconds);
}

std::string Countdown::brief(std::int64_t seconds) {
    return seconds > 0 ? GLOBAL::ToTime(seconds, {.brief = true}) : "0" + Locales::Get("global_seconds_short");
}

void Countdown::run(TextField& field, std::int64_t seconds, Format format) {
    run(field, seconds, std::move(format), Owner::none(), {});
}

void Countdown::run(TextField& field, std::int64_t seconds, Format format, Owner owner, std::function<void()> onEnd) {
    const Duration start = Clock::now();
    LiveField::keep(field, [=, &field, shown = std::optional<std::int64_t>()]() mutable {
        const std::int64_t left = std::max<std::int64_t>(0, seconds - (Clock::now() - start) / 1s);
        const std::optional before = std::exchange(shown, left);
        // The text is formatted only when the whole second changes; on the first pass nothing was
        // shown yet, so it is written.
        if (before != left)
            field.setHtmlText(format(left));
        if (left > 0 || !before) // the window that starts a countdown is not called back in the middle of that
            return;
        // Stopping comes before the callback, so a countdown that onEnd starts in the same field
        // is not stopped along with the old one.
        stop(field);
        if (onEnd && owner.isAlive())
            onEnd();
    });
}

void Countdown::stop(TextField& field) {
    LiveField::release(field);
}
