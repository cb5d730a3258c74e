#pragma once

enum class PoolOrder;
enum class PromotionPayment;
enum class RankCurrency;

/// Military ranks, with their feasts and skills. Their answers: `RankReplies.h`.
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

/// Its rows of the handler table.
void bindRankHandlers();

} // namespace CommunicateWatcher
