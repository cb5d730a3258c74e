/*
 * Makes up the wins of prepared commanders from the time alone. Time is cut into spans of 150
 * seconds, and the number of a span seeds the random draw, so a win can be worked out again
 * whenever it is needed. tellOfWins pushes the win of a span that the player's clock enters, while
 * latestLotteryWinners goes back over the even numbers to fill a list. Both get their lottery wins
 * from lotteryWin, and so agree on what a number gives.
 */
#include "server/activities/Winners.h"

#include "platform/foundation/Random.h"
#include "player.pb.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/activities/Calendar.h"
#include "server/activities/Prizes.h"
#include "server/prepared/Commanders.h"
#include "social.pb.h"

namespace server {
namespace {

/// The wins are numbered by their time. The even ones are the lottery's.
constexpr std::int64_t secondsBetweenWins = 150;

/// Nothing is kept of these wins, so the same number must give the same win.
std::string winnerOf(platform::Random& chance) {
    return commanderWithoutBase(commanderId(chance.below(commanderCount))).name();
}

wire::LotteryWinner lotteryWin(std::int64_t number) {
    constexpr int oneInSoManyIsTop = 6;
    platform::Random chance(number);
    const std::vector<int> prizes = lotteryPrizes();
    wire::LotteryWinner win;
    // The name is drawn before the prize. Swapping the two would change the win that a number
    // gives.
    win.set_name(winnerOf(chance));
    // One time in six this is the highest amount, otherwise the second highest. The table must
    // hold at least two amounts, or at() throws.
    win.set_money(prizes.at(prizes.size() - (chance.below(oneInSoManyIsTop) == 0 ? 1 : 2)));
    win.set_time(static_cast<std::int32_t>(number * secondsBetweenWins));
    return win;
}

wire::RseBroadcast wheelWin(std::int64_t number) {
    platform::Random chance(number);
    const std::vector<Prize> prizes = prizesOf(ActivityType::ACTIVITY_TYPE_WHEELING);
    const Prize& prize = prizes.at(chance.below(static_cast<int>(prizes.size())));
    wire::RseBroadcast news;
    news.set_msgid(wheelBroadcast);
    for (const std::string& value : {winnerOf(chance), std::to_string(prize.item), std::to_string(prize.count)})
        news.add_msg(value);
    return news;
}

} // namespace

std::vector<wire::LotteryWinner> latestLotteryWinners() {
    constexpr int count = 6;
    // At time 3000 the latest number is 20, halved to 10, and the loop yields the wins 10, 12, 14,
    // 16, 18 and 20.
    const std::int64_t latest = unixTime() / secondsBetweenWins / 2;
    std::vector<wire::LotteryWinner> winners;
    for (std::int64_t win = latest - count + 1; win <= latest; ++win)
        winners.push_back(lotteryWin(2 * win));
    return winners;
}

std::vector<int> lotteryPrizes() {
    std::vector<int> amounts;
    for (const Prize& prize : prizesOf(ActivityType::ACTIVITY_TYPE_LOTTERY))
        if (prize.count > 0)
            amounts.push_back(prize.count);
    return amounts;
}

void tellOfWins(Server& server, Player& player, std::int64_t seconds) {
    // With the clock at 290 and 20 seconds to pass, the number goes from 1 to 2 and win 2 is told.
    // A span that crosses several numbers tells only of the last.
    const std::int64_t number = (player.clock() + seconds) / secondsBetweenWins;
    // The first minutes of a visit are the player's own.
    const bool hasSettled = player.clock() >= player.last_login() + secondsBetweenWins;
    if (number == player.clock() / secondsBetweenWins || !hasSettled || !server.sessionOf(player.id()))
        return;
    if (number % 2 != 0)
        return server.push(player.id(), wheelWin(number));
    wire::RseLotteryUpdate update;
    *update.mutable_lotterywinner() = lotteryWin(number);
    if (isRunning(player, ActivityType::ACTIVITY_TYPE_LOTTERY))
        server.push(player.id(), update);
}

} // namespace server
