#pragma once

#include "features/ranks/windows/SkillRollWindow.h"

/// Rolls a new marshal skill. Whether the player can pay is for the server to say.
class Wnd_marshalSkillReset : public SkillRollWindow {
public:
    Wnd_marshalSkillReset() : SkillRollWindow("marshal_skill_title", "marshalSkillResetWenHao") {}

    void showRefreshResult(int skill) override;

private:
    void excuteBeforeOpen() override;

    std::optional<SkillCard> cardOf(int skill) const override { return MarshalSkillData::cardOf(skill); }
    int currentSkill() const override;
    int rollsSoFar() const override { return _pool.rolls; }
    RankPrice rollPrice() const override;
    RankPrice resetPrice() const override;
};
