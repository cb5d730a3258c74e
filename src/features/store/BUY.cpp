/*
 * Compares a price with the player's credits and, if they fall short, shows a message whose button
 * leads to the top-up.
 */
#include "features/store/BUY.h"

#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "launcher/Trading.h"
#include "platform/foundation/Strings.h"
#include "ui/Dialogs.h"

void BUY::Show() {
    PlatformManager::showChongzhi();
}

void BUY::creditIsNotEnought(Action afterShow) {
    const TextValues currency = positional(platform::trim(Locales::Get("credits_label")));
    // The lambda owns the action, so that it does not depend on this call still running when the
    // button is pressed.
    const auto topUp = [afterShow = std::move(afterShow)] {
        Show();
        if (afterShow)
            afterShow();
    };
    GLOBAL::Message(Locales::Get("no_credits_to_pay", currency),
                    {.button = Locales::Get("btn_buy_credits", currency), .action = topUp});
}

bool BUY::checkCredits(std::int64_t price) {
    // Equal is enough: 100 credits cover a price of 100.
    if (price <= BASE::_credits)
        return true;
    creditIsNotEnought();
    return false;
}
