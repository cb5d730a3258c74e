/*
 * Turns the login summary into the player's identity, level and membership flags, then starts the
 * game clock and the load of the base. loginsuccess lets a summary through only if its error
 * counts as 0, Process copies the values into the shared LOGIN, BASE and GLOBAL state, and Done
 * starts the ticking before it calls BASE::Load.
 */
#include "game/session/LOGIN.h"

#include "base/yard/EnterMode.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Switching.h"
#include "core/rules/Values.h"
#include "game/Timekeeper.h"
#include "platform/foundation/Numbers.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"

using namespace platform;

void LOGIN::loginsuccess(const Json& summary) {
    if (numberIn(summary.value("error", Json())) == 0)
        Process(summary);
    else
        GLOBAL::ErrorMessage(textAt(summary, "error"), GLOBAL::ERROR_ORANGE_BOX_ONLY);
}

void LOGIN::Process(const Json& summary) {
    const auto number = [&](const char* key) { return numberIn(summary.value(key, Json())); };
    // Ids and points can have more digits than a real number keeps.
    const auto large = [&](const char* key) {
        // The text is read as a whole number first, and the real number is only the fallback: a
        // double would turn 9007199254740993 into 9007199254740992.
        return parseInteger(textAt(summary, key)).value_or(wholePart(number(key)));
    };

    _playerID = large("userid");
    BASE::_myPlayerName = textAt(summary, "username");
    _playerPic = textAt(summary, "pic_square");

    GLOBAL::_friendCount = wholePartInt(number("friendcount"));
    GLOBAL::newTaskOver = number("newTaskOver") > 0;
    GLOBAL::creatTime = large("creatTime");

    BASE::_tmpLevel = _loginLevel = soundCount(wholePart(number("lvl")));
    BASE::takeLevel(_loginLevel);
    BASE::_tmpBaseValue = soundAmount(large("basevalue"));
    BASE::_tmpBasePoint = soundAmount(large("basepoints"));

    // An answer without the platform's membership takes none away.
    GLOBAL::IsVip |= number("is_sorvin_vip") > 0;
    GLOBAL::YearVip |= number("is_sorvin_year_vip") > 0;
    GLOBAL::hasReward |= number("can_get_sorvin_alpha_day") > 0;
    GLOBAL::newVip |= number("get_sorvin_gift") > 0;
    // Level 0, which a missing key also gives, leaves the known level alone.
    if (const int level = wholePartInt(number("sorvin_vip_level")))
        GLOBAL::VipLevel = level;

    POPUPS::Setup();
    Done();
}

void LOGIN::Done() {
    Timekeeper::getInstance().startTicking();
    GLOBAL::Setup();
    BASE::Load();
}
