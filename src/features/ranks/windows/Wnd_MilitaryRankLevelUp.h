#pragma once

#include "ui/Wnd_Base.h"

struct MilitaryRankData;
enum class PromotionPayment;

struct PromotionArguments {
    const MilitaryRankData* current = nullptr;
    const MilitaryRankData* next = nullptr;
};

/// The player's rank beside the next, and the two ways to pay for the promotion.
class Wnd_MilitaryRankLevelUp : public Wnd_Base {
public:
    Wnd_MilitaryRankLevelUp() : Wnd_Base({.windowClassName = "MilitaryRankLevelUpWindow", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override;

    void promote(const MilitaryRankData& next, PromotionPayment payment);
};
