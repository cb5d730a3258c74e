/*
 * Handles what the server pushes about the player: balances, counters and refusals. Each handler
 * copies one message into shared state such as BASE, VipInfo and QUESTS, and some then tell the
 * views, check the quests or ask for the daily gift. A refusal either ends a load that is being
 * waited for or shows a box that leads home. bindPlayerHandlers must run before the transport can
 * deliver these messages here.
 */
#include "game/session/PlayerPushes.h"

#include "base/QUESTS.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/LostAnswers.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Stock.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/VipInfo.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "features/social/DailyGifts.h"
#include "features/social/SocialExchanges.h"
#include "features/weapons/FightPointSystem.h"
#include "launcher/GlobalConfig.h"
#include "net/Transport.h"
#include "net/Verdict.h"
#include "platform/foundation/Numbers.h"
#include "session.pb.h"
#include "ui/AssistantPopup.h"

#include <charconv>

using namespace platform;

namespace {

// ---- Balances; one that the server leaves out stays as it was ----

void rseCredit_hd(const wire::RseCredit& push) {
    // Away from home the whole push is dropped, the medal total included.
    if (!isHome())
        return;
    if (GlobalConfig::FUNC_GUIBIN_ON && push.has_logcredits())
        VipInfo::getInstance().setTotalMedalsEverPay(push.logcredits());
    BASE::setCredit(push.has_credit() ? integerIn(push.credit()) : BASE::_credits);
}

/// Amounts to add, with no cap and no floor, to whatever base is loaded.
void rseRes_hd(const wire::RseRes& grant) {
    BASE::addToStock({grant.metal(), grant.oil()});
}

// These are new totals that replace the old ones, not amounts to add. The views are told last, so
// that they find all the balances already updated.
void rseUserInfo_hd(const wire::RseUserInfo& totals) {
    if (totals.has_credit())
        BASE::noteCredit(totals.credit());
    if (totals.has_metal())
        BASE::setStock(Resource::Metal, totals.metal());
    if (totals.has_oil())
        BASE::setStock(Resource::Oil, totals.oil());
    MilitaryRankManager::takeBalances(totals);
    ViewControl::tell(ViewControl::CREDITCHANGE);
}

// ---- Counters ----

/// One binary digit for each level gift, at least five. The gift window sets digits too, ahead of the server.
void raiseLevelGiftFlags(std::int32_t pushed) {
    constexpr std::size_t leastDigits = 5;
    std::string& flags = BASE::levelGiftflag;
    // Compares the flags as numbers and takes the push only if it is larger, so a late push cannot
    // undo a digit set here. With flags 00101, which is 5, a push of 7 gives 111, padded to 00111,
    // while a push of 4 changes nothing.
    if (parseInteger(flags, 2).value_or(0) < pushed) {
        // Only a number above 0 gets here, which has at most 31 binary digits, so the buffer is
        // large enough.
        char digits[32];
        flags.assign(digits, std::to_chars(digits, std::end(digits), pushed, 2).ptr);
    }
    if (flags.size() < leastDigits)
        flags.insert(0, leastDigits - flags.size(), '0');
}

void rseUserData_hd(const wire::RseUserData& data) {
    BASE::_selfgiftcount = data.selfgiftcount();
    BASE::_giftwincount = data.giftwincount();
    BASE::friendGiftNum = data.friendlvlupgiftcount();
    raiseLevelGiftFlags(data.levelgiftflag());
    FightPointSystem::processUserData(BASE::_loginID, data.combatpowervalue(), FightPointSystem::Effect::Show);
    // Asked for only while there is no gift data yet, so later pushes do not repeat the request.
    if (!BASE::dailyGiftData)
        CommunicateWatcher::requestGetloginGift();
    // While the quest table is empty, the recharge total is not written, and so does not become
    // its first entry.
    if (!QUESTS::_global.empty()) {
        QUESTS::_global["_recharge"] = data.totalpercharge();
        QUESTS::Check();
    }
}

// ---- Refusals ----

constexpr struct Refusal {
    int errorID;
    const char* title;
    const char* text;
} refusals[] = {
    {1, "base_under_attack_title", "base_under_attack_label"},
    {4, "map_status_in_base", "map_status_in_base"},
    {5, "map_status_sp", "map_status_sp"},
    {6, "map_status_dp", "map_status_dp"},
};

void rseError_hd(const wire::RseError& error) {
    // Comes before the table lookup, because this error calls for a fresh load of the base and not
    // for a message.
    if (error.errorid() == ownBaseHasChanged)
        return loadChangedBase();
    const Refusal* known = std::ranges::find(refusals, error.errorid(), &Refusal::errorID);
    const bool isKnown = known != std::end(refusals);
    const std::string title = isKnown ? Locales::Get(known->title) : Locales::Get("base_load_failed_title");
    const std::string text = isKnown ? Locales::Get(known->text) : Locales::Get("base_load_refused");
    // A load that is being waited for is abandoned on any other error, with the general text if
    // the error is not in the table. With no such load, a listed error such as 4 shows its box,
    // and an unlisted one passes silently.
    if (CommunicateWatcher::awaitsLoad())
        CommunicateWatcher::abandonLoad(title, text);
    else if (isKnown)
        POPUPS::DisplayZerlbot(title, text, {.button = Locales::Get("btn_ok"), .action = CommunicateWatcher::goHome});
}

} // namespace

void CommunicateWatcher::bindPlayerHandlers() {
    Transport::RegisterHandlers(rseCredit_hd, rseRes_hd, rseUserInfo_hd, rseUserData_hd, rseError_hd);
}
