#pragma once

/// The player's own standing: balances and counters that the server pushes, its refusals, the defenders' stance, the
/// tutorial's progress and the anti-bot question.
namespace CommunicateWatcher {

void sendRecordData(int stance);
void requestTutorialStage(int step);
/// `answer` is the unit type that the player tapped.
void rceVerificationQuestion_hd(int questionId, int answer);
/// The player has gone to rate the game.
void reportRating();

/// Its rows of the handler table.
void bindPlayerHandlers();

} // namespace CommunicateWatcher
