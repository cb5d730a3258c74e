#pragma once

/// The operations of the defence event: the `opid` of a request and of its answer.
enum class DefenceProtocol {
    DEFENCE_OPEN_WINDOW = 1,
    DEFENCE_START_ACTIVITY = 2, ///< enter today's run, or go on with it
    DEFENCE_SELECT_BUFF = 3,
    DEFENCE_SELECT_MODE = 4, ///< the difficulty, with which the next wave begins
    DEFENCE_SUCCESS_PASS = 5,
    DEFENCE_DEFEATE_PASS = 6,
    DEFENCE_NOT_RANK = 7, ///< the bonus for yesterday's stars that won no place
    DEFENCE_YES_RANK = 8, ///< yesterday's ranking
    DEFENCE_GET_YES_RANK_GIFT = 9,
    DEFENCE_USE_STRATEGY = 10, ///< a reinforcement
    DEFENCE_BUY_STRATEGY = 11,
    DEFENCE_BUY_LAST_GIFT = 12, ///< the rewards of a missed day
    DEFENCE_BUY_CUR_GIFT = 13,  ///< today's, in place of fighting
    DEFENCE_GET_BOX = 14,
    DEFENCE_ENTER_DISCOUNT = 15,
    DEFENCE_BUY_DISCOUNT = 16
};

/// The player reads "defence_err_code" and the number.
enum class DefenceError {
    None,
    Over,
    LevelTooLow,
    NoWaveRunning,
    OtherWave,
    BadChoice,
    TooFewStars,
    AlreadyTaken,
    NotDue,
    TooFewCredits,
    TookPart,
    NoFreeReinforcement,
    SoldOut,
    WaveNotReached,
    LastWavePassed = 15
};

/// What can be bought for the defenders after a wave.
enum class Cure { Heal, Revive };
enum class CureResult { Done = 0, NotNow = -1, TooFewCredits = -2 };
