#pragma once

enum class GemOperation;
enum class GemType;
struct Gem;

/// Gems, and the trial in which they are won.
namespace CommunicateWatcher {

/// One of the four that name no gem.
void requestGemOp(GemOperation operation);
void requestCompose(Gem gem, int batchSize);
/// Fits the gem into a slot, or takes the one in that socket out again.
void requestMount(int slot, Gem gem);
void requestUnmount(int slot, GemType socket);

/// Its row of the handler table.
void bindGemHandlers();

} // namespace CommunicateWatcher
