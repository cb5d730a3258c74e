#pragma once

/// How far the tutorial has come, the newcomer's targets, and the reward for staying online.
namespace CommunicateWatcher {

void requestTutorialStage(int step);
/// The newcomer's targets. The answer opens their window.
void requestNewTask();
/// The reward for staying online.
void requetLuckyOnlineAward();
enum class Payment { None, Credits };
/// Row 0 is the whole day.
void requestFinishNewTask(int day, int row, Payment payment);
void tellOfFailure();

/// Its rows of the handler table.
void bindTutorialHandlers();

} // namespace CommunicateWatcher
