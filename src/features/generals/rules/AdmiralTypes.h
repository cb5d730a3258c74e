#pragma once

#include <array>
#include <cstdint>

/// What client and server both say of generals.
struct AdmiralTypes {
    /// It indexes `ByAbility`.
    enum BattleAbility { ABILITY_ATK, ABILITY_CRT, ABILITY_DEF, ABILITY_HP };
    static constexpr BattleAbility abilities[] = {ABILITY_ATK, ABILITY_CRT, ABILITY_DEF, ABILITY_HP};

    /// From this level of the player on, generals take part.
    static constexpr int LEVEL_LIMIT = 5;
    /// Of the command centre, once all are open; and the most skills that a general can have.
    static constexpr int postingSlots = 5, skillSlots = 5;
    /// Whoever has no more than these cannot banish a single one.
    static constexpr int smallestStaff = 5;
    /// As many as `TargetKind` has.
    static constexpr int targetKinds = 4;
    /// The three places to visit.
    static constexpr int sceneCount = 3;
    /// Stands in the place of the scene when soul is exchanged for a general.
    static constexpr int soulExchange = -1;
};

using BattleAbility = AdmiralTypes::BattleAbility;
using ByAbility = std::array<std::int64_t, 4>;

namespace GeneralQuality {
constexpr int white = 1, green = 2, blue = 3, violet = 4, orange = 5;
}

/// The items from which a general gains experience.
constexpr struct ExperienceItem {
    int id;
    int exp;
} experienceItems[] = {{10007, 200}, {10008, 1'000}, {10009, 5'000}};

// ---- Codes on the line ----

enum class AdmiralOpen { OwnGenerals = 0, CommandCentre = 1, OtherPlayer = 2 };

enum class AdmiralOpt {
    FirstPick = 0,
    Post = 1,
    TakeOff = 2,
    Swap = 3,
    Banish = 4,
    Transfer = 5,
    AddExp = 6,
    AddAtk = 7,
    AddDef = 8,
    AddCrt = 9,
    AddHp = 10,
    BanishSeveral = 11
};
/// By ability.
constexpr AdmiralOpt pointOperations[] = {AdmiralOpt::AddAtk, AdmiralOpt::AddCrt, AdmiralOpt::AddDef,
                                          AdmiralOpt::AddHp};

/// The player reads "admiralOptError" and the number.
enum class AdmiralOptResult {
    Done,
    NoSuchGeneral,
    NoFreeSlot,
    IsPosted,
    NotPosted,
    StaffTooSmall,
    TooLittleSoul,
    NoSuchItem,
    AtTopLevel,
    NotAllowed
};

/// But for the first two, the player reads "admiralVisitError" and the number.
enum class VisitResult { Done, TooFewCredits, NoFreeVisit, NotOnOffer, NobodyCame, TooLittleSoul };
/// What became of a general who was drawn.
enum class Arrival { Joined = 0, BecameSoul = 1, Trained = 2 };

enum class SkillOpt { Learn = 2, Delete = 3, LevelUp = 4, PaidDelete = 5 };

/// The player reads "general_skillUpErr_" and the number.
enum class SkillOptResult {
    Done,
    NoSuchSkill,
    AtTopLevel,
    TooLittleSoul,
    NoSuchBook,
    GeneralTooLow,
    AttemptFailed, ///< it has been paid for all the same
    NoFreeSlot,
    KnownAlready,
    BookTooFine,
    OwnSkill,
    TooFewCredits
};
