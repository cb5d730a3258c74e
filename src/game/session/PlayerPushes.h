#pragma once

/// What the server says unasked about the player: balances, counters and refusals.
namespace CommunicateWatcher {

/// Its rows of the handler table.
void bindPlayerHandlers();

} // namespace CommunicateWatcher
