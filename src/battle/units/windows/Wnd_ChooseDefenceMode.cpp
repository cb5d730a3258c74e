/*
 * Shows the stances as cards, marks the current one and lets the player pick another. The choice
 * is kept in GLOBAL, not in the window: a click sets it there, and markStance() then redraws all
 * cards from it. The background of a card explains its stance in a tip, while its button chooses
 * it.
 */
#include "battle/units/windows/Wnd_ChooseDefenceMode.h"

#include "battle/rules/UnitTypes.h"
#include "battle/units/Stance.h"
#include "core/text/Locales.h"
#include "platform/display/Stage.h"
#include "ui/ToolTips.h"
#include "ui/WindowNames.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// Item n offers entry n - 1.
constexpr UnitTypes::Stance offeredStances[] = {UnitTypes::STANCE_STANDGROUND, UnitTypes::STANCE_NORMAL,
                                                UnitTypes::STANCE_AGGRESSIVE};
// The layout needs parts from modeItem_1 up to this number, as the loops below address each by
// name.
constexpr int stanceCount = std::size(offeredStances);

std::string modeItem(int item) {
    return "modeItem_" + std::to_string(item);
}

const Samples stanceSamples = {Sample::window(WindowNames::DefenceModeWindow)};

} // namespace

Wnd_ChooseDefenceMode::Wnd_ChooseDefenceMode()
    : Wnd_Base({.windowClassName = "ChooseDefenceModeWindow", .isNeedBlock = true}) {}

void Wnd_ChooseDefenceMode::excuteBeforeOpen() {
    for (int item = 1; item <= stanceCount; ++item) {
        onClick(modeItem(item) + ".btn", [this, item] {
            GLOBAL::setUnitStance(offeredStances[item - 1]);
            // Must follow the setting of the stance, because it reads GLOBAL::unitStance to find
            // the chosen card.
            markStance();
        });
        onClick(modeItem(item) + ".bg", [this, item] { explain(item); });
    }
    // On the way down, so that a click on a card shows its own tip afterwards.
    addTargetEvent(
        Stage::current(), MouseEvent::click, [] { GLOBAL::RemoveToolTips(); }, Phase::Capture);
    onClick("close_btn", &Wnd_ChooseDefenceMode::closeByPlayer);
    markStance();
}

void Wnd_ChooseDefenceMode::excuteBeforeClose() {
    GLOBAL::RemoveToolTips(Fade::No);
}

void Wnd_ChooseDefenceMode::markStance() {
    constexpr int chosenLook = 1, offeredLook = 2;
    for (int item = 1; item <= stanceCount; ++item) {
        // Item 1 stands for entry 0, and so on. If the current stance is not among those offered,
        // no card is marked.
        const bool isChosen = offeredStances[item - 1] == GLOBAL::unitStance;
        for (const char* piece : {".btn", ".bg"})
            part<MovieClip>(modeItem(item) + piece).gotoAndStop(isChosen ? chosenLook : offeredLook);
        field(modeItem(item) + ".btn.btnTf")
            .setText(isChosen ? Locales::Get("btn_ChooseState_chooseDefenceWindow")
                              : Locales::Get("btn_UnChooseState_chooseDefenceWindow"));
    }
}

void Wnd_ChooseDefenceMode::explain(int item) {
    const DisplayObject& card = part(modeItem(item));
    // The tip starts at the right edge of the card but at the height of the description field, so
    // the tips of all cards appear on one line.
    const Point beside{card.localToGlobal({card.width(), 0}).x, part("choose_desc_tf").localToGlobal({}).y};
    GLOBAL::ShowToolTips(&card, Locales::Get("stance_mode_" + std::to_string(item)),
                         {.position = beside, .followPointer = false});
}
