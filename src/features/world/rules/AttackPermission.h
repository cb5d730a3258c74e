#pragma once

// Who may attack whom, as the server and the client tell each other.

/// What the server says of an attack on a player's base: `attackpermitted` of a listed base.
enum class AttackPermission {
    Allowed = 1,
    AllowedWithWarning = 2, ///< the owner is much stronger
    LevelOutOfRange = 3,
    Vengeance = 4,
    DamageProtection = 5,
    StarterProtection = 6,
    UnderAttack = 7,
    Truce = 9,
    Destroyed = 10,
};

/// `type` of the request to begin or end an attack, and of its answer.
enum class AttackMessage { Start = 1, Won = 2, Retreat = 3, OutOfTime = 4, EndedByServer = 5 };

/// `errorid` of the answer to `AttackMessage::Start`.
enum class AttackRefusal {
    None = 0,
    UnderAttack = 1,
    Silent2 = 2, ///< of this one and the next the player is told nothing
    Silent3 = 3,
    OwnerAtHome = 4,
    Newcomer = 5,
    Protected = 6,
    Destroyed = 7,
    InBattle = 8, ///< the attacker is
    TooWeak = 9,
    TooOften = 10,
    NoTarget = 11,
    NoStormCard = 12,
    NoRival = 13, ///< a storm card is for those who struck first
    NoSuchFight = 14,
    NoChallengesLeft = 15,
    Resting = 16,
    OpponentInBattle = 17,
    LadderHasChanged = 18,
    EnemyHasGone = 19 ///< its event is over
};
