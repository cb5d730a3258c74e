#pragma once

/// The player's own standing: balances and counters that the server pushes, its refusals, the defenders' stance, the
/// tutorial's progress and the anti-bot question.
class PlayerExchanges {
public:
    static void sendRecordData(int stance);
    static void requestTutorialStage(int step);
    /// `answer` is the unit type that the player tapped.
    static void rceVerificationQuestion_hd(int questionId, int answer);
    /// The player has gone to rate the game.
    static void reportRating();

protected:
    static void bindHandlers();
};
