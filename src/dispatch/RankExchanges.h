#pragma once

struct Gem;
enum class GemOperation;
enum class GemType;
enum class PoolOrder;
enum class PromotionPayment;
enum class RankCurrency;

/// Military ranks with their feasts and skills, gems and their trial, and heroes.
class RankExchanges {
public:
    static void requestPrestige();
    static void requestRankUp(PromotionPayment payment);
    static void requestFeast(int kind);

    // A slot is one of a rank skill, or that of the marshal skill.
    static void requestOpenSlot(int slot);
    static void requestPool(int slot, PoolOrder order);
    static void requestRoll(int slot, RankCurrency currency);
    static void requestTakeRolled(int slot);
    static void requestNewCombination(int marshalSkill, RankCurrency currency);

    /// One of the four that name no gem.
    static void requestGemOp(GemOperation operation);
    static void requestCompose(Gem gem, int batchSize);
    static void requestMount(int slot, Gem gem);
    static void requestUnmount(int slot, GemType socket);

    static void requestPieceCount(int hero);
    static void requestComposeHero(int hero);

protected:
    static void bindHandlers();
};
