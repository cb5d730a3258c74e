/*
 * Plays the comparison of two line-ups of generals, that of the logged-in player on the left and
 * that of the base's owner on the right. The constructor fills both sides and starts two timers:
 * `compare` reveals the abilities row by row, and `playComplete` later swaps that view for the
 * result, which answers to the mouse. `fillSide` adds up each party's totals, and both later steps
 * read them, so it has to run first. The two views have the same heads, filled together at the
 * start.
 */
#include "features/generals/windows/GeneralAttackPanel.h"

#include "base/yard/Switching.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/windows/GeneralParts.h"
#include "generals.pb.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/controls/TipAt.h"

#include <numeric>

using namespace platform;
using generals::numbered;

namespace {

/// Each point of an ability shows as so many.
constexpr int ADMIRAL_POINT_BASE = 30;

/// 0 to 2; nothing without a lead.
std::optional<int> gradeOfLead(std::int64_t lead) {
    if (lead <= 0)
        return std::nullopt;
    // A lead of 99 is grade 0, 100 is grade 1 and 500 is grade 2. Equal totals give neither side a
    // grade.
    return lead >= 500 ? 2 : lead >= 100 ? 1 : 0;
}

/// From so far off its place, where it is unseen.
void slideIn(DisplayObject& part, Point offset, Tween::Seconds time, Tween::Seconds delay) {
    // The place from the layout is kept before the part is moved, as it is where the tween has to
    // end.
    const Point place = part.position();
    part.setPosition(place + offset);
    part.setAlpha(0);
    Tween::to(&part, &part, time).x(place.x).y(place.y).alpha(1).delay(delay);
}

} // namespace

GeneralAttackPanel& GeneralAttackPanel::show() {
    auto& panel = GLOBAL::_layerUI->add<GeneralAttackPanel>();
    ScaleManager::getInstance().centre(panel, {panel.width(), panel.height()});
    return panel;
}

// The letter completes the names of the parts in the layout. The sign is the direction from which
// the rows slide in, -1 being from the left.
GeneralAttackPanel::GeneralAttackPanel() : _attacker{"L", -1, BASE::_loginID}, _defender{"R", 1, BASE::_baseID} {
    setName("General_Attack");
    // The parts have to exist before `fillSide` gets them by name.
    Layouts::fill(*this, name());
    setMouseEnabled(false);
    setMouseChildren(false);

    const auto* defenders = AdmiralSystem::getAdmiralDataById(_defender.userId);
    fillSide(_attacker, 0);
    // A defender without generals shows empty heads in place of a blank side; the attacker's
    // unused heads stay hidden.
    fillSide(_defender, !defenders || defenders->empty() ? AdmiralSystem::getPosAdmiralCount() : 0);
    Clock::after(1s, this, [this] { compare(); });
    // By then the comparison is over: the last mark starts 4 s after `compare` and takes 0.2 s,
    // which makes 5.2 s from the start.
    Clock::after(6s, this, [this] { playComplete(); });
}

// ---- The two line-ups ----

void GeneralAttackPanel::fillSide(Party& party, int emptySlots) {
    const auto* records = AdmiralSystem::getAdmiralDataById(party.userId);
    for (int slot = 0; slot < AdmiralTypes::postingSlots; ++slot) {
        std::optional<AdmiralOptData> general;
        // A slot past the end of the records leaves `general` empty; it adds nothing to the
        // totals.
        if (records && slot < std::ssize(*records))
            general = AdmiralOptData::processData((*records)[slot]->admiralid(), (*records)[slot]);
        for (const BattleAbility ability : AdmiralTypes::abilities)
            party.totals[ability] += general ? AdmiralSystem::getFinalAbility(*general, ability, party.userId) : 0;

        const std::string head = numbered("lite" + party.letter + "_", slot);
        for (const std::string phase : {"comparePanel.", "resultPanel."}) {
            get(phase + head).setVisible(general || slot < emptySlots);
            fillHead(get<Sprite>(phase + head), party, general ? &*general : nullptr);
        }
        // The heads follow one another from the top, the first after 0.7 s and the fifth after 1.5
        // s. Those of the result need no entrance, as their view appears whole.
        slideIn(get("comparePanel." + head), {0, -20}, 0.5s, 0.7s + slot * 0.2s);
    }
    // The sum starts from a 64-bit zero, the element type of the totals. Totals of 10, 20, 30 and
    // 40 show as 100 * 30 = 3,000.
    const std::int64_t points = std::reduce(party.totals.begin(), party.totals.end()) * ADMIRAL_POINT_BASE;
    get<TextField>("resultPanel.pointNum" + party.letter).setText(GLOBAL::FormatNumber(points));
}

