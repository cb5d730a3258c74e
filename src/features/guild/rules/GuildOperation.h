#pragma once

/// `guildop` of a guild's request and of its answer.
enum GuildOperation {
    OPT_GET_GUILD_LIST = 1,
    OPT_JOIN_GUILD = 2,
    OPT_ACCEPT_JOIN = 4,
    OPT_PROMOTE = 5,
    OPT_Abdicate = 6,
    OPT_KICK_MEMBER = 8,
    OPT_REFUSE_JOIN = 11,
    OPT_DISMISS_POSITION = 12,
    OPT_CREATE_GUILD = 13,
    OPT_ALTER_ANNOUNCEMENT = 15,
    OPT_SEARCH_GUILD = 17,
    OPT_EXIT_GUILD = 18,
    OPT_DETECT_ENEMY = 19,
    OPT_UNLOCK_POSITION = 20,
    OPT_UNLOCK_WELFARE = 21,
    OPT_BUY_WELFARE = 22,
    OPT_DONATE = 23,
    OPT_GUILD_LEVELUP = 24,
    OPT_GUILD_CANCEL_JOIN = 26,
    OPT_GUILD_DETAIL_INFO = 27,
    OPT_GUILD_INFO_UPDATE = 28,  ///< only the server sends it, unasked
    OPT_GUILD_DETECT_ENEMY = 30, ///< neither side uses it
    OPT_GUILD_BUY_FIGHT_TIMES = 31,
    OPT_GUILD_FIGHT_INFO = 32,
    OPT_GUILD_CHANGE_ENEMY = 33, ///< a server's other name for the answer to `OPT_DETECT_ENEMY`
    OPT_UNLOCK_END = 34,
    OPT_GUILD_UPDATE_PERSON_INFO = 35, ///< is answered by the push of the player's own record
    OPT_GUILD_KICK_LEADER = 37,
};

/// `err` of an answer. The player reads the text "qv_error_" and the number.
enum class GuildError {
    NameTooLong = -4,
    NameEmpty = -2,
    NameBanned = -1,
    None = 0,
    TooFewCredits = 2,
    TooFewResources = 3,
    LevelTooLow = 4,
    UsedUpForToday = 7,
    VipLevelTooLow = 10,
    NoAuthority = 12,
    NoSuchGuild = 13,
    GuildFull = 14,
    AlreadyInGuild = 15,
    NotAMember = 16,
    TooLittleContribution = 17,
    NameTaken = 18,
    BadRequest = 20,
    NotInGuild = 60,
    RankTooLow = 61,
    TooManyApplications = 62,
    TooSoonToJoin = 63,
    NoSuchApplication = 64,
    TooLittleHonor = 65,
    GuildLevelTooLow = 66,
    AlreadyUnderWay = 67,
    NoVacancy = 68,
    NotQualified = 69,
    LeaderIsPresent = 70,
    LeaderMustStay = 71,
    GiftIsLocked = 72,
    TopLevel = 73,
    TooManyApplicants = 74,
};
