#pragma once

/// The newcomer's targets, and the reward for staying online. The HUD asks for both through `dispatch/HudExchanges.h`.
namespace CommunicateWatcher {

enum class Payment { None, Credits };
/// Row 0 is the whole day.
void requestFinishNewTask(int day, int row, Payment payment);
void tellOfFailure();

/// Its rows of the handler table.
void bindTaskHandlers();

} // namespace CommunicateWatcher
