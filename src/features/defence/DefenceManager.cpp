/*
 * Fights one wave on the base, from the countdown to the result. beginDefence resets the state,
 * schedules the enemy's arrival side by side and listens to the tick, which counts down, releases
 * the fight and from then on judges it. The ticks and arrivals belong to _battle and end with it,
 * while the repair that follows belongs to _aftermath. Victory, defeat and surrender all pass
 * through defenceJiesuan, which sweeps the field and opens the cure window; clear() drops the wave
 * without a result. The list of changed defenders outlasts the battle, so that hasPatientsFor can
 * be asked afterwards.
 */
#include "features/defence/DefenceManager.h"

#include "base/yard/Damage.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/drills/Bearing.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/UIWarning.h"
#include "battle/drills/WMATTACK.h"
#include "battle/effects/Projectiles.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "battle/units/UnitsStats.h"
#include "core/MyEventManager.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceData.h"
#include "features/defence/FightSayManager.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/foundation/Random.h"
#include "platform/time/Clock.h"
#include "platform/time/Tween.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr int secondsOfCountdown = 5;
constexpr double UNIT_DISTANCE = 1200, CAMERA_DISTANCE = 1200, distanceOfSpecial = 1000;
constexpr double roomInWave = 15, roomInSpecial = 20; ///< of a group's drop zone, for each of its units

std::string waveCaption() {
    // nowWave counts the waves already passed, so with 4 passed this one is the fifth.
    return Locales::Get("defence_wave", positional(DefenceData::nowWave + 1));
}

// The direction is used as an index into angleArray and the list of sides, so a group has to pass
// this test before either is touched.
bool canArrive(const ArmyGroup& group) {
    return group.direction >= 0 && group.direction < ArmyGroup::directions && Units::dataOf(group.type);
}

WaveGroup enemiesAt(Point point, const ArmyGroup& group, double roomForEach) {
    // The count is drawn at random, so it is taken once and used for both fields: 10 units with
    // room for 15 each get a zone of 150.
    const int count = group.drawCount(Random::shared());
    return {.at = point, .size = count * roomForEach, .type = group.type, .count = count};
}

Duration arrivalOf(int direction) {
    // Side 0 comes after 2 seconds, side 1 after 4, side 2 after 6. This runs from the start of
    // the battle and not from the release, so the first sides arrive during the countdown.
    return (direction + 1) * 2s;
}

/// Counted now, since those who have just arrived are not yet in the figure of the last step.
int livingEnemies() {
    return std::ranges::count_if(Units::_units,
                                 [](const auto& unit) { return unit->_attacker && unit->_visible && unit->isAlive(); });
}

/// So that the player sees his base, and not a few soldiers on bare grass. It ends also if the battle does first.
void returnToNormalSize() {
    const auto zoom = [](double scale) {
        GLOBAL::zoomNum = scale;
        GMainDisplay::zoomOut(scale);
    };
    Tween::to(Owner::none(), 1.2s)
        .value(
            "zoom", [] { return GLOBAL::zoomNum; }, zoom, EnvironmentParameter::oriZoom)
        .delay(1.5s);
}

void clearTheField() {
    for (const auto& unit : Units::List(Units::_units)) {
        // Units with FLAG_JINNANG leave together with the enemy. addArmyModify keeps them out of
        // the army as well, so they do not turn up as patients.
        if (unit->_attacker || unit->_flag == Unit::FLAG_JINNANG)
            unit->Kill();
        else if (!unit->flies())
            unit->OutOfBoundaryCheck();
    }
    Projectiles::Clear();
}

/// The buildings are repaired for nothing, so only the mines have changed for good.
void reportLosses() {
    if (isHome() && TUTORIAL::_completed && !GOGOBAR::isDrilling())
        CommunicateWatcher::requestBaseBattleModify(ReportedBuildings::MinesOnly);
}

} // namespace

DefenceManager& DefenceManager::getInstance() {
    static DefenceManager instance;
    return instance;
}

// ---- The start ----

