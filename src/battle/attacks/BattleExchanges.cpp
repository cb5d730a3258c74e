/*
 * Carries the battle's messages to the server and takes in the answers. A granted start sets the
 * taxes, opens the battle and starts a timer that reports the changed units and buildings every
 * five seconds; the end sends one last report, then the result. Changes gather in lists under
 * GLOBAL until a report takes them. Reports go straight to Transport, while requests that expect
 * an answer go through PendingRequests. The handlers check the state of the battle first, since
 * answers can come late.
 */
#include "battle/attacks/BattleExchanges.h"

#include "base/yard/BaseExchanges.h"
#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/attacks/UIBuff.h"
#include "battle/attacks/windows/Popup_attackend.h"
#include "battle/rules/Compass.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsArmy.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceManager.h"
#include "features/generals/AdmiralActions.h"
#include "features/guild/GuildAttack.h"
#include "features/guild/rules/GuildStakes.h"
#include "features/store/BagInfo.h"
#include "features/world/CampaignStage.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/rules/ArenaRules.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/foundation/Numbers.h"
#include "ui/AssistantPopup.h"
#include "world.pb.h"

#include <algorithm>
#include <ranges>

using namespace platform;

namespace {

// Runs from the grant of an attack until the last report, the answer to the result or
// stopBattleReports(), whichever is first.
Timer battleModifyTimer;

int secondsFought() {
    // The countdown falls from the full time: with 300 seconds in all and 180 left, 120 have been
    // fought.
    return ATTACK::finalAttackTime - ATTACK::_countdown;
}

void sendLastReport() {
    // Visible units are added even if nothing about them has changed, so the server gets their
    // final state and not only the latest differences.
    for (const auto& unit : Units::_units)
        if (unit->_visible)
            GLOBAL::addArmyModify(*unit);
    CommunicateWatcher::onBattleModify_hd();
    // Stopped after the last report, so that no periodic one follows the result.
    battleModifyTimer.stop();
}

void describeStart(wire::RceAttack& request, BASE::StormCard card) {
    request.set_baseid(BASE::_loadedBaseID);
    request.set_entertype(GLOBAL::EnterBaseType_);
    request.set_damage(BASE::GetPercentDamaged());
    request.set_armygroup(NPCGroupSystem::groupID);
    request.set_armystep(NPCGroupSystem::custom + 1);
    request.set_coststrikecmd(card == BASE::StormCard::Yes);
}

Point middleOf(const std::vector<std::shared_ptr<Unit>>& units) {
    Point sum;
    for (const auto& unit : units)
        sum = sum + unit->position();
    // Units at x 10 and x 30 give 40 * 0.5 = 20. The divisor is at least 1, so an empty list does
    // not divide by zero.
    return sum * (1.0 / std::max<std::size_t>(units.size(), 1));
}

void placeAt(wire::Army& record, Point point, double angle) {
    // The record holds whole numbers, so fractions are dropped here.
    record.set_x(wholePartInt(point.x));
    record.set_y(wholePartInt(point.y));
    record.set_angle(wholePartInt(angle));
}

/// He has no place on the map.
wire::Army packSoldierInside(const TroopRecord& soldier) {
    wire::Army record;
    record.set_id(soldier.armyId);
    record.set_type(soldier.id);
    record.set_health(soldier.health);
    record.set_stance(soldier.stance);
    return record;
}

} // namespace

void CommunicateWatcher::requestAttack(AttackMessage type, BASE::StormCard card) {
    // Messages other than Start tell of an end, and these send the last report before the result
    // itself goes out.
    const bool isStart = type == AttackMessage::Start;
    wire::RceAttack request;
    request.set_type(static_cast<int>(type));
    if (isStart)
        describeStart(request, card);
    else
        sendLastReport();
    // An arena attack takes precedence if both are set. Other battles leave the field unset.
    if (GlobalReference::isArenaAttack() || GlobalReference::isGuildAttack())
        request.set_battletype(GlobalReference::isArenaAttack() ? arenaBattleType : guildBattleType);

    // Start and end are answered by the same message type, so the request must tell them apart, or
    // a late answer to the one would settle the other.
    const auto answersThis = [isStart](const wire::RseAttack& answer) {
        return (AttackMessage{answer.type()} == AttackMessage::Start) == isStart;
    };
    // The way home does not wait for the answer to a result, so nobody misses it.
    PendingRequests::send<wire::RseAttack>(
        request,
        {.fits = answersThis, .ofFailure = isStart ? PendingRequests::Tell::Player : PendingRequests::Tell::Nobody});
}

