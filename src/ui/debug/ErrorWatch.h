#pragma once

/// Uncaught errors: where the server wishes it, one that follows an error message ends the game.
namespace GlobalReference {

/// Whether the server wishes that.
void setErrExitFun(bool on);
void startListeningErr();
void stopListeningErr();
inline bool ErrOccured = false;

} // namespace GlobalReference
