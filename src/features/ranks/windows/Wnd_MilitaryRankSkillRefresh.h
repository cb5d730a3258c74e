/*
 * Plugs the skills of one rank slot into SkillRollWindow: the constructor passes on two text keys,
 * and the overrides answer the base class about cards, counts, prices and payment.
 */
#pragma once

#include "features/ranks/windows/SkillRollWindow.h"

/// Rolls a new rank skill for one slot.
class Wnd_MilitaryRankSkillRefresh : public SkillRollWindow {
public:
    Wnd_MilitaryRankSkillRefresh() : SkillRollWindow("military_rank_skill", "military_skill_refresh_desc") {}

    void showRefreshResult(int skill) override;

private:
    void excuteBeforeOpen() override;

    std::optional<SkillCard> cardOf(int skill) const override { return MilitaryRankSkillData::cardOf(skill); }
    int currentSkill() const override;
    int rollsSoFar() const override;
    RankPrice rollPrice() const override;
    RankPrice resetPrice() const override;
    bool mayPay(RankPrice price) const override;
};
