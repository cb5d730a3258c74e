/*
 * Small helpers that the unit windows share: some draw into parts of a window, others turn numbers
 * and research state into text. The research helpers first find the building that serves a unit's
 * group, then compare its level with what the unit asks for. They hold no state of their own.
 */
#include "battle/army/windows/UnitParts.h"

#include "battle/army/Academy.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"

using namespace platform;

void showPortrait(Holder& frame, int unitType, UnitIcon::Portrait portrait) {
    // The icon is created once per frame and found by name afterwards, so filling a card again
    // does not pile up icons.
    if (!frame.find("portrait"))
        frame.add<UnitIcon>(frame.size()).setName("portrait");
    frame.get<UnitIcon>("portrait").Setup(unitType, portrait);
}

void showResearchStars(Sprite& stars, const UnitKind& kind) {
    enum Frame { Reached = 1, Open, OutOfReach };
    for (int level = 1; level <= kind.topLevel(); ++level) {
        const bool isOpen = kind[UnitStat::UpgradeAcademyLevel].at(level) <= researchBuildingLevel(kind.group);
        // Being reached is tested first. With level 2 reached and the building good for level 3, a
        // type of five levels shows frames 1, 1, 2, 3, 3.
        const Frame frame = level <= Academy::levelOf(kind.id) ? Reached : isOpen ? Open : OutOfReach;
        stars.get<MovieClip>("l" + std::to_string(level)).gotoAndStop(frame);
    }
}

void showStrengths(Sprite& window, const UnitKind& kind) {
    for (int target = 0; target < std::ssize(kind.strengths); ++target)
        window.get<Bar>(strengthGaugeName(target) + ".gauge").gotoAndStop(int(10 * kind.strengths[target]) - 1);
}

std::string strengthGaugeName(int target) {
    return "mcIcon" + std::to_string(target);
}

void fillBar(DisplayObject& fill, double part, double whole) {
    // The share is held between 0 and 1: 30 of 120 scales to 0.25, and 150 of 120 stays at 1.
    fill.setScaleX(whole > 0 ? std::clamp(part / whole, 0.0, 1.0) : 0);
}

std::string statText(double value) {
    constexpr double large = 1000;
    // Rounding in hundredths turns 12.3456 into 12.35. From 1000 on, the number format takes over.
    return value < large ? toText(std::round(value * 100) / 100) : GLOBAL::FormatNumber(value);
}

std::string creditsText(std::int64_t price) {
    return GLOBAL::FormatNumber(double(price)) + " " + Locales::Get("credits_label");
}

std::string researchBuildingName(UnitTypes::Group group) {
    return Locales::getBuildingInfo(group == UnitTypes::GROUP_FOOT ? "building26_name" : "building31_name");
}

int researchBuildingLevel(UnitTypes::Group group) {
    const BuildingBase* building = Academy::buildingFor(group);
    return building ? building->_lvl : 0;
}

// Reports the first obstacle it finds, the building's level before the prerequisite. The
// prerequisite's research need only have begun, whereas the card's lock waits until it is
// unlocked.
std::string whyStillLocked(const UnitKind& kind) {
    if (Academy::levelOf(kind.id) > 0)
        return {};
    const int neededLevel = int(kind[UnitStat::UpgradeAcademyLevel].at(1));
    if (researchBuildingLevel(kind.group) < neededLevel)
        return Locales::Get("enable_unlock_txt1", positional(neededLevel, researchBuildingName(kind.group)));
    if (kind.prerequisite != 0 && !Academy::hasBegun(kind.prerequisite))
        return Locales::Get("enable_unlock_txt2", positional(Units::dataOf(kind.prerequisite)->name));
    return {};
}