void CommunicateWatcher::requestBattleModify(const BattleChanges& changes, BattleReport type) {
    wire::RceBattleModif report;
    report.set_type(static_cast<int>(type));
    report.set_damage(BASE::GetPercentDamaged());
    report.set_electricpct(BASE::_powerProductivity);
    report.set_airfielddestroyedwithraptor(true);
    if (GlobalReference::isArenaAttack())
        report.set_battletype(arenaBattleType);

    // Here "own" is the attacking side and "enemy" the defending one. Units are sorted by side,
    // and buildings belong to the defender.
    wire::BattleAlter &own = *report.mutable_selfprc(), &enemy = *report.mutable_enemyprc();
    for (const auto& unit : changes.units)
        *(unit->_attacker ? own.add_outarmy() : enemy.add_army()) = armyPacker(*unit);
    // The list holds weak references, and a building that is gone by now is skipped.
    for (const auto& building : changes.buildings)
        if (building)
            *enemy.add_build() = buildingdata_JsonToProto(building->Export());
    if (type == BattleReport::Deployment) {
        // The direction is that of the wave's middle, as a compass point counted from the number
        // that stands for north.
        report.set_armydirect(northInMessages + compassPointOf(middleOf(changes.units)));
        // Runs after the units are packed, so it replaces a time that armyPacker() may have set.
        for (wire::Army& landed : *own.mutable_outarmy())
            landed.set_deadtime(secondsFought()); // here it says when the unit joined
    }
    Transport::Send(report);
}

void CommunicateWatcher::onBattleModify_hd() {
    // Sent even when both lists are empty, so the server still hears the current damage.
    requestBattleModify({.units = GLOBAL::takeArmyModify(), .buildings = GLOBAL::takeBuildingModify()});
}

void CommunicateWatcher::stopBattleReports() {
    battleModifyTimer.stop();
}

void CommunicateWatcher::announceArenaWave(const std::string& baseId) {
    wire::RceStartArena notice;
    notice.set_baseid(baseId);
    Transport::Send(notice);
}

void CommunicateWatcher::announceBossWave() {
    Transport::Send(wire::RceStartBoss());
}

void CommunicateWatcher::announceGemTrial() {
    Transport::Send(wire::RceSendArmy());
}

void CommunicateWatcher::requestBuyBuff(const std::string& bossId) {
    // One purchase at a time: a second press before the answer is ignored.
    if (PendingRequests::awaits<wire::RseBuyBuff>())
        return; // the player has not seen the price of the next one
    wire::RceBuyBuff request;
    request.set_npcid(bossId);
    PendingRequests::order<wire::RseBuyBuff>(request, {.wait = &WaitIndicator::none}); // the battle goes on
}

void CommunicateWatcher::rceGetZengyuan() {
    // A failure stays silent, as the player did not ask for this himself.
    PendingRequests::send<wire::RseGetReinforce>(wire::RceGetReinforce(), {.ofFailure = PendingRequests::Tell::Nobody});
}

void CommunicateWatcher::rceSetZengyuan(int stagesCleared) {
    wire::RceSetReinforce notice;
    notice.set_id(stagesCleared);
    PendingRequests::send<wire::RseSetReinforce>(notice, {.ofFailure = PendingRequests::Tell::Nobody});
}

