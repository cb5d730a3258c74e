/*
 * Runs a battle from the load of the base to its result. `Setup` clears what the last attack left,
 * `Start` opens the log, and `Tick` then counts the seconds until the clock or a decided battle
 * leads to `End`. A decided battle passes through `SaveEnd` first, which saves at once and leaves
 * the result window to a second, shorter countdown. Three flags, cleared by `Setup`, let the save
 * of `SaveEnd`, the work of `End` and the quest count of `judge` happen once for each attack.
 */
#include "battle/attacks/AttackCourse.h"

#include "base/QUESTS.h"
#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "base/yard/Saving.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackLog.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/UIBuff.h"
#include "battle/attacks/UIManager.h"
#include "battle/attacks/panel/UI_SendTroops.h"
#include "battle/attacks/windows/Popup_attackend.h"
#include "battle/rules/LootTerms.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/generals/AdmiralActions.h"
#include "features/guild/GuildAttack.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/world/ArenaSystem.h"
#include "features/world/MAPROOM.h"
#include "features/world/rules/WorldBosses.h"
#include "launcher/operator/NotificationControl.h"
#include "ui/PopupQueue.h"

#include <utility>

namespace {

constexpr int damageThatWins = 50, totalDamage = 100;
/// The player sees the last building fall before the result covers it.
constexpr int secondsToWatchTheEnd = 2;

// At -1 no end is due. `Tick` lowers only values above 0, and calls `End` at 0.
int _endCountdown = -1; ///< seconds until a decided battle ends
bool _sentOver = false, _isWinCounted = false;

/// By what the map room knows of the base, until the server's grant names them.
LootTerms expectedLootTerms() {
    const std::optional<BaseObject>& base = MAPROOM::_viewBaseObject;
    // Outside the view mode, or with no base viewed in the map room, the default terms apply.
    return GLOBAL::_mode == Mode::View && base
               ? lootTermsFor(LOGIN::_playerLevel, base->level, base->retaliatecount > 0)
               : LootTerms{};
}

AttackMessage resultOf(bool isWon) {
    if (isWon)
        return AttackMessage::Won;
    // Reached only without a win, so a base that falls in the last second still counts as won. The
    // clock just tells the two failures apart.
    return ATTACK::_countdown <= 0 ? AttackMessage::OutOfTime : AttackMessage::Retreat;
}

void notifyDefender() {
    NotificationControl::sendMessage({.title = Locales::Get("notifications_alert_title"),
                                      .msg = Locales::Get("notifications_alert_info", positional(BASE::_myPlayerName)),
                                      .uid = BASE::_userID});
}

/// The verdict; the missions hear of a win once.
bool judge() {
    const bool isWon = ATTACK::BaseFlattened();
    // The flag is touched only on a win: if the verdict in `SaveEnd` is a defeat, a win found
    // later by `End` is still counted.
    if (isWon && !std::exchange(_isWinCounted, true))
        QUESTS::Increment("_destroy_base");
    return isWon;
}

/// Nobody is left to fight, or nothing to destroy.
bool isDecided() {
    if (!ATTACK::CanAddUnits() && !Units::HasAttackers(Side::Attacker))
        return true;
    // Against a world boss the command centre's damage alone decides, whatever else still stands.
    return (GLOBAL::worldBossState() ? BASE::getCommanCenterDamamge() : BASE::GetPercentDamaged()) == totalDamage;
}

void EndShortly() {
    // The tick that finds the battle decided sets 2, the next makes it 1, and the one after makes
    // it 0 and calls `End`. If the last save has already been sent, no countdown begins.
    if (ATTACK::SaveEnd())
        _endCountdown = secondsToWatchTheEnd;
}

} // namespace

void ATTACK::resetCountdown() {
    _countdown = GLOBAL::worldBossState() ? secondsOfBossFight : MAX_ATTACK_TIME;
}

