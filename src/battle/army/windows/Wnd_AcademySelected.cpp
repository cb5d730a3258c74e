/*
 * Shows one unit type with its stats, fight points and next research step, and starts that step
 * for resources or for credits. Opening looks the type up once and keeps it in _unit, which the
 * other methods rely on. Levels and costs are read from the Academy and the training rules when
 * needed. A payment button goes through StartUnlockB, which asks whyNotStart first and then either
 * explains the refusal or sends the request and closes the window.
 */
#include "battle/army/windows/Wnd_AcademySelected.h"

#include "base/yard/Stock.h"
#include "battle/army/Academy.h"
#include "battle/army/windows/UnitIconBase.h"
#include "battle/army/windows/UnitParts.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "core/global/Formats.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/weapons/CombatPowerSetData.h"
#include "platform/foundation/Numbers.h"
#include "ui/Dialogs.h"
#include "ui/TextManager.h"

using namespace platform;

namespace {

bool isResearchBuildingBusy() {
    // With no building set, nothing counts as busy.
    return Academy::_building && Academy::_building->_upgrading;
}

} // namespace

void Wnd_AcademySelected::excuteBeforeOpen() {
    _unit = Units::dataOf(arguments<int>());
    // An unknown type closes the window before any handler is connected; what follows uses _unit
    // without testing it.
    if (!_unit)
        return closeWindow();

    const auto showCard = [this] { UnitIconBase::Setup(part<MovieClip>("mcImage"), *_unit); };
    showCard();
    field("t_gold").setText(_unit->description);
    showStats();
    showStrengths(material(), *_unit);
    showFightPoints();
    showOffer();

    // Just the card is drawn again when research changes. The stats and the offer keep what they
    // showed on opening.
    addTargetEvent(Academy::events, Academy::changed, showCard);
    onClick("close_btn", &Wnd_AcademySelected::closeByPlayer);
    onClick("offer.build", [this] { StartUnlockB(Payment::Resources); });
    onClick("offer.credit.complete", [this] { StartUnlockB(Payment::Credits); });
    onClick("mcImage.complete_bt", [this] {
        Academy::FinishUpgrade(_unit->id);
        closeWindow();
    });
}

// ---- What it shows ----

void Wnd_AcademySelected::showStats() {
    showStat("speed", UnitStat::MaxSpeed, Locales::Get("speed_label"));
    showStat("health", UnitStat::MaxHealth, Locales::Get("health_label"));
    showStat("range", UnitStat::AttackRange, Locales::Get("range_label"));
    // Units that heal use the same Damage stat, under another label.
    showStat("people", UnitStat::Damage, Locales::Get(_unit->heal ? "heal_label" : "damage_label"));

    // The last row has the bars of a single shot, but the figure of a second of fire.
    const int rate = Units::CalcDPS(_unit->id);
    const std::string perSecond = " " + Locales::Get(_unit->heal ? "hps_label" : "dps_label");
    // This replaces the figure that showStat has just written, so it must come after the call for
    // the "people" row.
    field("people.num_tf").setText(GLOBAL::FormatNumber(rate) + (Units::UseDPS(_unit->id) ? perSecond : ""));
    // A next level may change the damage of a shot but not the rate. The percentage is then
    // cleared, as it would not fit the figure beside it.
    if (Units::CalcDPS(_unit->id, level() + 1) == rate)
        field("people.upgrade_tf").setText("");
}

/// The bars end at what the type reaches at its top level.
void Wnd_AcademySelected::showStat(const std::string& row, UnitStat stat, const std::string& name) {
    const double now = Units::GetProperty(_unit->id, stat);
    // Without a preview the next value equals the present one, which empties the upgrade bar and
    // the percentage below.
    const double next = hasPreview() ? statAt(stat, level() + 1) : now;
    const double top = statAt(stat, _unit->topLevel());
    field(row + ".name_tf").setText(name);
    field(row + ".num_tf").setText(statText(now));
    // Both fills share the same scale. With 200 now, 230 next and 400 at the top they reach 0.5
    // and 0.575, and the longer one shows the gain.
    fillBar(part(row + ".jindutiao_bar"), now, top);
    fillBar(part(row + ".upgrade_bar"), next != now ? next : 0, top);
    // Rounded up, so that a small gain does not read as 0%: from 300 to 310 is 3.33 and shows as
    // +4%.
    const int percentMore = wholePartInt(std::ceil(100 * (next - now) / now));
    field(row + ".upgrade_tf").setText(next != now ? "+" + std::to_string(percentMore) + "%" : "");
}