void CommunicateWatcher::requestBaseBattleModify(ReportedBuildings which, BaseReport type) {
    const auto isReported = [which](const auto& building) {
        // The null check comes first, since the type is read through the reference. With None no
        // building passes, and the report carries units only.
        return building && which != ReportedBuildings::None &&
               (which == ReportedBuildings::All || building->_type == BuildingType::Mine);
    };
    Units::isStartHeal = false;
    // Leaves before the changes are taken, so they are still there for a later report.
    if (!Transport::isLive())
        return;
    wire::RceBaseBattleModify report;
    report.set_type(static_cast<int>(type));
    for (const auto& unit : GLOBAL::takeArmyModify()) {
        // Units numbered below the first server id are left out of the report, though they are
        // taken off the list with the rest.
        if (unit->_id >= Units::FIRST_SERVER_ID)
            *report.add_army() = armyPacker(*unit);
    }
    for (const auto& building : GLOBAL::buildingModify | std::views::filter(isReported)) {
        // Exported once, so the building and the soldiers inside it are reported from the same
        // state.
        const BuildingRecord record = building->Export();
        *report.add_bld() = buildingdata_JsonToProto(record);
        // Soldiers inside a building are not units on the map, so they are added to the army from
        // the building's record.
        for (const TroopRecord& soldier : record.troops)
            *report.add_army() = packSoldierInside(soldier);
    }
    Transport::Send(report);
}

/// At home a unit is reported where it is heading, in an attack at its post, and once it has fallen where it lies.
wire::Army CommunicateWatcher::armyPacker(const Unit& unit) {
    wire::Army record;
    record.set_id(unit._id);
    record.set_type(unit._type);
    // Death is checked first, so a fallen unit is reported where it lies, both at home and in an
    // attack.
    if (unit._health <= 0) {
        placeAt(record, unit.figurePosition(), unit._angle);
    } else if (isHome()) {
        // Once the defence has started, the goal no longer counts and the present position is
        // reported.
        const bool hasGoal = unit.targetPoint() && !DefenceManager::getInstance().isStart;
        placeAt(record, hasGoal ? *unit.targetPoint() : unit.position(), unit._angle);
    } else if (unit._startingPoint && unit._startingAngle != 0) {
        // A unit without a recorded post goes out with no place at all, not with its present
        // position.
        placeAt(record, *unit._startingPoint, unit._startingAngle);
    }
    record.set_health(unit._health);
    record.set_stance(unit._stance);
    // Set only for the fallen. A living unit leaves the field empty, except in a deployment, where
    // requestBattleModify() fills it.
    if (unit._health <= 0)
        record.set_deadtime(secondsFought());
    return record;
}

// ---- Handlers ----

