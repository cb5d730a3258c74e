#include "battle/windows/Wnd_UnitInfo.h"

#include "battle/units/Units.h"
#include "battle/windows/QueueOrders.h"
#include "battle/windows/UnitParts.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/text/Locales.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"
#include "ui/TextManager.h"

using namespace platform;

namespace {

/// From 0, useless, to 5, deadly.
int gradeOf(double strength) {
    constexpr int gradeByTenths[] = {0, 1, 1, 2, 2, 2, 3, 3, 4, 4, 5};
    return gradeByTenths[std::clamp(int(10 * strength), 0, 10)];
}

} // namespace

void Wnd_UnitInfo::excuteBeforeOpen() {
    const auto [unitId, producer] = arguments<UnitInfoArguments>();
    const Obj_unitData* unit = Units::dataOf(unitId);
    if (!unit || !producer)
        return closeWindow();

    field("title_tf").setText(toUpper(unit->name));
    showPortrait(part<Holder>("infoMc.icon"), unit->id);
    showResearchStars(part<Sprite>("infoMc.level"), *unit);
    showStats(*unit);
    showCosts(*unit, *producer);
    showStrengths(material(), *unit);
    offerStrengthTips(*unit);
    onClick("closeBtn", &Wnd_UnitInfo::closeByPlayer);
}

void Wnd_UnitInfo::showStats(const Obj_unitData& unit) {
    const Units::MaxValues best = Units::GetMaxValues(unit.group);
    const auto show = [&](const std::string& row, UnitStat stat, double top) {
        const double value = Units::GetProperty(unit.id, stat);
        showStat(row, Units::GetProperty(unit.id, stat, {.bonuses = false}), value, value / top);
    };
    show("speed", UnitStat::MaxSpeed, best.maxSpeed);
    show("health", UnitStat::MaxHealth, best.maxHealth);
    show("range", UnitStat::AttackRange, best.maxRange);

    const int rate = Units::CalcDPS(unit.id);
    const double share = unit.suicide             ? 1
                         : Units::UseDPS(unit.id) ? rate / best.maxDPS
                                                  : Units::GetProperty(unit.id, UnitStat::Damage) / best.maxDamage;
    showStat("damage", Units::CalcDPSByBuf(unit.id, Units::BonusSource::None), rate, share);
    field("damage.tSpeed0").setText(Locales::Get(unit.heal ? "heal_label" : "damage_label"));
}

void Wnd_UnitInfo::showStat(const std::string& row, double plain, double value, double share) {
    const std::string figure = statText(value);
    field(row + ".tSpeed").setHtmlText(plain < value ? Locales::Get("greenText", positional(figure)) : figure);
    Bar* bar = &part<Bar>(row + ".bar");
    bar->setValue(0);
    Tween::to(this, bar, 0.5s).property("value", &Bar::value, &Bar::setValue, share).ease(Ease::inOut(Ease::Cubic));
}

void Wnd_UnitInfo::showCosts(const Obj_unitData& unit, const BuildingProducer& producer) {
    using enum TextManager::Kind;
    const MetalAndOil price = priceOfUnit(unit.id);
    TextManager::setResource(field("resource.t_gold"), Metal, price.r1);
    TextManager::setResource(field("resource.t_oil"), Oil, price.r2);
    TextManager::setResource(field("resource.t_time"), Seconds, std::max(1, producer.productionSeconds(unit.id)));
    TextManager::setResource(field("resource.t_people"), Number, unit.storage);
}

/// The press that comes before each tap hides the tip, so a tap on another gauge moves it there.
void Wnd_UnitInfo::offerStrengthTips(const Obj_unitData& unit) {
    MovieClip& tip = part<MovieClip>("activityBg");
    addTargetEvent(material(), MouseEvent::mouseDown, [&tip] { tip.setVisible(false); });
    for (int target = 0; target < std::ssize(unit.strengths); ++target)
        onClick(strengthGaugeName(target), [&tip, target, grade = gradeOf(unit.strengths[target])] {
            tip.gotoAndStop(target + 1);
            tip.get<TextField>("txt").setText(Locales::Get("vs_label_" + std::to_string(target)) + ": " +
                                              Locales::Get("inverse_label_" + std::to_string(grade)));
            tip.setVisible(true);
        });
}
