#pragma once

/// `type` of `RseAuthState`. All but the first end the game with a text.
enum class Verdict {
    OnLogin = 0, ///< the verdict is in `pass`
    WrongPassword = 1,
    Banned = 2,
    UnderAttack = 3,
    VerificationFailed = 4,
    RecordNotKept = 101, ///< may come at any time
    LoggedInElsewhere = 102, ///< so may this
};

/// `errorID` of an `RseError` that refuses nothing: others have changed the own base while the line was down.
constexpr int ownBaseHasChanged = 101;
