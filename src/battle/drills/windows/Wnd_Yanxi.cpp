/*
 * Shows the drill that GOGOBAR holds and passes the player's taps on to it; the window keeps no
 * copy of the choices. The constructor sets up the strip of cards, excuteBeforeOpen connects the
 * controls and draws once, and update redraws everything from GOGOBAR. The tap handlers do not
 * call update themselves, so a change shows only when update is called after it.
 */
#include "battle/drills/windows/Wnd_Yanxi.h"

#include "battle/army/windows/UnitParts.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/rules/Drill.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Formats.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

namespace {

/// By their angles, from 0.
constexpr const char* directionArrows[] = {"Arrow6", "Arrow7", "Arrow8", "Arrow1",
                                           "Arrow2", "Arrow3", "Arrow4", "Arrow5"};

} // namespace

// The list of types is declared before the strip and never changes, so a card's index stays good
// for the window's whole life.
Wnd_Yanxi::Wnd_Yanxi()
    : Wnd_Base({.windowClassName = "NEW_YANXISHI_WINDOW"}), _unitTypes(drill::offeredTypes()),
      _cards(PagedStrip::Init(part("zhezhao"), {.snap = PagedStrip::Snap::Card, .turnsAfter = 20})) {}

void Wnd_Yanxi::excuteBeforeOpen() {
    // Listeners are added in connect and not in fill, since adding them at each filling would make
    // one tap count several times.
    _cards.setCards({.symbol = "UNIT_ICON_YANXI",
                     .count = int(_unitTypes.size()),
                     .gap = {8, 8},
                     .fill = [this](MovieClip& card, int index) { fillCard(card, _unitTypes[index]); },
                     .connect = [this](MovieClip& card, int index) { connectCard(card, _unitTypes[index]); }});
    _cards.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));

    // The place in the list times the step gives the angle: Arrow6 is 0, Arrow7 one step, Arrow5
    // seven steps. The lambda copies direction, because the loop variable is gone by the time of a
    // tap.
    for (int direction = 0; direction < std::ssize(directionArrows); ++direction)
        addTargetEvent(part(directionArrows[direction]), MouseEvent::mouseDown,
                       [direction] { GOGOBAR::AttackAngle(direction * drill::degreesBetweenDirections); });
    addTargetEvent(part("maxEnergy"), MouseEvent::mouseDown, [] { GOGOBAR::Buy(); });
    onClick("clear", [] { GOGOBAR::Clear(); });
    // Closing is handed over as a callback, so Send decides when it happens.
    onClick("start", [this] { GOGOBAR::Send([this] { closeWindow(); }); });
    update();
}

void Wnd_Yanxi::update() {
    // Clip frames count from 1, hence Plain is 1 and Chosen is 2.
    enum ArrowFrame { Plain = 1, Chosen };
    showEnergy();
    showButtons();
    for (int direction = 0; direction < std::ssize(directionArrows); ++direction) {
        // The comparison is exact: an angle that is no multiple of the step leaves all the arrows
        // plain.
        const bool isChosen = direction * drill::degreesBetweenDirections == GOGOBAR::_attackAngle;
        part<MovieClip>(directionArrows[direction]).gotoAndStop(isChosen ? Chosen : Plain);
    }
    _cards.refresh();
}

// The type must have unit data, as the result of dataOf is used directly. The types come from
// drill::offeredTypes.
void Wnd_Yanxi::fillCard(MovieClip& card, int unitType) const {
    card.get<TextField>("name_tf").setText(Units::dataOf(unitType)->name);
    showPortrait(card.get<Holder>("icon"), unitType, UnitIcon::Portrait::Plain);
    // The energy is asked for a list with a single unit in it, so the card shows the price of one,
    // whatever the count.
    card.get<TextField>("energy_tf").setText(GLOBAL::FormatNumber(drill::energyFor({{unitType, 1}})));
    card.get<TextField>("count_tf").setText(std::to_string(GOGOBAR::UnitCount(unitType)));
}

void Wnd_Yanxi::connectCard(MovieClip& card, int unitType) {
    addTargetEvent(card.get("plus"), MouseEvent::click, [unitType] { GOGOBAR::UnitAdd(unitType); });
    addTargetEvent(card.get("minus"), MouseEvent::click, [unitType] { GOGOBAR::UnitRemove(unitType); });
    addTargetEvent(card.get("tipBtn"), MouseEvent::click,
                   [unitType] { WindowManager::getInstance().openWindow(WindowManager::UnitDetail_Yanxi, unitType); });
}

void Wnd_Yanxi::showEnergy() {
    // Both bars are measured against the same limit, so their lengths can be compared: with a
    // limit of 1200, a cost of 300 fills a quarter and an energy of 600 a half.
    const double cost = double(GOGOBAR::attackCost()), energy = GOGOBAR::_musk, limit = GOGOBAR::_muskLimit;
    field("needEnergy.tSpeed").setText(GLOBAL::FormatNumber(cost));
    fillBar(part("needEnergy.process_bar"), cost, limit);
    field("speedL2.tSpeed").setText(GLOBAL::FormatNumber(energy) + " / " + GLOBAL::FormatNumber(limit));
    fillBar(part("speedL2.process_bar"), energy, limit);
    field("credit.credit_tf").setText(creditsText(GOGOBAR::GetFillCost()));
}

void Wnd_Yanxi::showButtons() {
    // A button and its caption are separate parts, so they have to be shown and hidden together.
    const auto show = [this](std::initializer_list<const char*> names, bool isShown) {
        for (const char* name : names)
            part(name).setVisible(isShown);
    };
    show({"clear", "clear_tf"}, GOGOBAR::attackCost() > 0);
    show({"start", "start_tf"}, GOGOBAR::canSend());
    show({"credit", "maxEnergy", "maxEnergy_tf"}, GOGOBAR::canBuy());
}
