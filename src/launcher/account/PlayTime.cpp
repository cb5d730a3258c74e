#include "launcher/account/PlayTime.h"

#include "core/global/PlayTimeLimit.h"
#include "core/text/Locales.h"
#include "core/util/ApplicationInfoDesc.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/device/Device.h"
#include "ui/GameExitPlatform.h"
#include "ui/WindowArguments.h"
#include "ui/WindowManager.h"

#include <utility>

using namespace platform;

namespace {

constexpr int hour = 3600;

bool _isWallowlock = false;
PlayTimeLimit limit;

void alert(const std::string& text, Action action = {}) {
    WindowManager::getInstance().openWindow(WindowManager::AlertWindow,
                                            AlertArguments{.title = Locales::Get("wallowwarn_title"),
                                                           .btnDesc = Locales::Get("btn_ok"),
                                                           .info = text,
                                                           .clickFunc = std::move(action)});
}

void stopPlaying() {
    Device::openWebAddress(EnvironmentParameter::playTimeLimitUrl());
    if (ApplicationInfoDesc::mayEndItself())
        GameExitPlatform::exitGame();
    else
        alert(Locales::Get("wallowwarn_des4"));
}

} // namespace

void GLOBAL::setIswallow(std::string_view marker) {
    _isWallowlock = marker == "1";
}

void GLOBAL::setGametotaltime(std::int64_t seconds) {
    limit.setPlayedBefore(seconds);
}

void GLOBAL::checkPlayTime() {
    if (!_isWallowlock)
        return;
    switch (limit.countSecond()) {
    case PlayTimeLimit::Warning::None:
        return;
    case PlayTimeLimit::Warning::OneHour:
        return alert(Locales::Get("wallowwarn_des1"));
    case PlayTimeLimit::Warning::TwoHours:
        return alert(Locales::Get("wallowwarn_des2"));
    case PlayTimeLimit::Warning::ThreeHours:
        return alert(Locales::Get("wallowwarn_des3"));
    case PlayTimeLimit::Warning::Stop:
        return alert(Locales::Get("wallowwarn_des4"), stopPlaying);
    }
}

PlayTimeLimit::Warning PlayTimeLimit::countSecond() {
    const std::int64_t total = _lasttotaltime + ++_curtotaltime;
    if (total >= 5 * hour)
        return Warning::Stop;
    if (total >= 3 * hour) {
        if (++_warningstep < reminderPeriod)
            return Warning::None;
        _warningstep = 0;
        return Warning::ThreeHours;
    }
    if (total >= 2 * hour)
        return std::exchange(_iswarning_twohour, true) ? Warning::None : Warning::TwoHours;
    if (total >= hour)
        return std::exchange(_iswarning_onehour, true) ? Warning::None : Warning::OneHour;
    return Warning::None;
}
