/*
 * Fills one research card from the unit data and the present state of the Academy. Setup sets the
 * name, portrait, lock and stars, then lets showProgress switch between the resting layout and the
 * one for running research. It keeps nothing between calls, so it can be run again on the same
 * card whenever research changes.
 */
#include "battle/army/windows/UnitIconBase.h"

#include "battle/army/Academy.h"
#include "battle/army/windows/UnitParts.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Formats.h"
#include "features/store/StorePrices.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"

using namespace platform;

namespace {

void showProgress(MovieClip& card, const Obj_unitData& unit) {
    const int left = Academy::secondsLeft(unit.id);
    for (const char* name : {"process", "credit", "complete_bt", "finishBtnTf"})
        card.get(name).setVisible(left > 0);
    constexpr double alone = 78, overButton = 34;
    // The stars move up from 78 to 34 while research runs, to leave room for the finish button.
    card.get("level").setY(left > 0 ? overButton : alone);
    if (left == 0)
        return;
    // The whole time belongs to the level being researched, one above the level reached. With 900
    // of 3600 seconds left the bar stands at 0.75; the floor of 1 keeps a time of zero from
    // dividing.
    const double whole = Units::GetProperty(unit.id, UnitStat::UpgradeTime, {.level = Academy::levelOf(unit.id) + 1});
    card.get<Bar>("process").setValue(1 - left / std::max(whole, 1.0));
    card.get<TextField>("process.time_tf").setText(GLOBAL::ToTime(left));
    card.get<TextField>("credit.tDamage").setText(GLOBAL::FormatNumber(STORE::TimeToCredits(left)));
}

/// The lock stays on the card until the prerequisite is unlocked, though its own research may begin before that.
bool isLocked(const Obj_unitData& unit) {
    if (Academy::levelOf(unit.id) > 0)
        return false;
    // A prerequisite of 0 means there is none.
    const bool lacksPrerequisite = unit.prerequisite != 0 && Academy::levelOf(unit.prerequisite) == 0;
    return lacksPrerequisite || !whyStillLocked(unit).empty();
}

} // namespace

void UnitIconBase::Setup(MovieClip& card, const Obj_unitData& unit) {
    card.get<TextField>("tName").setText(toUpper(unit.name));
    showPortrait(card.get<Holder>("icon"), unit.id);
    card.get("lock").setVisible(isLocked(unit));

    card.get("level").setVisible(unit.availability != Availability::Special);
    showResearchStars(card.get<Sprite>("level"), unit);
    showProgress(card, unit);
}
