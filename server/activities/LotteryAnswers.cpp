// The scratch cards: a sheet on which one amount stands three times wins that amount.

#include "player.pb.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/activities/Calendar.h"
#include "server/activities/Prizes.h"
#include "server/activities/Winners.h"

namespace server {
namespace {

constexpr auto lottery = ActivityType::ACTIVITY_TYPE_LOTTERY;
constexpr int sheetPrice = 20, freeSheetsInADay = 2, alikeToWin = 3, sheetsRemembered = 30;

// The day's count goes up in payForSheet, when a free sheet is finished, not when it is dealt or
// begun. Counts of 0, 1, 2 and 3 leave 2, 1, 0 and 0.
int freeSheetsLeft(const Activities& activities) {
    return std::max(freeSheetsInADay - activities.today().free_sheets(), 0);
}

int cardsOpenOn(const ScratchSheet& sheet) {
    return static_cast<int>(std::ranges::count(sheet.cards(), 1, &wire::LotteryInfo::show));
}

/// The prize is drawn first, and the cards are laid to fit it: no other amount stands more than twice.
void dealSheet(Activities& activities) {
    ScratchSheet& sheet = *activities.mutable_sheet();
    sheet.Clear();
    // A prize with a count of 0 makes a losing sheet.
    sheet.set_prize(drawPrizes(1, lottery).at(0).count);
    std::vector<int> amounts;
    // Each other amount goes in twice, one short of a win. The winning one is left out here
    // because its three cards are added below.
    for (const int amount : lotteryPrizes())
        amounts.insert(amounts.end(), amount == sheet.prize() ? 0 : alikeToWin - 1, amount);
    shuffle(amounts);
    // The winning cards go to the front so that the resize cannot cut them off. With amounts 10,
    // 20 and 50 and a prize of 20, the list is 20, 20, 20 and then 10, 10, 50, 50 in some order. A
    // losing sheet gets nothing here.
    amounts.insert(amounts.begin(), sheet.prize() > 0 ? alikeToWin : 0, sheet.prize());
    amounts.resize(ActivitySize::scratchCards);
    shuffle(amounts);
    for (const int amount : amounts) {
        wire::LotteryInfo& card = *sheet.add_cards();
        card.set_num(sheet.cards_size() - 1);
        card.set_item(amount);
    }
}

/// A sheet that nobody has touched yet is free if the day has a free one left.
const ScratchSheet& offerSheet(Activities& activities) {
    if (!activities.has_sheet())
        dealSheet(activities);
    // The price follows the day's count only until the first card is opened. After that it stays,
    // since payForSheet reads it to tell a free sheet from a paid one.
    if (cardsOpenOn(activities.sheet()) == 0)
        activities.mutable_sheet()->set_price(freeSheetsLeft(activities) > 0 ? 0 : sheetPrice);
    return activities.sheet();
}

void sendLottery(Session& session, const wire::RceLotteryEnter&) {
    Activities& activities = *session.player().mutable_activities();
    wire::RseLotteryEnter answer;
    const bool isOpen = isRunning(session.player(), lottery) || hasPlaysLeft(session.player(), lottery);
    answer.set_err(static_cast<int>(isOpen ? Error::None : Error::Over));
    if (answer.err() == 0) {
        const ScratchSheet& sheet = offerSheet(activities);
        *answer.mutable_lotteryinfo() = sheet.cards();
        answer.set_curmoney(sheet.price());
        answer.set_freenum(freeSheetsLeft(activities));
        *answer.mutable_history() = activities.past_sheets();
        for (const int amount : lotteryPrizes())
            answer.add_items(amount);
        for (const wire::LotteryWinner& winner : latestLotteryWinners())
            *answer.add_lotterywinner() = winner;
    }
    session.send(answer);
}

/// The whole realm hears of a win; the clients pick out the top ones.
void payForSheet(Session& session, wire::RseLotteryDo& answer) {
    Activities& activities = *session.player().mutable_activities();
    wire::RseLotteryUpdate news;
    wire::LotteryWinner& win = *news.mutable_lotterywinner();
    win.set_name(session.player().name());
    win.set_money(activities.sheet().prize());
    win.set_time(static_cast<std::int32_t>(unixTime()));
    *activities.add_past_sheets() = win;
    if (activities.past_sheets_size() > sheetsRemembered)
        activities.mutable_past_sheets()->DeleteSubrange(0, 1);
    // This must come before the next sheet is offered, which is priced by the count. At a count of
    // 1 the next sheet is still free, at 2 it costs 20.
    if (activities.sheet().price() == 0)
        activities.mutable_today()->set_free_sheets(activities.today().free_sheets() + 1);
    // A losing sheet is remembered too, but it grants nothing and is not told to others.
    if (win.money() > 0) {
        grant(session, {.credits = win.money()});
        session.server().pushAround(session.player(), news);
    }

    // offerSheet deals only when there is no sheet. Prize and price have been read by now.
    activities.clear_sheet();
    const ScratchSheet& next = offerSheet(activities);
    answer.set_winmoney(win.money());
    answer.set_reset(1);
    answer.set_nextcostmoney(next.price());
    *answer.mutable_lotteryinfo() = next.cards();
}

/// The first card pays for all of them.
Error payForCard(Session& session, const ScratchSheet& sheet) {
    // A free sheet passes through chargePlay as well, with a price of 0, so it cannot be begun
    // once the activity is over. A sheet already begun can still be finished.
    return cardsOpenOn(sheet) > 0 ? Error::None : chargePlay(session, lottery, {.credits = sheet.price()});
}

void answerScratch(Session& session, const wire::RceLotteryDo& request) {
    const ScratchSheet& sheet = session.player().activities().sheet();
    const int card = request.num();
    // Without a sheet there are no cards, so any number is refused with AlreadyDrawn, just like an
    // open card or a number out of range.
    const bool isCovered = card >= 0 && card < sheet.cards_size() && sheet.cards(card).show() == 0;
    const bool isFirst = cardsOpenOn(sheet) == 0;
    wire::RseLotteryDo answer;
    answer.set_num(card);
    answer.set_err(static_cast<int>(isCovered ? payForCard(session, sheet) : Error::AlreadyDrawn));
    if (answer.err() == 0) {
        session.player().mutable_activities()->mutable_sheet()->mutable_cards(card)->set_show(1);
        // The sheet is a reference to the stored message, so it shows the change just made. The
        // item must be read before payForSheet lays new cards in its place.
        answer.set_item(sheet.cards(card).item());
        if (isFirst && sheet.price() > 0)
            grantExtraReward(session, lottery, request.needextrareward());
        if (cardsOpenOn(sheet) == ActivitySize::scratchCards)
            payForSheet(session, answer);
    }
    session.send(answer);
}

} // namespace

void addLotteryAnswers(Answers& answers) {
    answers.add(sendLottery, answerScratch);
}

} // namespace server
