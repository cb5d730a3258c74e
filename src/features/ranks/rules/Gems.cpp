/*
 * Finds the mounted gem that serves a bonus query and raises a value by it. `raisedByGem` turns
 * the query's ability into a gem type and its target into a slot, reads the level mounted there
 * from the record, and looks up the bonus of that level. `slotFields` and `gemSlots` describe the
 * same slots, one by record field and the other by whom they serve, so their numbering must agree.
 */
#include "features/ranks/rules/Gems.h"

#include "buildings/rules/BuildingCatalogue.h"
#include "features/ranks/rules/RankBuff.h"
#include "ranks.pb.h"

namespace {

using GemRecord = wire::GemOp_MountGemDetail;

/// By the slot's number, from 1.
constexpr struct SlotField {
    const MountedGems& (GemRecord::*read)() const;
    MountedGems* (GemRecord::*change)();
} slotFields[gemSlotCount] = {
    {&GemRecord::onlighttower, &GemRecord::mutable_onlighttower},
    {&GemRecord::ongunturret, &GemRecord::mutable_ongunturret},
    {&GemRecord::onmortartower, &GemRecord::mutable_onmortartower},
    {&GemRecord::onarmy, &GemRecord::mutable_onarmy},
    {&GemRecord::onairforce, &GemRecord::mutable_onairforce},
    {&GemRecord::ontank, &GemRecord::mutable_ontank},
    {&GemRecord::onantiaircraftturret, &GemRecord::mutable_onantiaircraftturret},
};

} // namespace

// Slots for units leave `tower` at `None`, which lets `findGemSlot` compare group and tower alike
// for every slot.
const GemSlot gemSlots[gemSlotCount] = {
    {1, BonusQuery::GROUP_BUILDING, BuildingType::PrismTower},
    {2, BonusQuery::GROUP_BUILDING, BuildingType::GunTurret},
    {3, BonusQuery::GROUP_BUILDING, BuildingType::Mortar},
    {4, UnitTypes::GROUP_FOOT},
    {5, UnitTypes::GROUP_AIR},
    {6, UnitTypes::GROUP_VEHICLE},
    {7, BonusQuery::GROUP_BUILDING, BuildingType::GoldenGun},
};

const GemSlot* findGemSlot(int number) {
    const GemSlot* slot = std::ranges::find(gemSlots, number, &GemSlot::number);
    return slot == std::end(gemSlots) ? nullptr : slot;
}

// Units match by group alone, whatever their type. A building goes by the tower that its catalogue
// entry names under `gems`, not by its own type; with `None` there it has no slot.
const GemSlot* findGemSlot(const BonusQuery& query) {
    const BuildingType tower = query.group == BonusQuery::GROUP_BUILDING
                                   ? BuildingCatalogue::of(BuildingType{query.type}).modifiers.gems
                                   : BuildingType::None;
    for (const GemSlot& slot : gemSlots) {
        if (slot.group == query.group && slot.tower == tower)
            return &slot;
    }
    return nullptr;
}

std::optional<GemType> gemTypeFor(Ability ability) {
    switch (ability) {
    case Ability::Damage:
        return GemType::Attack;
    case Ability::Health:
        return GemType::Health;
    case Ability::Range:
        return GemType::Range;
    default:
        return std::nullopt;
    }
}

// The slot's number must be from 1 to 7, as it becomes an index without a check. Slots from
// `findGemSlot` meet this.
const MountedGems& gemsOn(const GemRecord& record, const GemSlot& slot) {
    return (record.*slotFields[slot.number - 1].read)();
}

// Gives the record's own list, so a change to it changes the record.
MountedGems& gemsOn(GemRecord& record, const GemSlot& slot) {
    return *(record.*slotFields[slot.number - 1].change)();
}

int levelMounted(const MountedGems& gems, GemType type) {
    int level = 0;
    for (const wire::GemOp_MountGemDetailInfo& gem : gems) {
        if (GemType{gem.type()} == type)
            level = gem.lv();
    }
    return level;
}

double raisedByGem(const GemRecord& mounted, const Table<GemBuffRow>& bonuses, const BonusQuery& query, double value) {
    const std::optional<GemType> type = gemTypeFor(query.ability);
    const GemSlot* slot = findGemSlot(query);
    // Both must exist before either is dereferenced. An empty socket looks up level 0, and if the
    // table has no such row the value stays as it was.
    const GemBuffRow* bonus =
        type && slot ? bonuses.find(&GemBuffRow::level, levelMounted(gemsOn(mounted, *slot), *type)) : nullptr;
    if (!bonus)
        return value;
    const double amount = bonus->amountOf(*type);
    // Range is added as it stands: 8 with 2 gives 10. The others are shares: 200 with 500 gives
    // 200 * 10,500 / 10,000 = 210.
    return type == GemType::Range ? value + amount : value * (wholeInHundredths + amount) / wholeInHundredths;
}

Columns<TrialAmendmentRow> TrialAmendmentRow::columns() {
    return {{"NPCID", &TrialAmendmentRow::NPCID},
            {"AmendmentType", &TrialAmendmentRow::AmendmentType},
            {"BloodAmendment", &TrialAmendmentRow::BloodAmendment},
            {"AttackAmendment", &TrialAmendmentRow::AttackAmendment},
            {"RangeAmendment", &TrialAmendmentRow::RangeAmendment}};
}
