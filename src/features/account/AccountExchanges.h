#pragma once

/// The question that tells a person from a script, and the rating.
namespace CommunicateWatcher {

/// `answer` is the unit type that the player tapped.
void rceVerificationQuestion_hd(int questionId, int answer);
/// The player has gone to rate the game.
void reportRating();

/// Its rows of the handler table.
void bindAccountHandlers();

} // namespace CommunicateWatcher
