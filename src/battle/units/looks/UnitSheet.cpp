/*
 * Fills a window with the portrait, research stars, stats and strengths of a unit. showUnitSheet()
 * does the whole and hands the stats to showUnitStats(), which a window can also call alone to
 * refresh them. The numbers are gathered first into rows, each with its share of the best in the
 * unit's group, and then written to the parts that bear the row's name. Tips are set up separately
 * by offerStrengthTips().
 */
#include "battle/units/looks/UnitSheet.h"

#include "battle/army/windows/UnitParts.h"
#include "battle/units/UnitsStats.h"
#include "core/text/Locales.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"
#include "ui/View.h"

using namespace platform;

namespace {

struct StatRow {
    std::string name;
    double plain = 0; ///< without bonuses
    double value = 0;
    double share = 0; ///< of the best in the group
};

// The names of the rows are also the names of the window's parts, so they must match its layout.
std::vector<StatRow> statRowsOf(const Obj_unitData& unit) {
    const Units::MaxValues best = Units::GetMaxValues(unit.group);
    const auto rowOf = [&](const char* name, UnitStat stat, double top) {
        const double value = Units::GetProperty(unit.id, stat);
        return StatRow{name, Units::GetProperty(unit.id, stat, {.bonuses = false}), value, value / top};
    };
    const double rate = Units::CalcDPS(unit.id);
    // The bar of the damage row can measure something other than its figure. The figure is the
    // damage rate, but for a unit that UseDPS() refuses the bar compares Damage with the group's
    // highest Damage. A suicide unit gets a full bar.
    const double share = unit.suicide             ? 1
                         : Units::UseDPS(unit.id) ? rate / best.maxDPS
                                                  : Units::GetProperty(unit.id, UnitStat::Damage) / best.maxDamage;
    return {rowOf("speed", UnitStat::MaxSpeed, best.maxSpeed),
            rowOf("health", UnitStat::MaxHealth, best.maxHealth),
            rowOf("range", UnitStat::AttackRange, best.maxRange),
            {"damage", double(Units::CalcDPSByBuf(unit.id, Units::BonusSource::None)), rate, share}};
}

void showStatRow(View& window, const StatRow& row, const UnitSheetStyle& style) {
    const std::string figure = statText(row.value);
    // Green needs a real gain: a value that bonuses leave equal or lower stays plain.
    const bool isMarked = style.marksBonuses && row.plain < row.value;
    window.material()
        .get<TextField>(row.name + ".tSpeed")
        .setHtmlText(isMarked ? Locales::Get("greenText", positional(figure)) : figure);
    Bar* bar = &window.material().get<Bar>(row.name + ".bar");
    // Starting from 0 makes the bar grow again each time the stats are shown, also when it still
    // holds an earlier unit's share.
    bar->setValue(0);
    Tween::to(&window, bar, style.barsGrowIn)
        .property("value", &Bar::value, &Bar::setValue, row.share)
        .ease(Ease::inOut(Ease::Cubic));
}

/// From 0, useless, to 5, deadly.
int gradeOf(double strength) {
    // One entry for each full tenth from 0 to 10. A strength of 0.35 gives index 3 and grade 2,
    // and 1.4 is held at index 10, grade 5.
    constexpr int gradeByTenths[] = {0, 1, 1, 2, 2, 2, 3, 3, 4, 4, 5};
    return gradeByTenths[std::clamp(int(10 * strength), 0, 10)];
}

} // namespace

void showUnitSheet(View& window, const Obj_unitData& unit, const UnitSheetStyle& style) {
    MovieClip& sheet = window.material();
    sheet.get<TextField>("title_tf").setText(toUpper(unit.name));
    showPortrait(sheet.get<Holder>("infoMc.icon"), unit.id, style.portrait);
    showResearchStars(sheet.get<Sprite>("infoMc.level"), unit);
    showUnitStats(window, unit, style);
    sheet.get<TextField>("damage.tSpeed0").setText(Locales::Get(unit.heal ? "heal_label" : "damage_label"));
}

void showUnitStats(View& window, const Obj_unitData& unit, const UnitSheetStyle& style) {
    for (const StatRow& row : statRowsOf(unit))
        showStatRow(window, row, style);
    showStrengths(window.material(), unit);
}

/// The press that comes before each tap hides the tip, so a tap on another gauge moves it there.
void offerStrengthTips(View& window, const std::function<const UnitKind&()>& shownUnit) {
    // The handlers keep a reference to this clip, so it has to live as long as they do.
    MovieClip& tip = window.material().get<MovieClip>("activityBg");
    window.material().addEventListener(MouseEvent::mouseDown, &window, [&tip] { tip.setVisible(false); });
    // Counts up to and including Building, so it must be the last kind, and strengths needs an
    // entry for each number up to it.
    for (int target = 0; target <= static_cast<int>(TargetKind::Building); ++target) {
        // shownUnit is copied and asked at each tap, not now. A window that switches to another
        // unit therefore needs no new handlers to show the right grade.
        const auto showTip = [&tip, target, shownUnit] {
            const int grade = gradeOf(shownUnit().strengths[target]);
            tip.gotoAndStop(target + 1);
            tip.get<TextField>("txt").setText(Locales::Get("vs_label_" + std::to_string(target)) + Locales::joint(":") +
                                              Locales::Get("inverse_label_" + std::to_string(grade)));
            tip.setVisible(true);
        };
        window.material().get(strengthGaugeName(target)).addEventListener(MouseEvent::click, &window, showTip);
    }
}
