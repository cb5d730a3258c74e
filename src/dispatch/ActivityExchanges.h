#pragma once

enum class ActivityType;
enum class MagicBoxOperation;
enum class TopUpOperation;
enum class TowerOperation;

/// The timed activities. What is kept of an answer is kept here; the answer then goes to the panel that the hub shows.
/// A play whose answer is lost ends in `InnerActivitySystem::abortPlay`.
class ActivityExchanges {
public:
    enum class Refresh { No, ForCredits };
    enum class Wait { No, Yes };

    static void requestLuckyCalendarGetInfo();
    static void requestLuckyCalendarRegister();
    static void requestLuckyCalendarAward(int rewardId);

    static void requestLuckySignGetInfo();
    static void requestLuckySign();

    static void requestLuckyGamblingConfig();
    static void requestLuckyGamblingResult();

    static void requestLuckyCardGetInfo(Refresh refresh = Refresh::No);
    static void requestLuckyCard();

    static void requestLuckyResourceGetInfo();
    static void requestLuckyResourceDraw();

    static void requestLuckyEggGetInfo();
    static void requestLuckyEggReset();
    static void requestLuckyEggSmash(int eggIndex);

    static void requestLuckyDailGetInfo(Refresh refresh);
    static void requestLuckyDailDraw();

    static void requestMagicBox(MagicBoxOperation operation);

    static void rceEnterScratch();
    static void rceDoScratch(int card, Wait wait);

    /// Whether a roll, a card or a spin of the wheel still waits for its answer, maybe one of a panel that has gone.
    /// Until that comes, the price and the prizes that are kept of the game are out of date.
    static bool awaitsDraw(ActivityType type);

    static void requestFirstPayAward();
    static void requestMonthCardInfo();
    static void requestMonthCardCredit();
    static void requestSinglePay(TopUpOperation operation);
    static void requestTower(TowerOperation operation);

protected:
    static void bindHandlers();
};
