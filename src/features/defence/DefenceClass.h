#pragma once

#include "features/defence/rules/DefenceRules.h"

struct WaitIndicator;
namespace wire {
class RseDefenseActive;
class RseInit;
class RseRecoverDefenseArmy;
} // namespace wire

struct DefenceArguments {
    int value = 0;
    int value2 = 0;
    int gate = 0; ///< of a box or a package
};

/// The defence event, in which waves of the enemy attack the own base, day after day. This is its controller: it
/// sends the requests, takes the answers, runs the event's clock and opens its windows. `DefenceManager` fights a
/// wave, and `DefenceData` holds what the server has said.
class DefenceClass {
public:
    // ---- Requests and the clock (DefenceClass.cpp) ----

    /// Behind the wait panel, asks for the event's window, or to go on if the player has entered the running event.
    static void enterFromHub();
    static void requestDefenceActive(DefenceProtocol operation, DefenceArguments arguments = {});
    static void requestRecoveDefenceArmy(Cure cure);

    // ---- What the player has done ----

    /// He needs no cure, or no other: the server is told how the wave has ended.
    static void leaveHospital();
    static void closeResult() { isInDenfece = false; }
    /// The kinds among which yesterday's stars let him choose; the same until he has.
    static const std::vector<defence::BonusKind>& startingOffers();

    // ---- Answers (DefenceAnswers.cpp) ----

    static void Setup();
    /// What a session's first answer says of the event.
    static void takeInitAnswer(const wire::RseInit& answer);

    // ---- Where the event stands. Only its own sources write this. ----

    static inline int maxdefence = 60;       ///< its last wave; 0 or less is no limit
    static inline bool isStart = false;      ///< today's event has begun
    static inline bool isEntered = false;    ///< and the player has entered it
    static inline bool isInDenfece = false;  ///< a wave is being fought, or its result is still to be read
    static inline bool curArmyDelay = false; ///< the result waits for the revived to march in
    static inline std::vector<defence::BonusKind> _selectBuffArr; ///< on offer at this checkpoint

private:
    static void send(DefenceProtocol operation, DefenceArguments arguments, const WaitIndicator& wait);
    static void startTick();
    static void stopTick();
    /// Each of the two looks whether so many seconds are over.
    static void startDefenceActivity(double seconds);
    static void DefenceTick();
    static void endDefenceActivity(int seconds);
    static void initDefenceData();
    /// Unless that has been done.
    static void reportWave();

    static void rseDefenceActive(const wire::RseDefenseActive& answer);
    static void rseRecoverDefence(const wire::RseRecoverDefenseArmy& answer);
    static void carryOut(const wire::RseDefenseActive& answer);
    static void onOpened(const wire::RseDefenseActive& answer);
};