void DefenceManager::beginDefence(const WaveNode& wave) {
    _wave = &wave;
    // Emptied before anything else happens, so that patients of the previous wave are not offered
    // a cure after this one.
    _armyArr.clear();
    addArmyProperty();
    repairsBuild();
    Units::Deselect();
    isStart = pauseFight = true;
    bGetPass = specialStarted = false;
    tickNum = secondsOfCountdown;

    returnToNormalSize();
    MainUIs::beginWarning(Locales::Get("defence_touxiang"));
    FightSayManager::getInstance().addTip(waveCaption(), {.unitWidth = 80});
    sendEnemyArmy();
    MyEventManager::getInstance().addEventListener(MyEvent::TICKEVENT, &_battle, [this] { tick(); });
    showBUFFPanel();
}

void DefenceManager::sendEnemyArmy() {
    // Drawn anew for each wave, and before pointOf is first asked. A draw of 0 gives 90 degrees,
    // one of 270 gives -180.
    for (double& angle : angleArray)
        angle = 90 - Random::shared().below(360);

    std::vector<std::vector<WaveGroup>> byDirection;
    _bringsUnits = false;
    for (const ArmyGroup& group : _wave->army) {
        if (!canArrive(group))
            continue;
        // Grows to the highest direction in use. Groups for sides 0 and 2 alone make three
        // entries; the empty side 1 is still scheduled and counted, and brings nobody.
        byDirection.resize(std::max<std::size_t>(byDirection.size(), group.direction + 1));
        const WaveGroup enemies = enemiesAt(pointOf(group.direction, UNIT_DISTANCE), group, roomInWave);
        byDirection[group.direction].push_back(enemies);
        _bringsUnits |= enemies.count > 0;
    }
    // Set before the arrivals that count it down. While a side is still due judge() grants no
    // victory, so a pause between two sides is not taken for the end.
    _directionsDue = int(byDirection.size());
    for (int direction = 0; direction < _directionsDue; ++direction)
        scheduleDirection(direction, std::move(byDirection[direction]));
}

/// One side after the other; the view goes a second ahead of them.
void DefenceManager::scheduleDirection(int direction, std::vector<WaveGroup> groups) {
    const Duration arrival = arrivalOf(direction);
    // The earliest arrival is at 2 seconds, so this delay is at least one second.
    Clock::after(arrival - 1s, &_battle, [this, direction] {
        MAP::FocusTo(pointOf(direction, CAMERA_DISTANCE), {.target = Glide::MapPointToCentre});
    });
    Clock::after(arrival, &_battle, [this, groups = std::move(groups)] {
        std::ranges::for_each(groups, WMATTACK::SpawnB);
        --_directionsDue;
    });
}

Point DefenceManager::pointOf(int direction, double distance) const {
    return mapPointAtAngle(angleArray.at(direction), distance);
}

// ---- Each second ----

void DefenceManager::tick() {
    // Five ticks show 5, 4, 3, 2 and 1; the sixth finds 0 and goes on to release the fight and
    // judge it.
    if (tickNum > 0)
        return showInBar(std::to_string(tickNum--));
    // True just on the first tick after the countdown, since releaseFight() resets it.
    if (pauseFight)
        releaseFight();
    // A wave that brings no unit ends as lost, with an error message. Judged like the others it
    // would count as won, as no enemy is alive.
    if (_bringsUnits)
        return judge();
    GLOBAL::ErrorMessage(Locales::Get("error_net2"));
    defenceJiesuan(Result::Lost);
}

void DefenceManager::releaseFight() {
    showInBar(waveCaption());
    showJinnang();
    pauseFight = false;
}

void DefenceManager::judge() {
    const int enemies = livingEnemies();
    // Tested before victory, so a wave that has a special army is not won by felling the first
    // army at one stroke. With a condition of 5 it starts at 4 living enemies or fewer; with 0 it
    // does not start at all.
    if (!_wave->special.empty() && !specialStarted && enemies < _wave->specialCondition)
        specialBegin();
    else if (enemies == 0 && _directionsDue == 0)
        defenceJiesuan(Result::Won);
    else if (BASE::GetPercentDamaged() == 100)
        defenceJiesuan(Result::Lost);
}

