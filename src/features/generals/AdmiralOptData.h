#pragma once

#include "features/generals/AdmiralBaseData.h"

#include <memory>

namespace wire {
class AdmiralData;
class AdmiralSkill;
}

/// One skill of a general.
struct AdmiralSkillOptData {
    /// Nothing if the table lacks the id. Without a record it is at its first level.
    static std::optional<AdmiralSkillOptData> getSkillOptByIdAndServerData(int skillId,
                                                                           const wire::AdmiralSkill* record = nullptr);

    const SkillInfoData* dataBase = nullptr; ///< never null
    int id = 0;                              ///< by which requests name it
    int level = 1;
    bool initSkill = true; ///< the general's own, which cannot be deleted
};

/// A general as all views show one. It shares the record that the manager holds, and so follows the server's answers.
struct AdmiralOptData {
    using Record = std::shared_ptr<const wire::AdmiralData>;

    /// Nothing if the table lacks the id.
    static std::optional<AdmiralOptData> processData(int admiralId, Record record = nullptr);

    int id() const { return dataBase->id; }
    /// Without a record these are those of a new general.
    int level() const;
    std::int64_t exp() const;
    int trainLevel() const;
    bool isPosted() const;
    ByAbility abilities() const;
    /// In the record's order, without those that the table lacks.
    std::vector<AdmiralSkillOptData> skillData() const;
    /// It colours name and portrait, and gives the number of skill slots.
    int shownQuality() const;

    const AdmiralBaseData* dataBase = nullptr; ///< never null
    Record serverData;                         ///< null for a general who is known from the table alone
    bool isOpen = false;                       ///< in the collection: the player has met the general
};

using Generals = std::vector<AdmiralOptData>;