void Wnd_AcademySelected::showFightPoints() {
    const int points = CombatPowerSetData::getFightPointsNum(*_unit, level());
    field("fightPoint_tf").setText(Locales::Get("fightPoint_AcademySelect", positional(points)));
}

void Wnd_AcademySelected::showOffer() {
    const bool isOffered = _unit->availability != Availability::Special;
    // Special types get neither the offer nor the alert, as both conditions below need this.
    const std::string obstacle =
        level() >= _unit->topLevel() ? Locales::Get("fully_upgraded_des") : whyStillLocked(*_unit);
    // The top level has to be tested before whyStillLocked, which returns an empty text for a type
    // that is already unlocked. Otherwise a finished type would still get an offer.
    part("offer").setVisible(isOffered && obstacle.empty());
    part("alert").setVisible(isOffered && !obstacle.empty());
    field("alert.alert_tf").setText(obstacle);
    // Leaving here also means that no cost is asked for a level beyond the top one.
    if (!part("offer").visible())
        return;

    const training::Cost cost = nextCost();
    // While the building is busy the prices are shown with Check::No, since whyNotStart would
    // refuse for that reason before it looks at the stock.
    const auto check = isResearchBuildingBusy() ? TextManager::Check::No : TextManager::Check::Yes;
    TextManager::setResource(field("offer.resource.t_gold"), TextManager::Kind::Metal, cost.r1, check);
    TextManager::setResource(field("offer.resource.t_oil"), TextManager::Kind::Oil, cost.r2, check);
    field("offer.resource.t_time").setText(GLOBAL::ToTime(cost.seconds, {.brief = true, .seconds = false}));
    field("offer.credit.credit_tf").setText(GLOBAL::FormatNumber(Academy::CreditCost(_unit->id)));
    field("offer.build_tf").setText(Locales::Get(level() == 0 ? "start_unlocking_label" : "start_upgrading_label"));
}

// ---- Starting the research ----

void Wnd_AcademySelected::StartUnlockB(Payment payment) {
    // A refusal leaves the window open, so the player can try the other way of paying.
    if (const std::string refusal = whyNotStart(payment); !refusal.empty()) {
        SOUNDS::Play("ui_error");
        return GLOBAL::Message(refusal, {.title = Locales::Get("error_label")});
    }
    if (payment == Payment::Credits)
        Academy::InstantUpgrade(_unit->id);
    else
        Academy::sendStartUpgrade(_unit->id);
    // The window does not wait for an answer to the request.
    closeWindow();
}

/// A lack of credits is for the server to tell.
std::string Wnd_AcademySelected::whyNotStart(Payment payment) const {
    const std::string building = researchBuildingName(_unit->group);
    const std::string deed = Locales::Get(level() == 0 ? "btn_unlock" : "btn_upgrade");
    // The order decides which reason the player reads: a busy building comes first, then what the
    // Academy demands, and the stock last.
    if (isResearchBuildingBusy())
        return Locales::Get("unlock_is_busy_tip", positional(building));
    if (!Academy::CanUpgrade(_unit->id))
        return Locales::Get("unlock_unit_tip1", positional(building, deed));
    // The resources are tested without being taken. Paying with credits skips this test.
    if (const training::Cost cost = nextCost();
        payment == Payment::Resources && !BASE::ChargeEach(cost.r1, cost.r2, BASE::Charging::TestOnly))
        return Locales::Get("not_needed_resources_error", positional(deed));
    return {};
}

// ---- The unit type ----

int Wnd_AcademySelected::level() const {
    // Read from the Academy at each call instead of being kept, so it follows research that ends
    // while the window is open. 0 means not yet unlocked.
    return Academy::levelOf(_unit->id);
}

bool Wnd_AcademySelected::hasPreview() const {
    // A locked type shows its plain stats, and at the top level there is no next one to compare
    // with.
    return level() > 0 && level() < _unit->topLevel();
}

double Wnd_AcademySelected::statAt(UnitStat stat, int level) const {
    return Units::GetProperty(_unit->id, stat, {.level = level});
}

training::Cost Wnd_AcademySelected::nextCost() const {
    // For a locked type this is the cost of level 1, the unlocking itself. Callers make sure that
    // the top level has not been reached.
    return training::researchCost(*_unit, level() + 1);
}