void ATTACK::Setup() {
    CommunicateWatcher::stopBattleReports();
    resetDeployment();
    _loot = _keptLoot = _deltaLoot = _savedDeltaLoot = {};
    _kills = 0;
    const LootTerms terms = expectedLootTerms();
    GLOBAL::resTax = terms.tax;
    GLOBAL::techTax = terms.attackRatio;
    _sentOver = _ended = _isWinCounted = false;
    _endCountdown = -1;
    _attackStart = GLOBAL::Timestamp();
    _AttackLogger.StopLogging();
    _AttackLogger.Clear();
    attackEndPopup = {};
    generalData.reset();
    GlobalReference::guildFightResult.reset();
}

void ATTACK::Start() {
    _AttackLogger.Clear();
    _AttackLogger.StartLogging();
}

void ATTACK::Tick() {
    --_countdown;
    if (_endCountdown > 0)
        --_endCountdown;
    // The clock must hit exactly 0. During the tutorial it runs on below 0 and does not end the
    // battle, but a decided battle ends there too.
    if ((_countdown == 0 && TUTORIAL::_completed) || _endCountdown == 0)
        End();
    // `End` may have run just now or in an earlier tick. From then on the panel is left alone and
    // no new verdict is sought.
    if (_ended)
        return;

    if (UI_SendTroops* panel = UIManager::sendTroops())
        panel->upDate(); // first, since it may bring reinforcements for those who have just fallen
    if (!_sentOver && isDecided())
        EndShortly();
}

void ATTACK::sleepThrough(std::int64_t seconds) {
    // Before the first troops are sent, the time is taken from the seconds left for sending them,
    // not from those of the battle.
    int& left = GLOBAL::attackTickStart ? _countdown : sendArmyCount;
    // A clock that has run out stops at 1, because `Tick` looks for 0 after its own decrement.
    // With 10 seconds left, 4 slept leave 6, while 10 or 25 leave 1.
    left = seconds >= left ? 1 : left - int(seconds);
}

bool ATTACK::SaveEnd() {
    if (std::exchange(_sentOver, true))
        return false;
    judge();
    BASE::saveEndOfAttack();
    return true;
}

void ATTACK::End(Report report) {
    // The flag is set before the steps below, so a further call returns at once, even one that
    // they cause.
    if (std::exchange(_ended, true))
        return;
    for (const auto& unit : Units::_units)
        if (unit->_attacker)
            unit->Retreat(Unit::Force::Yes);
    _AttackLogger.StopLogging();
    const bool isWon = GLOBAL::attackTickStart && judge(); // an earlier fight may have left the base in ruins
    AdmiralSystem::closeAttackPanel();
    if (report == Report::Yes)
        CommunicateWatcher::requestAttack(resultOf(isWon));
    if (isWon && GLOBAL::_mode == Mode::Attack)
        notifyDefender();
    BASE::saveEndOfAttack();

    const auto result = std::make_shared<Popup_attackend>(AttackOutcome::ofThisAttack(isWon));
    attackEndPopup = result;
    POPUPS::Push(result);
    TUTORIAL::endSay();
    ViewControl::tell(ViewControl::SCENECHANGE);
    if (TUTORIAL::_completed)
        GLOBAL::_render = false;
}

bool ATTACK::isRunning() {
    return isAttack(GLOBAL::_mode) && !_ended;
}

bool ATTACK::isBeingPrepared() {
    return UIManager::isPlacingTroops();
}

bool ATTACK::BaseFlattened() {
    if (!isAttack(GLOBAL::_mode))
        return false;
    // The goal comes from the kind of fight, so a new `Goal` needs a case here; without one the
    // attack is never won.
    switch (terms().goal) {
    case Goal::HalfTheBase:
        return BASE::GetPercentDamaged() >= damageThatWins;
    case Goal::AsTheArenaAsks:
        return BASE::GetPercentDamaged() >= ArenaSystem::getInstance().winningDamage();
    case Goal::WholeBase:
        return BASE::GetPercentDamaged() == totalDamage;
    case Goal::CommandCentre:
        // A base with no command centre cannot be won under this goal.
        return GLOBAL::_bTownhall && GLOBAL::_bTownhall->_hp == 0;
    }
    return false;
}

double ATTACK::boughtBuffPercent() {
    return UIBuff::bonusAfter(UIBuff::buffNums());
}
