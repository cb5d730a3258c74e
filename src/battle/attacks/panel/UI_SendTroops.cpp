/*
 * Runs the attacker's turn between two states: placing troops and watching a wave. While placing,
 * the gesture hands each point to dropAt(), which takes the type of the chosen card, passes it
 * through the bucket and spawns it. The attack button starts the wave, which switches the gesture
 * off and slides the panel out. The regular upDate() brings it back once no attacker is left and
 * more units can be added. The flag _isAttack tells the states apart, and UIManager reads it too.
 */
#include "battle/attacks/panel/UI_SendTroops.h"

#include "base/GRID.h"
#include "base/yard/Damage.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/panel/Reinforcement.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "core/ViewControl.h"
#include "core/global/Armies.h"
#include "core/global/Formats.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "platform/foundation/Random.h"
#include "platform/layout/Controls.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/TextTipManager.h"
#include "ui/controls/Gauge.h"
#include "ui/controls/OnTap.h"

#include <cmath>

using namespace platform;

namespace {

constexpr Tween::Seconds panelSlide{0.5};

/// The base's build area, its border included.
bool isInNoDropArea(Point point) {
    // The area is a diamond, so its edges are slanted lines. With a map of 1000 by 1000, point
    // (600, 100) gives 400 and 200, both within 500, and is refused; (800, 200) gives 600 and is
    // free. Without the node that marks the area, no point is refused.
    const double x = std::trunc(point.x), y = std::trunc(point.y);
    return MAP::CannotPutInTroopsNode_ && std::abs(y + x / 2) <= GLOBAL::_mapWidth / 2.0 &&
           std::abs(y - x / 2) <= GLOBAL::_mapHeight / 2.0;
}

/// So that the units of one hold do not stand on one spot.
Point jittered(Point point) {
    const auto jitter = [] { return static_cast<double>(Random::shared().below(15)); };
    // Each axis gets its own 0 to 14, always added, so a unit stands at the point or a little
    // beyond it.
    return point + Point{jitter(), jitter()};
}

void showCounter(Sprite& counter, const std::string& text, int part, int whole) {
    counter.get<TextField>("num_tf").setText(text);
    fillBar(counter.get<Bar>("bar"), part, whole, panelSlide.count());
}

} // namespace

// The resting height is read from the artwork before anything moves the panel, so initY must be
// initialised after _panel and before the body runs.
UI_SendTroops::UI_SendTroops()
    : HudSheet("SendTroops"), _panel(get<Sprite>("panel")), initY(_panel.y()), _cards(_panel.get("selectMc.maskMc")),
      _gesture([this](Point point) { return dropAt(point); }) {
    onTap(attackButton(), [this] { onAttackButton(); });
    ViewControl::tell(ViewControl::WAVECHANGE);
    showCounters();
    Units::Deselect();
    // Set at once, so the slide that prepareWave() starts has no way to go and the panel is simply
    // there.
    _panel.setY(restingY());
    prepareWave();
}

void UI_SendTroops::upDate() {
    // Comes before the look for attackers: fresh troops can keep a wave going that would otherwise
    // count as fallen.
    reinforceIfDue();
    showCounters();
    _cards.refresh();
    // If no more units can be added, the panel stays away, as there would be nothing to place.
    if (_isAttack && !Units::HasAttackers(Side::Attacker) && ATTACK::CanAddUnits())
        prepareWave();
}

bool UI_SendTroops::dropAt(Point point) {
    const std::optional<int> type = sendUnitId();
    // False also ends the press in DropGesture, so a hold does not repeat the refusal or its tip.
    if (!type || !ATTACK::isRunning())
        return false;
    if (isInNoDropArea(point)) {
        TextTipManager::getInstance().addTip(Locales::Get("cannotSend_SendTroops_UI"));
        return false;
    }
    // Must come before the spawning: a unit that the bucket does not take is not put on the map.
    if (!ATTACK::BucketAdd(*type))
        return false;
    ATTACK::Spawn(jittered(point));
    // Remembered for reinforceIfDue(), which sends its troops here. The jitter is drawn anew, so
    // the point is near the unit rather than exactly beneath it.
    ATTACK::lastFangbingPos = jittered(point);
    Units::Deselect();
    ATTACK::BucketUpdate();
    upDate();
    return true;
}

void UI_SendTroops::onAttackButton() {
    // The panel needs time to sink, and a second tap meanwhile must not start another wave.
    if (_isAttack || !TUTORIAL::allowsBattle())
        return;
    if (Units::HasAttackers(Side::Attacker))
        startWave();
    else
        TextTipManager::getInstance().addTip(Locales::Get("hasnoArmy_SendTroops_UI"));
    ATTACK::sendDropArmy();
}

void UI_SendTroops::startWave() {
    announceWave();
    _isAttack = GLOBAL::attackTickStart = true;
    // Ends a hold that is still under way as well, so it drops nobody into the running wave.
    _gesture.setEnabled(false);
    ViewControl::tell(ViewControl::WAVECHANGE);
    for (const auto& unit : Units::_units)
        if (unit->_attacker)
            unit->Select();
    MAP::hideCanNotPutTroopsArea();
    constexpr double outline = 2; // is drawn around the panel
    slideTo(screen().height + outline);
}

void UI_SendTroops::announceWave() {
    if (GlobalReference::isArenaAttack())
        CommunicateWatcher::announceArenaWave(BASE::_baseID);
    if (GLOBAL::worldBossState())
        CommunicateWatcher::announceBossWave();
    // The count stands on the left so that it goes up with each wave, whatever the flag. Only the
    // first wave can announce the trial.
    if (++_wavesStarted == 1 && GLOBAL::jewelFlag() > 0)
        CommunicateWatcher::announceGemTrial();
}

void UI_SendTroops::prepareWave() {
    _isAttack = false;
    _gesture.setEnabled(true);
    MAP::drawCanNotPutTroopsArea();
    slideTo(restingY());
}

double UI_SendTroops::restingY() const {
    // Less is higher up: until the tutorial is completed, the panel rests above its text.
    return initY - (TUTORIAL::_completed ? 0 : aboveTutorialText);
}

void UI_SendTroops::slideTo(double y) {
    Tween::to(this, &_panel, panelSlide).y(y);
}

void UI_SendTroops::showCounters() {
    const int deployed = ATTACK::_attackCapacity, capacity = GLOBAL::_attackerMaxCapacity;
    const int damage = BASE::GetPercentDamaged();
    showCounter(_panel.get<Sprite>("areadyMc"), GLOBAL::FormatShare(deployed, capacity), deployed, capacity);
    showCounter(_panel.get<Sprite>("destoryMc"), std::to_string(damage) + "%", damage, 100);
}
