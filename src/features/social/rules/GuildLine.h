#pragma once

/// What a line of the guild channel tells of, and the values that it carries, in their order. Ranks, positions and
/// gifts travel as numbers, moments as Unix time.
enum class GuildLine {
    Chat = 1, ///< the text
    /// The member's name, rank and position; the result (1 won, 2 lost); the member's honour and contribution, then
    /// the guild's; the other guild's name and level; the opponent's name, rank and position; the moment.
    Fight = 2,
    LevelUp = 3,       ///< the new level, the moment
    PostOpened = 4,    ///< the position, the moment
    OfficerChange = 5, ///< the name, the position, the moment, and 1 for appointed or 2 for dismissed
    GiftUnlocked = 6,  ///< the gift's level, the moment
    /// The name; what was given (1 metal, 2 oil, 3 credits) and how much; what the guild has gained by it and holds
    /// now; the contribution that the member has gained and holds now; the moment.
    Donation = 7,
    Expulsion = 8,     ///< the name, the moment
    Defence = 9,       ///< as a `Fight`, in which the member was attacked
    Abdication = 10,   ///< the new leader's name, the moment
    LeaderOusted = 11, ///< the new leader's name, the old one's, the moment
};
