#pragma once

// How the top-up, the club and the VIP store read the server's VIP information.

#include "core/Action.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "store.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

enum class VipStanding { NeedsMembership, NoVip, Rising, AtTheTop };

inline VipStanding standingIn(const wire::RseVipGet& info) {
    if (info.ishasdrelkmagiclimit() != 0 && !info.isdrelkmagic())
        return VipStanding::NeedsMembership;
    if (info.viplevel() == 0)
        return VipStanding::NoVip;
    return info.haspayed() == info.nextlevelneed() ? VipStanding::AtTheTop : VipStanding::Rising;
}

inline std::int64_t creditsToNextLevel(const wire::RseVipGet& info) {
    return std::int64_t{info.nextlevelneed()} - info.haspayed();
}

inline std::int64_t nextVipLevel(const wire::RseVipGet& info) {
    return std::int64_t{info.viplevel()} + 1;
}

/// "350/1,000"
inline std::string progressText(const wire::RseVipGet& info) {
    return GLOBAL::FormatShare(info.haspayed(), info.nextlevelneed());
}

/// The picture of a gift box; an unknown look gives the first.
inline std::string giftBoxPicture(int look) {
    constexpr int looks = 10;
    return "shopIcon/vipBox" + std::to_string(look >= 1 && look <= looks ? look : 1) + ".png";
}

/// The assistant's message, whose two buttons both do `afterwards`.
inline void tellVipNews(std::string_view titleKey, const std::string& text, Action afterwards = {}) {
    const auto dismiss = [afterwards = std::move(afterwards)] {
        POPUPS::Next();
        if (afterwards)
            afterwards();
    };
    POPUPS::DisplayZerlbot(Locales::Get(titleKey), text,
                           {.button = Locales::Get("btn_ok"), .action = dismiss, .closeAction = dismiss});
}
