#pragma once

#include "platform/events/Event.h"

namespace wire {
class RseLoad;
class RseSingleRecharge;
class RseSingleRechargeReq;
class RseVipGet;
} // namespace wire

/// What is announced on `GlobalReference::dispatcher`. A message is only valid while it is being announced.
struct GameEvent {
    template <class Data>
    using With = platform::EventType<platform::ValueEvent<Data>>;

    /// The base that was last asked for has come.
    static constexpr With<const wire::RseLoad*> EVENT_BASE_ARRIVED{"baseArrived"};
    /// The map room has filled its list, with so many rows.
    static constexpr With<int> EVENT_RIVALS_LOADED{"rivalloaded"};
    static constexpr platform::EventType<> FIRST_PAY_STATUS_CHANGED{"FirstPayStatusChanged"};
    static constexpr platform::EventType<> SINGLE_PAY_VALUE_CHANGED{"SinglePayValueChanged"};
    static constexpr With<const wire::RseVipGet*> EVENT_GOT_VIP_INFO{"gotvipinfo"};
    static constexpr With<const wire::RseSingleRecharge*> EVENT_SINGLE_PAY_INFO{"singlepayinfo"};
    static constexpr With<const wire::RseSingleRechargeReq*> EVENT_SINGLE_PAY_RESPONSE{"singlepayresponse"};
    /// The counts on the guild's buttons have changed.
    static constexpr platform::EventType<> EVENT_UPDATE_RED_NUM{"EVENT_UPDATE_RED_NUM"};
};
