#pragma once

#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <memory>

namespace wire {
class AdmiralInuse;
} // namespace wire

class Popup_attackend;

/// The attack on the base that is on the map, from its load to the result. The player drops troops, starts the battle,
/// drops the next wave when the first has fallen, and reads the result.
namespace ATTACK {

/// The seconds of a battle, and those in which it must be begun.
inline constexpr int MAX_ATTACK_TIME = 300;

/// Sets the clock to the time that a fight for the loaded base may take.
void resetCountdown();
/// With every load: nothing of the last attack is left.
void Setup();
/// The server has allowed the attack.
void Start();
/// One second of the battle.
void Tick();
/// So many seconds went by while nothing moved here. If that was all there were, the next one ends the attack.
void sleepThrough(std::int64_t seconds);
/// Counts the win, if it is one, and sends the attack's last save. False if that was done before.
bool SaveEnd();
/// Whether the server is told the result; not if it has ended the attack itself.
enum class Report { No, Yes };
/// Calls the troops back and opens the result window. Later calls do nothing.
void End(Report report = Report::Yes);

/// From the attack button until `End`.
bool isRunning();
/// The send-troops panel is open, and the player has not yet started the wave: nobody fights.
bool isBeingPrepared();
/// Whether the attack counts as won.
bool BaseFlattened();
/// What the buffs that were bought for this world-boss fight add to the attackers' damage.
double boughtBuffPercent();

inline int _countdown = 0;
inline int sendArmyCount = 0;   ///< seconds left to send the first troops
inline int finalAttackTime = 0; ///< the countdown when the attack began
inline int _kills = 0;
inline platform::Weak<Popup_attackend> attackEndPopup;
inline std::shared_ptr<const wire::AdmiralInuse> generalData; ///< the generals after the battle
inline bool _ended = false;                                   ///< the result is out
inline std::int64_t _attackStart = 0;

} // namespace ATTACK

namespace GLOBAL {

inline bool attackTickStart = false; ///< the attack's first troops have been sent

} // namespace GLOBAL
