/*
 * Draws the arena's main window from the state that the ArenaSystem holds, and sends the player's
 * choices through it. Opening connects the buttons, draws everything once and starts a tick each
 * second that refreshes the parts that depend on the clock. When that clock shows that a freeze, a
 * reward period or a season has run out, the window asks the server for the new state instead of
 * deciding it here. Purchases pass through a popup first, and a challenge during a freeze turns
 * into the offer to lift it.
 */
#include "features/world/windows/Wnd_Arena.h"

#include "base/yard/Loading.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "features/ranks/RankRecords.h"
#include "features/store/ItemNames.h"
#include "features/weapons/FightPointSystem.h"
#include "features/world/ArenaSystem.h"
#include "features/world/ArenaTexts.h"
#include "features/world/OpeningHours.h"
#include "launcher/edition/HeadPicture.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "world.pb.h"

#include <ctime>

using namespace platform;

namespace {

// The window's cards are item_0 to item_4; drawing and clicks both count on this number.
constexpr int opponentSlots = 5;

ArenaSystem& arena() {
    return ArenaSystem::getInstance();
}

const wire::MainArenaUIOpen& arenaState() {
    return arena().getMainInfo();
}

/// The best rank stands in the last slot, and the first slots may stay empty.
std::optional<wire::ArenaOpponent> opponentIn(int slot) {
    std::vector opponents(arenaState().opponents().begin(), arenaState().opponents().end());
    std::ranges::stable_sort(opponents, {}, &wire::ArenaOpponent::rank);
    // With three opponents, slot 4 gets index 0, the best rank, and slot 2 gets index 2, while
    // slots 0 and 1 ask for 4 and 3 and stay empty. Of more than five, those with the highest rank
    // numbers are left out.
    const int index = opponentSlots - 1 - slot;
    return index < std::ssize(opponents) ? std::optional(opponents[index]) : std::nullopt;
}

void fillOpponent(Sprite& card, const wire::ArenaOpponent& opponent) {
    GlobalFunction::setTextByKey(&card.get<TextField>("rank"), "arena_playerRank", opponent.rank());
    card.get<TextField>("name").setText(opponent.name());
    card.get<TextField>("militaryRank").setText(GlobalFunction::getRankNameByLevel(opponent.armyrank()));
    GlobalFunction::setTextByKey(&card.get<TextField>("fightPoint"), "fightPointTip", opponent.combatpower());
    // The click is bound to the whole card and not to this button, so challenge() has to test the
    // same flag again.
    card.get("attackBtn").setVisible(opponent.canchallenge());
    HeadPicture{.userId = opponent.uid(), .platformAddress = opponent.pic()}.showIn(card.get<Sprite>("head"));
}

std::string arenaTimeLine(std::string_view key, std::int64_t moment) {
    const std::string time = briefTimeUntil(moment);
    // An empty time would leave a gap in the sentence, so it reads "0".
    return Locales::Get(key, positional(time.empty() ? "0" : time));
}

/// The price is asked again when the player agrees, since it may have fallen.
void offerForCredits(std::string_view titleKey, std::string_view textKey, ArenaOp operation, int (*price)()) {
    // Captures the price function rather than its result, and neither of the string views, so it
    // can be kept after this call has returned.
    const auto buy = [operation, price] {
        POPUPS::Next();
        arena().sendArenaOpt(operation, {.credit = price()});
    };
    POPUPS::DisplayZerlbot(Locales::Get(titleKey), Locales::Get(textKey, positional(price())),
                           {.button = Locales::Get("btn_ok"), .action = buy});
}

void offerChallenge() {
    offerForCredits("arena_txt8", "arena_txt9", ArenaOp::BuyChallenge,
                    [] { return arenaState().challengecntinfo().buychallengecntcostcredit(); });
}

void offerToLiftFreeze() {
    offerForCredits("arena_txt6", "arena_txt7", ArenaOp::LiftFreeze, [] { return arena().unfreezeCostCredit(); });
}

/// "6:05", in the device's time zone.
std::string localTimeOfDay(std::time_t moment) {
    std::tm local{};
    localtime_r(&moment, &local);
    return std::to_string(local.tm_hour) + ":" + GLOBAL::DoubleDigit(local.tm_min);
}

void explainArena() {
    // The order must match the placeholders of "arena_tip". Dividing by 60.0 keeps fractions: a
    // length of 90 is given as 1.5.
    const TextValues values =
        positional(localTimeOfDay(arenaState().getrewardinfo().time2resetreward()), arena().freeze().length() / 60.0,
                   arena().winningDamage(), arenaState().activitycycle());
    GlobalFunction::openLongTextInfoWindow(Locales::Get("arena_title"), Locales::Get("arena_tip", values),
                                           LongTextArguments::Kind::Html);
}

void askAndOpen(ArenaOp operation, WindowManager::Name window) {
    // The request goes out first, but the window opens without waiting for its answer.
    arena().sendArenaOpt(operation);
    WindowManager::getInstance().openWindow(window);
}

} // namespace

