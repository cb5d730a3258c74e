#pragma once

enum class ActivityType;
enum class MagicBoxOperation;
enum class TopUpOperation;
enum class TowerOperation;

/// The timed activities. What is kept of an answer is kept here; the answer then goes to the panel that the hub shows.
/// A play whose answer is lost ends in `InnerActivitySystem::abortPlay`.
namespace CommunicateWatcher {

enum class Refresh { No, ForCredits };
enum class Wait { No, Yes };

void requestLuckyCalendarGetInfo();
void requestLuckyCalendarRegister();
void requestLuckyCalendarAward(int rewardId);

void requestLuckySignGetInfo();
void requestLuckySign();

void requestLuckyGamblingConfig();
void requestLuckyGamblingResult();

void requestLuckyCardGetInfo(Refresh refresh = Refresh::No);
void requestLuckyCard();

void requestLuckyResourceGetInfo();
void requestLuckyResourceDraw();

void requestLuckyEggGetInfo();
void requestLuckyEggReset();
void requestLuckyEggSmash(int eggIndex);

void requestLuckyDailGetInfo(Refresh refresh);
void requestLuckyDailDraw();

void requestMagicBox(MagicBoxOperation operation);

void rceEnterScratch();
void rceDoScratch(int card, Wait wait);

/// Whether a roll, a card or a spin of the wheel still waits for its answer, maybe one of a panel that has gone.
/// Until that comes, the price and the prizes that are kept of the game are out of date.
bool awaitsDraw(ActivityType type);

void requestFirstPayAward();
void requestMonthCardInfo();
void requestMonthCardCredit();
void requestSinglePay(TopUpOperation operation);
void requestTower(TowerOperation operation);

/// Its rows of the handler table.
void bindActivityHandlers();

} // namespace CommunicateWatcher
