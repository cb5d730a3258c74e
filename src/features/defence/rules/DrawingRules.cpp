/*
 * Decides what the drawings of a tower add up to and what may be done with them. A DrawingSet is
 * built once from item ids, resolving them to table rows and collecting the completed suits, and
 * its other methods only read these two lists. The functions in `drawings` judge the raising of a
 * single drawing and keep no state.
 */
#include "features/defence/rules/DrawingRules.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <set>

namespace {

// An ability without a counterpart gives None, for which DrawingSet::addTo returns 0.
DrawingAbility drawingAbilityOf(Ability ability) {
    switch (ability) {
    case Ability::Health:
        return DrawingAbility::ABILITY_HP;
    case Ability::Damage:
        return DrawingAbility::ABILITY_BUILD_DMG;
    case Ability::Range:
        return DrawingAbility::ABILITY_BUILDATKRANGE;
    case Ability::StrengthFoot:
        return DrawingAbility::ABILITY_TOARMY_DMG;
    case Ability::StrengthVehicle:
        return DrawingAbility::ABILITY_TOTANK_DMG;
    case Ability::StrengthAir:
        return DrawingAbility::ABILITY_TOAIR_DMG;
    default:
        return DrawingAbility::None;
    }
}

} // namespace

DrawingSet::DrawingSet(const DrawingTables& tables, const std::vector<int>& itemIds) {
    for (const int id : itemIds) {
        const DefenceDrawingCfg* drawing = tables.getDefenceDrawingCfgById(id);
        if (!drawing)
            continue;
        // The drawing goes in before its suit is tested, because partsOf has to count it. The set
        // keeps pointers to rows of the tables, so these must outlive it.
        _drawings.push_back(drawing);
        if (const SuitDrawingCfg* suit = tables.suitOf(*drawing);
            suit && !completes(*suit) && partsOf(*suit) >= suit->suitNum)
            _suits.push_back(suit);
    }
}

int DrawingSet::addTo(Ability ability, int base) const {
    const DrawingAbility changed = drawingAbilityOf(ability);
    if (changed == DrawingAbility::None)
        return 0;
    int sum = 0;
    for (const DefenceDrawingCfg* drawing : _drawings)
        sum += drawing->effects.addTo(changed, base);
    // Suits work on the same base as the drawings, not on the sum so far, so the bonuses do not
    // multiply each other.
    for (const SuitDrawingCfg* suit : _suits)
        sum += suit->computePerSuitAdd(changed, base);
    return sum;
}

int DrawingSet::bestQuality() const {
    // The maximum of an empty range is undefined, hence the test.
    return _drawings.empty() ? 0 : std::ranges::max(_drawings, {}, &DefenceDrawingCfg::quality)->quality;
}

int DrawingSet::combatPower() const {
    int sum = 0;
    for (const DefenceDrawingCfg* drawing : _drawings)
        sum += drawing->combatpower;
    return sum;
}

bool DrawingSet::completes(const SuitDrawingCfg& suit) const {
    return std::ranges::count(_suits, &suit) > 0;
}

bool DrawingSet::hasGroupOf(const DefenceDrawingCfg& drawing) const {
    return std::ranges::count(_drawings, drawing.group, &DefenceDrawingCfg::group) > 0;
}

DrawingResult DrawingSet::canEquip(const DefenceDrawingCfg& drawing, BuildingType tower, int towerLevel) const {
    // The order settles which refusal is reported when several apply: the tower's type, then its
    // level, then the group.
    if (!drawing.fits(tower))
        return DrawingResult::WrongTower;
    if (drawing.level > towerLevel)
        return DrawingResult::AboveTower;
    return hasGroupOf(drawing) ? DrawingResult::SameGroup : DrawingResult::Done;
}

int DrawingSet::partsOf(const SuitDrawingCfg& suit) const {
    // A set, so two drawings that are the same part count once towards suitNum.
    std::set<int> parts;
    for (const DefenceDrawingCfg* drawing : _drawings) {
        if (drawing->suitID == suit.id)
            parts.insert(drawing->suitPerID);
    }
    return int(parts.size());
}

namespace drawings {

int getDrawingCanReachLevel(const DefenceDrawingCfg& drawing, int towerLevel) {
    return std::min(drawing.maxLevel, towerLevel);
}

DrawingResult canRaise(const DefenceDrawingCfg& drawing, int towerLevel) {
    // Tested first, so a drawing at its own top reports that even if the tower is too low as well.
    if (drawing.level >= drawing.maxLevel)
        return DrawingResult::TopLevel;
    return drawing.level >= towerLevel ? DrawingResult::TowerTooLow : DrawingResult::Done;
}

bool servesAsMaterial(const DefenceDrawingCfg& material, const DefenceDrawingCfg& drawing, BuildingType tower) {
    return material.fits(tower) && material.quality <= drawing.quality;
}

// Reckons in hundredths of a percent and returns whole percent. The heavier the material against
// the drawing, the better, up to a ratio of 1.1: weights of 100 and 200 give 0.5. Two weightless
// drawings give 0, without the least chance of 1 percent.
int computeLevelUpRate(const DefenceDrawingCfg& drawing, const DefenceDrawingCfg& material) {
    constexpr double bestRatio = 1.1, leastChance = 100, bestChance = 9900;
    if (drawing.weight == 0 && material.weight == 0)
        return 0;
    // A weightless drawing gets the best ratio, which also avoids dividing by zero.
    const double ratio =
        drawing.weight == 0 ? bestRatio : std::min(double(material.weight) / drawing.weight, bestRatio);
    const double chance = std::max(ratio * (DrawingEffect::whole - drawing.weight), leastChance);
    // The extra comes after the lower bound and before the upper one: 500 adds 5 points, but the
    // result never passes 99.
    return platform::wholePartInt(std::min(chance + drawing.extraPercent, bestChance) / 100);
}

} // namespace drawings