Wnd_Arena::Wnd_Arena() : Wnd_Base({.windowClassName = "arenaWindow", .isNeedBlock = true}) {}

void Wnd_Arena::excuteBeforeOpen() {
    onClick("bangzhu_bt", [] { explainArena(); });
    onClick("rankBtn", [] { askAndOpen(ArenaOp::RankLists, WindowManager::ARENA_RANK_WINDOW); });
    onClick("rewardBtn", [] { askAndOpen(ArenaOp::RewardInfo, WindowManager::ARENA_REWARD_GET_WINDOW); });
    onClick("buyBtn", [] { offerChallenge(); });
    onClick("unfreezeBtn", [] { offerToLiftFreeze(); });
    for (int slot = 0; slot < opponentSlots; ++slot)
        onClick("item_" + std::to_string(slot), [this, slot] { challenge(slot); });
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, [this] {
        showActivity();
        updateFreezeTime();
        updateRewardResetTime();
    });
    // Draws at once, as the first tick may be a second away.
    updateMainInfo();
}

void Wnd_Arena::updateMainInfo() {
    showPlayer();
    showActivity();
    showOpponents();
    updateChallengeInfo();
    updateFreezeTime();
    showReports();
    updateRewardResetTime();
}

void Wnd_Arena::showPlayer() {
    const int rank = arenaState().rank();
    field("playerName").setText(BASE::_baseName);
    GlobalFunction::setTextByKey(&field("ownFightPoint"), "fightPointTip", FightPointSystem::getMyFightPoint());
    GlobalFunction::setTextByKey(&field("ownMilitaryRank"), "militaryRank_tip",
                                 MilitaryRankManager::getPlayerMilitaryRankName());
    // A rank of 0 or less means that the player has none, which has its own text.
    field("ownRank").setText(rank > 0 ? Locales::Get("arena_curRank", positional(rank))
                                      : Locales::Get("arena_curRank2"));
    GlobalFunction::setTextByKey(&field("winCount"), "arena_winCount", arenaState().daywinstreakcnt());
}

void Wnd_Arena::showActivity() {
    const wire::MainArenaUIOpen& state = arenaState();
    // While the arena is switched off, its start and end times don't matter, so this test comes
    // first.
    if (!state.activityswitch())
        return field("activity").setHtmlText(Locales::Get("arena_txt19"));
    // Compares the clock's view with the server's flag. While they differ, the field keeps its
    // last text, since a countdown to either moment could be wrong.
    if (arena().isOpen() != state.isserverinactivity())
        return askHowItGoesOn();
    field("activity")
        .setHtmlText(arena().isOpen() ? arenaTimeLine("arena_txt2", state.activityendtime())
                                      : arenaTimeLine("arena_txt3", state.activitystarttime()));
}