void DefenceManager::specialBegin() {
    specialStarted = true;
    SOUNDS::Play("music_fubing");
    TUTORIAL::showSay(Locales::Get(_wave->special));
    MAP::FocusTo(pointOf(0, CAMERA_DISTANCE), {.target = Glide::MapPointToCentre});
    for (const ArmyGroup& group : _wave->specialArmy) {
        // They use the angles already drawn for this wave, but stand 1000 away instead of 1200.
        // They are spawned at once, so _directionsDue need not count them.
        if (canArrive(group))
            WMATTACK::SpawnB(enemiesAt(pointOf(group.direction, distanceOfSpecial), group, roomInSpecial));
    }
}

void DefenceManager::showInBar(const std::string& text) {
    if (MainUIs::UIWarning_)
        MainUIs::UIWarning_->Update(text, [this] { End(); });
}

// ---- The defenders ----

void DefenceManager::addArmyModify(Unit& unit) {
    const bool isOfTheArmy = !unit._attacker && unit._flag != Unit::FLAG_JINNANG;
    // The same unit may be handed in many times; the id keeps it to one entry. The shared pointer
    // keeps a fallen unit readable for hasPatientsFor.
    if (isOfTheArmy && std::ranges::count(_armyArr, unit._id, &Unit::_id) == 0)
        _armyArr.push_back(unit.shared_from_this());
}

bool DefenceManager::hasPatientsFor(Cure cure) const {
    return std::ranges::any_of(_armyArr, [cure](const auto& unit) {
        // With a maximum of 100, a unit at 40 is wounded, one at 0 is to be revived, and one at
        // 100 needs neither.
        const bool isWounded = unit->_health > 0 && unit->_health < unit->_maxHealth;
        return cure == Cure::Revive ? unit->_health <= 0 : isWounded;
    });
}

// ---- The end ----

/// The battle goes on behind the question, and may end before it is answered.
void DefenceManager::End() {
    const auto surrender = [this, battle = Owner(&_battle)] {
        // An answer given after the battle's end does nothing. Without this test a late surrender
        // would end the wave a second time and turn a victory into a defeat.
        if (battle.isAlive())
            defenceJiesuan(Result::Lost);
    };
    GLOBAL::confirm(Locales::Get("defence_touxianginfo"), {.ok = Locales::Get("defence_wotouxiang"),
                                                           .cancel = Locales::Get("defence_fenzhandaodi"),
                                                           .action = surrender});
}

void DefenceManager::defenceJiesuan(Result result) {
    endDefence();
    // The result is in place before the window opens, so the window can read it. bGetPass is set
    // after a defeat too, as that is also to be reported.
    bResult = result == Result::Won;
    bGetPass = true;
    WindowManager::getInstance().openWindow(WindowManager::DefenceCureWindow);
}

void DefenceManager::endDefence() {
    // While the battle still runs, those who are swept away here are not taken for the player's losses.
    clearTheField();
    stopBattle();
    // It cannot belong to _battle, whose lifetime has just ended. Under _aftermath, clear() can
    // still cancel it, so a base loaded within the 2 seconds is not repaired on behalf of the old
    // wave.
    Clock::after(2s, &_aftermath, repairsBuild);
    // The stance is set to the value it already has, which is why it is forced.
    GLOBAL::setUnitStance(GLOBAL::unitStance, {.force = true});
    reportLosses();
}

void DefenceManager::repairsBuild() {
    BASE::CompleteRepairs();
}

void DefenceManager::clear() {
    if (isStart)
        stopBattle();
    _aftermath.endLifetime();
    _armyArr.clear();
    bGetPass = false;
    DefenceClass::closeResult();
}

void DefenceManager::stopBattle() {
    hideJinnang();
    hideBUFFPanel();
    // Takes away the tick listener and the arrivals still to come. _directionsDue may be left
    // above 0; sendEnemyArmy sets it anew.
    _battle.endLifetime();
    isStart = pauseFight = false;
    MainUIs::endWarning();
}
