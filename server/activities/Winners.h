#pragma once

#include "activities.pb.h"

// Who else wins at the wheel and in the lottery: the prepared commanders, by turns, every few minutes.
namespace server {

class Player;
class Server;

/// Their latest wins of one of the two top prizes, oldest first.
std::vector<wire::LotteryWinner> latestLotteryWinners();
/// The amounts that a sheet can win, rising.
std::vector<int> lotteryPrizes();

/// Tells a player who is logged in of the win that falls into the next seconds, if one does.
void tellOfWins(Server& server, Player& player, std::int64_t seconds);

} // namespace server