/// By the clock, the season has begun or ended. Only the server knows.
void Wnd_Arena::askHowItGoesOn() {
    // The tick may lead here every second; this holds the requests at least five seconds apart
    // until the server's answer agrees with the clock.
    if (Clock::now() < _nextAsk)
        return;
    _nextAsk = Clock::now() + 5s;
    arena().sendArenaOpt(ArenaOp::MainInfo);
}

void Wnd_Arena::showOpponents() {
    for (int slot = 0; slot < opponentSlots; ++slot) {
        Sprite& card = part<Sprite>("item_" + std::to_string(slot));
        const std::optional<wire::ArenaOpponent> opponent = opponentIn(slot);
        card.setVisible(opponent.has_value());
        if (opponent)
            fillOpponent(card, *opponent);
    }
}

void Wnd_Arena::updateChallengeInfo() {
    const wire::ChallengeCntInfo& challenges = arenaState().challengecntinfo();
    GlobalFunction::setHtmlTextByKey(&field("challenges"), "arena_txt4", challenges.challengecnt());
    field("buyBtn.price").setText(GLOBAL::FormatNumber(challenges.buychallengecntcostcredit()));
}

void Wnd_Arena::updateFreezeTime() {
    const bool isFrozen = arena().freezeTimeLeft() > 0;
    // The empty text clears the countdown once the freeze is over.
    field("freeze").setHtmlText(
        isFrozen ? arenaTimeLine("arena_txt5", arenaState().challengefreezeinfo().time2unfreeze()) : "");
    part("unfreezeBtn").setVisible(isFrozen);
    field("unfreezeBtn.price").setText(GLOBAL::FormatNumber(arena().unfreezeCostCredit()));
    // Asks once, when a freeze that was seen running has ended: true then false sends, false then
    // false doesn't. The exchange must stand first, because it has to store the state on every
    // call; behind the other test it would be skipped during a freeze and never record one.
    if (std::exchange(freezeEnd, isFrozen) && !isFrozen)
        arena().sendArenaOpt(ArenaOp::FreezeState);
}

void Wnd_Arena::showReports() {
    std::vector reports(arenaState().reports().begin(), arenaState().reports().end());
    // The latest fight comes first.
    std::ranges::stable_sort(reports, std::greater(), &wire::ArenaReport::endtime);
    std::string lines;
    for (const wire::ArenaReport& report : reports)
        lines += arenaReportLine(report) + "<br />";
    _reports.setHtmlText(lines);
    part("noReports").setVisible(reports.empty());
}

void Wnd_Arena::updateRewardResetTime() {
    const std::int64_t left = arenaState().getrewardinfo().time2resetreward() - GLOBAL::Timestamp();
    const bool isRunning = left > 0;
    // Past the reset, fixed zeros are used, so a negative time is never formatted. The loop below
    // needs at least three pieces, in the order hours, minutes, seconds, since at() throws on a
    // missing one.
    const std::vector<std::string> pieces = split(isRunning ? GLOBAL::toColonTime(left) : "0:0:0", ":");
    for (int piece = 0; const char* name : {"hours", "minutes", "seconds"})
        field(name).setText(pieces.at(piece++));
    // Works like freezeEnd: one request when the countdown runs out, and none if it had already
    // run out when the window opened.
    if (std::exchange(rewardFirstEnd, isRunning) && !isRunning)
        arena().sendArenaOpt(ArenaOp::RewardState);
}

void Wnd_Arena::challenge(int slot) const {
    // Looked up at the click and not when the handler was made, so it follows the list that the
    // ArenaSystem holds now.
    const std::optional<wire::ArenaOpponent> opponent = opponentIn(slot);
    if (!opponent || !opponent->canchallenge())
        return;
    // A frozen player gets the offer to pay, and no challenge is sent; it takes another click once
    // the freeze is lifted.
    if (arena().freezeTimeLeft() > 0)
        return offerToLiftFreeze();
    arena().sendArenaOpt(ArenaOp::Challenge, {.uid2Challenge = opponent->uid(), .rank2Challenge = opponent->rank()});
}