void GeneralAttackPanel::fillHead(Sprite& head, const Party& party, const AdmiralOptData* general) {
    AdmiralResLogic::showPortrait(head.get<Holder>("image"), general);
    // An empty slot gets a tip of its own and returns here, since the listener below needs a
    // general.
    if (!general)
        return head.addEventListener(MouseEvent::mouseUp, this,
                                     [&head] { showTipAt(head, Locales::Get("general_attack_NoAdd")); });
    // The general is copied into the listener, because the pointer leads to a local of `fillSide`
    // that is gone by the time of a click.
    head.addEventListener(MouseEvent::mouseUp, this, [&head, general = *general, user = party.userId] {
        AdmiralResLogic::showAdmiralInfoTip(head, general, user);
    });
}

// ---- The comparison ----

void GeneralAttackPanel::compare() {
    for (const BattleAbility ability : AdmiralTypes::abilities) {
        // One call tells only of the first party's lead, so each pair is looked at from both
        // sides.
        revealRow(_attacker, _defender, ability);
        revealRow(_defender, _attacker, ability);
    }
}

/// All rows come at once; their bars and marks tell of one ability each second.
void GeneralAttackPanel::revealRow(const Party& party, const Party& opponent, BattleAbility ability) {
    const int place = ability;
    auto& row = get<Sprite>(numbered("comparePanel.attribute" + party.letter + "_", place));
    GlobalFunction::setTextByKey(&row.get<TextField>("num_tf"), "admiralAbility" + std::to_string(place),
                                 party.totals[ability]);
    // The offset of 200 is turned by `outwards`, so the two columns come in from opposite sides,
    // each row 0.1 s after the one above.
    slideIn(row, {200 * party.outwards, 0}, 0.2s, place * 0.1s);

    const auto grade = gradeOfLead(party.totals[ability] - opponent.totals[ability]);
    if (!grade)
        return;
    // Grade 0 lights one bar and grade 2 three. For ability 1 they light at 1.4, 1.6 and 1.8 s.
    for (int bar = 0; bar <= *grade; ++bar) {
        auto& light = row.get<MovieClip>(numbered("value", bar));
        Clock::after(place * 1s + 400ms + bar * 200ms, this, [&light] { light.gotoAndStop("lit"); });
    }
    DisplayObject& mark = row.get("good");
    // The mark grows from nothing once the bars are lit: for ability 0 the third lights at 0.8 s
    // and the mark starts at 1 s.
    mark.setScale(0);
    Tween::to(this, &mark, 0.2s).alpha(1).scale(1).delay((place + 1) * 1s);
}

void GeneralAttackPanel::playComplete() {
    setY(0);
    // From here on the heads and marks take clicks, while the panel itself remains closed to the
    // mouse as the constructor left it.
    setMouseChildren(true);
    get("comparePanel").setVisible(false);
    get("resultPanel").setVisible(true);

    for (const BattleAbility ability : AdmiralTypes::abilities) {
        auto& mark = get<MovieClip>(numbered("resultPanel.goodMy_", ability));
        // The result tells of the attacker's leads alone; where the defender is ahead or level,
        // the mark is hidden.
        const auto grade = gradeOfLead(_attacker.totals[ability] - _defender.totals[ability]);
        mark.setVisible(grade.has_value());
        if (!grade)
            continue;
        // Grades start at 0 and frames at 1.
        mark.gotoAndStop(*grade + 1);
        // The words are put together once, in the order ability, grade, effect, and copied into
        // the listener, which outlives this pass of the loop.
        const TextValues words = positional(Locales::Get("general_ability" + std::to_string(ability)),
                                            Locales::Get("general_attack_buftxt_" + std::to_string(*grade)),
                                            Locales::Get("general_ability_effect" + std::to_string(ability)));
        mark.addEventListener(MouseEvent::click, this,
                              [&mark, words] { showTipAt(mark, Locales::Get("general_attack_desc", words)); });
    }
}
