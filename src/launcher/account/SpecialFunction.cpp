/*
 * Makes new guest ids from the clock and random bytes, tests ids for one hardware address, and
 * passes alerts, mail and the card question on to the window manager or `outside`. The functions
 * are independent and keep no state.
 */
#include "launcher/account/SpecialFunction.h"

#include "launcher/PlatformManager.h"
#include "launcher/edition/IplatConfig.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Strings.h"
#include "platform/time/Clock.h"
#include "ui/Outside.h"
#include "ui/WindowManager.h"

#include <cstring>

using namespace platform;

std::string SpecialFunction::createOpenId() {
    using namespace std::chrono;
    // Cut to milliseconds, so that `subseconds` below counts from 0 to 999.
    const auto now = floor<milliseconds>(Clock::date());
    const year_month_day date(floor<days>(now));
    const hh_mm_ss time(now - floor<days>(now));
    std::uint64_t secret = 0;
    std::memcpy(&secret, secureRandomBytes(sizeof secret).data(), sizeof secret);

    // Months count from 0 and no piece is padded: 5 March, 14:07:09.042 gives "2", "5", "14", "7",
    // "9", "42", so "25147942". The digits cannot be read back into a date: 11 February and 1
    // December both begin with "111".
    std::string id = std::to_string(unsigned(date.month()) - 1) + std::to_string(unsigned(date.day()));
    for (const auto piece :
         {time.hours().count(), time.minutes().count(), time.seconds().count(), time.subseconds().count()})
        id += std::to_string(piece);
    // The last number lies between 1 and 1,000,000,000.
    return id + std::to_string(secret % 1'000'000'000 + 1);
}

bool SpecialFunction::macAddressCheck(std::string_view id) {
    return !contains(id, "02:00:00:00:00:00");
}

void SpecialFunction::showAlert(std::string title, std::string body, Action onOk, Action onCancel) {
    WindowManager::getInstance().openWindow(
        WindowManager::ConfirmWindow,
        ConfirmArguments{std::move(title), std::move(body), std::move(onOk), std::move(onCancel)});
}

void SpecialFunction::sendEmail(const std::string& to, const std::string& subject, const std::string& body) {
    outside::writeMail(to, subject, body);
}

void SpecialFunction::openUseCardWindow(const UseCardArguments& arguments) {
    // With a maximum of one there is no number to choose, so the callback runs before this returns
    // and no window opens.
    if (arguments.max == 1 && PlatformManager::getFlagByAttr(PlatExtrFlag::UseOneCard))
        arguments.callBack(1, arguments.isTemp);
    else
        WindowManager::getInstance().openWindow(WindowManager::UseCardWindow, arguments);
}
