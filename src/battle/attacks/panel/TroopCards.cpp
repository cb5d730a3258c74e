/*
 * Shows the attacker's army as a strip of cards and keeps track of the chosen one. The list of
 * types is drawn up once, and the index of a card is its index in that list, so the list must not
 * change while the strip lives. A press on a card changes the choice and refreshes the strip; the
 * panel reads the chosen type at each drop and refreshes the cards afterwards, which brings the
 * counts up to date.
 */
#include "battle/attacks/panel/TroopCards.h"

#include "battle/attacks/AttackDeployment.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/TutorialProgress.h"
#include "platform/display/InputEvents.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "platform/text/TextField.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/RemotePicture.h"
#include "ui/effects/ButtonEffect.h"

using namespace platform;

namespace {

std::vector<const Obj_unitData*> typesInArmy() {
    std::vector<const Obj_unitData*> types;
    for (const auto& [type, count] : ATTACK::tally()) {
        // Until the tutorial is completed, this type gets no card even if the army has it.
        const bool isHeldBack = type == Units::UNIT_FOOT_FLAME && !TUTORIAL::_completed;
        // Types without data are left out as well, so the pointers in the list can be followed
        // without a check.
        if (const Obj_unitData* unit = Units::dataOf(type); unit && count > 0 && !isHeldBack)
            types.push_back(unit);
    }
    return types;
}

void showUnitsLeft(Sprite& counter, int count) {
    constexpr std::size_t longestThatPulses = 3;
    auto& field = counter.get<TextField>("bing_tf");
    const std::string before = field.text(), now = "X" + std::to_string(count);
    // The old text decides: going from X99 to X98 pulses, from X100 to X99 does not. A field that
    // was still empty is filled without a pulse.
    if (before != now && !before.empty() && before.size() <= longestThatPulses)
        ButtonEffect::playBigSmallEffect(counter);
    field.setText(now);
}

} // namespace

TroopCards::TroopCards(DisplayObject& place)
    : _types(typesInArmy()), _strip(PagedStrip::Init(place, {.snap = PagedStrip::Snap::Card})) {
    // Only the first card is tried. If it is not admitted, nothing is chosen, even if a later one
    // would do.
    if (!_types.empty() && ATTACK::admits(*_types.front()))
        _chosen = 0;
    _strip.setCards({.symbol = "cardItem_SendTroops",
                     .count = static_cast<int>(_types.size()),
                     .gap = {4, 0},
                     .fill = [this](MovieClip& card, int index) { fill(card.get<Sprite>("face"), index); },
                     .connect = [this](MovieClip& card, int index) { connect(card.get<Sprite>("face"), index); }});
}

std::optional<int> TroopCards::chosenType() const {
    return _chosen ? std::optional(_types[*_chosen]->id) : std::nullopt;
}

void TroopCards::refresh() {
    _strip.refresh();
}

void TroopCards::setEnabled(bool enabled) {
    _strip.setMouseChildren(enabled);
}

void TroopCards::connect(Sprite& card, int index) {
    const Obj_unitData& unit = *_types[index];
    RemotePicture::show(card.get<Holder>("infoMc.icon"),
                        "units/portrait_card/" + std::string(unit.fileName) + "_70.jpg");
    const double housing = Units::GetProperty(unit.id, UnitStat::Storage, {.side = Side::Attacker});
    card.get<TextField>("infoMc.rk_tf").setText(std::to_string(wholePartInt(housing)));
    // The parts of the card take no presses of their own, so that the card itself is the target
    // wherever it is touched.
    card.setMouseChildren(false);
    // A card that is not admitted gets neither the button effect nor the listener, so it can never
    // become the chosen one.
    if (!ATTACK::admits(unit))
        return;
    ButtonEffect::registEffect(card);
    card.addEventListener(MouseEvent::mouseDown, this, [this, index] { choose(index); });
}

void TroopCards::fill(Sprite& card, int index) const {
    showUnitsLeft(card.get<Sprite>("infoMc.left"), ATTACK::UnitsLeft(_types[index]->id));
    // With nothing chosen, the empty optional equals no index, and each card shows its first
    // frame.
    card.get<MovieClip>("backMc").gotoAndStop(index == _chosen ? 2 : 1);
    card.get("disabeBg").setVisible(!ATTACK::admits(*_types[index]));
}

void TroopCards::choose(int index) {
    _chosen = index;
    // The whole strip, because the card chosen before must lose its mark too.
    refresh();
}
