#pragma once

#include "core/rules/Table.h"

#include <array>

/// What a member can take. The number is a pack's `type`, the general's `opid`, and that of the privilege's text.
enum class MemberGift { DailyPack = 1, NewcomerPack = 2, General = 3 };

/// The text of a refused general is "Drelkvelmar_err_" and the number.
enum class MemberGiftResult { Taken = 0, NoMember = 1, TakenBefore = 2, NoSuchGift = 3 };

/// One of the members' packs.
struct VelmarRewardData {
    struct Slot {
        int reward = 0; ///< an item
        int count = 0;
    };

    MemberGift type{};
    std::array<Slot, 4> slots;

    /// Null if the table lacks the pack.
    static const VelmarRewardData* getRewardDataById(const Table<VelmarRewardData>& packs, MemberGift pack) {
        return packs.find(&VelmarRewardData::type, pack);
    }
    /// The slots that hold something.
    std::vector<Slot> contents() const;

    static constexpr std::string_view table = "VelmarRewardData";
    static Columns<VelmarRewardData> columns();
};