namespace {

// Each row pairs a refusal with its texts. An empty title key gives a dialog without a title, and
// an empty text key shows no dialog and leaves the player where he is.
constexpr struct RefusalText {
    AttackRefusal refusal;
    std::string_view textKey; ///< empty if nothing is shown
    std::string_view titleKey = {};
} refusalTexts[] = {
    {AttackRefusal::UnderAttack, "base_under_attack_label", "base_under_attack_title"},
    {AttackRefusal::Silent2, ""},
    {AttackRefusal::Silent3, ""},
    {AttackRefusal::OwnerAtHome, "map_status_in_base", "map_status_in_base"},
    {AttackRefusal::Newcomer, "map_status_sp", "map_status_sp"},
    {AttackRefusal::Protected, "map_status_dp", "map_status_dp"},
    {AttackRefusal::Destroyed, "map_status_as", "map_status_as"},
    {AttackRefusal::InBattle, "map_status_inbattle", "map_status_inbattle"},
    {AttackRefusal::TooWeak, "map_status_lv", "map_status_lv"},
    {AttackRefusal::TooOften, "map_status_attackCount"},
    {AttackRefusal::NoStormCard, "stormAttack_cardNotEnough"},
    {AttackRefusal::NoRival, "stormAttack_isNotEnemies"},
    {AttackRefusal::NoSuchFight, "arena_Attack_Err1"},
    {AttackRefusal::NoChallengesLeft, "arena_Attack_Err2"},
    {AttackRefusal::Resting, "arena_Attack_Err3"},
    {AttackRefusal::OpponentInBattle, "arena_Attack_Err4"},
    {AttackRefusal::LadderHasChanged, "arena_Attack_Err5"},
    {AttackRefusal::EnemyHasGone, "WorldBossEnd_Err1"},
};

void sendHomeWith(const std::string& title, const std::string& text) {
    // The dialog shows no close button, so the player leaves it by the button that takes him home.
    POPUPS::DisplayZerlbot(
        title, text, {.button = Locales::Get("btn_ok"), .action = CommunicateWatcher::goHome, .closeVisible = false});
}

void onAttackRefused(int code) {
    AdmiralSystem::closeAttackPanel();
    const auto row = std::ranges::find(refusalTexts, AttackRefusal{code}, &RefusalText::refusal);
    // A code without a row still gets a dialog, with the number after the general text, so that
    // the player is not stuck in an attack that was never granted.
    if (row == std::end(refusalTexts))
        return sendHomeWith("", Locales::Get("arena_err1") + std::to_string(code));
    if (!row->textKey.empty())
        sendHomeWith(row->titleKey.empty() ? "" : Locales::Get(row->titleKey),
                     Locales::Get(row->textKey, positional(BagInfo::getStormAttackCardName())));
}

void onAttackGranted(const wire::RseAttack& answer) {
    // The taxes are set before the battle is opened, so that they are in place before any loot is
    // taken.
    GLOBAL::resTax = answer.tax();
    GLOBAL::techTax = answer.attackratio();
    BASE::attackProcess();
    // Reports begin only now, so the server hears of no changes in an attack it has not allowed.
    battleModifyTimer.every(5s, CommunicateWatcher::onBattleModify_hd);
}

void onAttackOver(const wire::RseAttack& answer) {
    battleModifyTimer.stop();
    // The results are stored before the attack is ended and the popup updated, so they are in
    // place for both.
    ATTACK::generalData = std::make_shared<wire::AdmiralInuse>(answer.admiralinuse());
    GlobalReference::guildFightResult = std::make_shared<wire::GuildCombatResInfo>(answer.resinfo());
    const bool isEndedByServer = AttackMessage{answer.type()} == AttackMessage::EndedByServer;
    // The server has closed the attack itself, so End() is told to send no report.
    if (isEndedByServer)
        ATTACK::End(ATTACK::Report::No);
    // The answer can come when no end popup is open, and then there is nothing left to show.
    if (!ATTACK::attackEndPopup)
        return;
    ATTACK::attackEndPopup->updateGeneralExpPanel();
    if (!isEndedByServer)
        ATTACK::attackEndPopup->showRewards(answer);
}

/// An answer may come late, when the attack is over or the player is home again.
void rseAttack_hd(const wire::RseAttack& answer) {
    const AttackMessage type{answer.type()};
    // A result counts only once the attack has stopped running, and an answer to a start only
    // while it runs. An end declared by the server is taken in both cases, as long as the mode is
    // still an attack.
    const bool isResult = type != AttackMessage::Start && type != AttackMessage::EndedByServer;
    if (!isAttack(GLOBAL::_mode) || (isResult && ATTACK::isRunning()))
        return;
    if (type != AttackMessage::Start)
        return onAttackOver(answer);
    // Without this a late grant would restart the report timer for a battle that is already over.
    if (!ATTACK::isRunning())
        return;
    if (answer.canattack())
        onAttackGranted(answer);
    else
        onAttackRefused(answer.errorid());
}

void rseGetZengyuan_hd(const wire::RseGetReinforce& answer) {
    GLOBAL::pveZengyuanLevel = answer.id();
}

void RseBuyBuff_hd(const wire::RseBuyBuff& answer) {
    // The number of buffs changes only on success. On an error the display keeps its old count.
    if (answer.err() == 0)
        UIBuff::setBuffNums(answer.times());
}

} // namespace

void CommunicateWatcher::bindBattleHandlers() {
    Transport::RegisterHandlers(rseAttack_hd, rseGetZengyuan_hd, RseBuyBuff_hd);
}
