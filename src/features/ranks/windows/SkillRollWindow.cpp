/*
 * Runs a roll from the request to the choice between the held and the rolled skill. The pool comes
 * in as the window's argument and fills the ring; a click on refresh only sends a request, and the
 * light starts when showRefreshResult brings the answer. From then on stepRoll moves the light on
 * each frame, celebrate flashes the cell where it stops, and showResult swaps the roll panel for
 * the result panel. Derived classes supply the cards, the counts, the prices and the held skill.
 */
#include "features/ranks/windows/SkillRollWindow.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/windows/RankParts.h"
#include "platform/time/Tween.h"
#include "ui/ToolTips.h"
#include "ui/controls/Countdown.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

/// The cells of the result come after those of the ring.
constexpr int heldCell = skillsInAPool, rolledCell = heldCell + 1, cellCount = rolledCell + 1;

} // namespace

SkillRollWindow::SkillRollWindow(const char* titleKey, const char* helpKey)
    : Wnd_Base({.windowClassName = "skillRollWindow", .isNeedBlock = true}) {
    field("title_tf").setText(Locales::Get(titleKey));
    offerHelp(material(), titleKey, helpKey);
}

void SkillRollWindow::excuteBeforeOpen() {
    onClick("rollPanel.refreshBtn", &SkillRollWindow::onRoll);
    onClick("rollPanel.resetBtn", [this] {
        if (!_isRolling)
            CommunicateWatcher::requestPool(_pool.slot, PoolOrder::Reset);
    });
    // Keeping the old skill sends nothing to the server; it just brings the roll panel back.
    onClick("resultPanel.keepBtn", &SkillRollWindow::updateInfo);
    onClick("resultPanel.replaceBtn", [this] {
        updateInfo();
        CommunicateWatcher::requestTakeRolled(_pool.slot);
    });
    for (int place = 0; place < cellCount; ++place)
        addTargetEvent(cellAt(place), MouseEvent::click, [this, place] { showSkillDetailTip(place); });
    // The press clears the mark before the click that follows sets a new one through
    // showSkillDetailTip.
    addTargetEvent(material(), MouseEvent::mouseDown, [this] { mark(std::nullopt); });
    addTargetEvent(material(), DisplayObject::enterFrame, &SkillRollWindow::stepRoll);

    updateSkillsList(arguments<SkillPool>());
}

// ---- The pool ----

void SkillRollWindow::updateSkillsList(SkillPool pool) {
    _pool = std::move(pool);
    // Cell numbers from skillsInAPool on belong to the result, so a longer pool is cut here.
    // Otherwise placeOf could send the light to a result cell.
    _pool.skills.resize(std::min<std::size_t>(_pool.skills.size(), skillsInAPool));
    for (int place = 0; place < skillsInAPool; ++place) {
        // A short pool leaves the last cells hidden: with five skills, places 0 to 4 show and the
        // rest do not.
        const bool isFilled = place < std::ssize(_pool.skills);
        cellAt(place).setVisible(isFilled);
        showSkill(cellAt(place), isFilled ? cardOf(_pool.skills[place]) : std::nullopt);
    }
    Countdown::run(field("rollPanel.countdown"), _pool.secondsLeft, [](std::int64_t seconds) {
        return Locales::Get("military_rank_txt27", positional(GLOBAL::ToTime(seconds, {.brief = true})));
    });
    updateInfo();
}

void SkillRollWindow::updateInfo() {
    field("rollPanel.count").setText(Locales::Get("military_rank_txt3", positional(rollsSoFar())));
    field("rollPanel.refreshPrice").setText(priceText(rollPrice()));
    field("rollPanel.resetPrice").setText(priceText(resetPrice()));
    part("rollPanel").setVisible(true);
    part("resultPanel").setVisible(false);
}

std::optional<int> SkillRollWindow::placeOf(int skill) const {
    // The first match wins if the pool holds a skill twice. A skill without a card counts as
    // having no place, even if it is in the pool.
    const auto found = std::ranges::find(_pool.skills, skill);
    if (found == _pool.skills.end() || !cardOf(skill))
        return std::nullopt;
    return int(found - _pool.skills.begin());
}

Sprite& SkillRollWindow::cellAt(int place) const {
    if (place >= skillsInAPool)
        return part<Sprite>(place == heldCell ? "resultPanel.held" : "resultPanel.rolled");
    return part<Sprite>("skillItem_" + std::to_string(place));
}

std::optional<SkillCard> SkillRollWindow::cardAt(int place) const {
    if (place >= skillsInAPool)
        return cardOf(place == heldCell ? currentSkill() : _rolledSkill);
    // at throws for a place past the end of the pool, so this relies on updateSkillsList having
    // hidden those cells.
    return cardOf(_pool.skills.at(place));
}

void SkillRollWindow::mark(std::optional<int> marked) {
    // An empty optional equals no number, so mark(std::nullopt) clears the marks of the ring and
    // of the result.
    for (int place = 0; place < cellCount; ++place)
        cellAt(place).get("mark").setVisible(place == marked);
}

void SkillRollWindow::showSkillDetailTip(int place) {
    const std::optional<SkillCard> skill = cardAt(place);
    // During a roll the mark is the moving light, so a click must not move it.
    if (_isRolling || !skill)
        return;
    mark(place);
    showTipAt(cellAt(place), skill->tip());
}

// ---- The roll ----

void SkillRollWindow::onRoll() {
    if (!_isRolling && mayPay(rollPrice()))
        CommunicateWatcher::requestRoll(_pool.slot, rollPrice().currency);
}

/// A roll is paid for, so its result shows even if the light has nowhere to stop.
void SkillRollWindow::showRefreshResult(int skill) {
    GLOBAL::RemoveToolTips(Fade::No);
    _isRolling = true;
    _rolledSkill = skill;
    _rollStart = Clock::now();
    // Drops a light that is still running, so that stepRoll cannot go on towards the old target if
    // the new skill has no place in the ring.
    _roll.reset();
    if (const std::optional<int> target = placeOf(skill))
        _roll.emplace(int(_pool.skills.size()), *target);
    else
        showResult();
}

void SkillRollWindow::stepRoll() {
    if (!_roll)
        return;
    // The light gets the whole time since the start, not a step per frame, so a slow frame rate
    // does not lengthen the roll.
    _roll->advance(std::chrono::duration_cast<HighlightRoll::Time>(Clock::now() - _rollStart));
    mark(_roll->place());
    if (_roll->hasLanded())
        celebrate();
}

void SkillRollWindow::celebrate() {
    // The cell has to be fetched before the reset, because its place comes from _roll. The reset
    // then keeps stepRoll from calling celebrate again on the next frame, while _isRolling still
    // blocks clicks until the flash has faded.
    DisplayObject& flash = cellAt(_roll->place()).get("flash");
    _roll.reset();
    flash.setAlpha(1);
    Tween::to(this, &flash, 0.6s).alpha(0).ease(Ease::in(Ease::Quadratic)).onComplete([this] { showResult(); });
}

void SkillRollWindow::showResult() {
    // Clears the flag and leaves if it was already clear, so one roll shows its result once.
    if (!std::exchange(_isRolling, false))
        return;
    for (const int place : {heldCell, rolledCell})
        showSkill(cellAt(place), cardAt(place));
    part("rollPanel").setVisible(false);
    part("resultPanel").setVisible(true);
}
