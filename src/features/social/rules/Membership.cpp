/*
 * Maps the table columns of a members' pack onto its four slots, and picks out the slots that are
 * filled.
 */
#include "features/social/rules/Membership.h"

namespace {

// The place and the field are template arguments, so each column gets a plain function of its own.
// Places count from 1 as in the column names: "count_2" is read into slots[1].count.
template <int place, int VelmarRewardData::Slot::*part>
bool readSlot(std::string_view cell, VelmarRewardData& pack) {
    return readCell(cell, pack.slots[place - 1].*part);
}

} // namespace

std::vector<VelmarRewardData::Slot> VelmarRewardData::contents() const {
    std::vector<Slot> filled;
    // Both numbers must be above 0, so an item with a count of 0 is left out. The order of the
    // slots is kept, and the result may be empty.
    std::ranges::copy_if(slots, std::back_inserter(filled),
                         [](Slot slot) { return slot.reward > 0 && slot.count > 0; });
    return filled;
}

Columns<VelmarRewardData> VelmarRewardData::columns() {
    return {
        {"type", &VelmarRewardData::type},      {"reward_1", readSlot<1, &Slot::reward>},
        {"count_1", readSlot<1, &Slot::count>}, {"reward_2", readSlot<2, &Slot::reward>},
        {"count_2", readSlot<2, &Slot::count>}, {"reward_3", readSlot<3, &Slot::reward>},
        {"count_3", readSlot<3, &Slot::count>}, {"reward_4", readSlot<4, &Slot::reward>},
        {"count_4", readSlot<4, &Slot::count>},
    };
}
