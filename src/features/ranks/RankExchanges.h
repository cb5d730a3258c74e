#pragma once

enum class GemOperation;
enum class GemType;
enum class PoolOrder;
enum class PromotionPayment;
enum class RankCurrency;
struct Gem;

/// Military ranks with their feasts and skills, gems and their trial, and heroes.
namespace CommunicateWatcher {

void requestPrestige();
void requestRankUp(PromotionPayment payment);
void requestFeast(int kind);

// A slot is one of a rank skill, or that of the marshal skill.
void requestOpenSlot(int slot);
void requestPool(int slot, PoolOrder order);
void requestRoll(int slot, RankCurrency currency);
void requestTakeRolled(int slot);
void requestNewCombination(int marshalSkill, RankCurrency currency);

/// One of the four that name no gem.
void requestGemOp(GemOperation operation);
void requestCompose(Gem gem, int batchSize);
void requestMount(int slot, Gem gem);
void requestUnmount(int slot, GemType socket);

void requestPieceCount(int hero);
void requestComposeHero(int hero);

/// Its rows of the handler table.
void bindRankHandlers();

} // namespace CommunicateWatcher
