#pragma once

#include "platform/events/Event.h"
#include "platform/foundation/Json.h"

/// A request for analytics, the offer wall or push messages. The game raises it on the launcher; the outer launcher,
/// where there is one, passes it on to the device's extensions.
struct TongjiEvent : platform::Event {
    using Type = platform::EventType<TongjiEvent>;
    static constexpr Type tongji{"tongji", platform::Bubbles::Yes};
    static constexpr Type googleQudao{"googleQudao", platform::Bubbles::Yes};
    static constexpr Type GooglePush{"GooglePush", platform::Bubbles::Yes};
    static constexpr Type tapjoy{"tapjoy", platform::Bubbles::Yes};
    static constexpr Type tapjoyTutorialComplete{"tapjoyTutorialComplete", platform::Bubbles::Yes};
    static constexpr Type tapjoyLevelToTen{"tapjoyLevelToTen", platform::Bubbles::Yes};
    static constexpr Type tapjoyLevelToTwentyFive{"tapjoyLevelToTwentyFive", platform::Bubbles::Yes};
    static constexpr Type tapjoyLoginStreak{"tapjoyLoginTenDays", platform::Bubbles::Yes};
    static constexpr Type tapjoySecondDay{"tapjoyciRiDays", platform::Bubbles::Yes};

    explicit TongjiEvent(platform::Json values = {}) { data = std::move(values); }

    platform::Json data;
};
