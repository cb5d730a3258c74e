#pragma once

#include "features/ranks/SkillData.h"
#include "features/ranks/rules/HighlightRoll.h"
#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"

/// The skills that one slot can roll, as the server sent them.
struct SkillPool {
    int slot = 0;
    std::vector<int> skills;
    int rolls = 0; ///< so far; those of the rank skills are counted in the player's record
    int resets = 0;
    int secondsLeft = 0; ///< until the server draws a new pool
};

/// A ring of skills round which a light runs. The skill on which it stops may be taken in place of the slot's own.
/// It is opened with a `SkillPool`.
class SkillRollWindow : public Wnd_Base {
public:
    void updateSkillsList(SkillPool pool);
    /// The server has rolled this skill.
    virtual void showRefreshResult(int skill);
    /// Shows the count and the prices as they are now, in place of a result.
    void updateInfo();

protected:
    SkillRollWindow(const char* titleKey, const char* helpKey);

    void excuteBeforeOpen() override;
    /// The place of a skill in the ring, if it has one.
    std::optional<int> placeOf(int skill) const;

    virtual std::optional<SkillCard> cardOf(int skill) const = 0;
    virtual int currentSkill() const = 0;
    virtual int rollsSoFar() const = 0;
    virtual RankPrice rollPrice() const = 0;
    virtual RankPrice resetPrice() const = 0;
    /// Where it may not, the player is told.
    virtual bool mayPay(RankPrice) const { return true; }

    SkillPool _pool;

private:
    /// Besides those of the ring there are two for the result.
    platform::Sprite& cellAt(int place) const;
    std::optional<SkillCard> cardAt(int place) const;
    void mark(std::optional<int> place);
    void showSkillDetailTip(int place);

    void onRoll();
    void stepRoll();
    void celebrate();
    void showResult();

    bool _isRolling = false; ///< from the server's answer until the result shows
    int _rolledSkill = 0;
    std::optional<HighlightRoll> _roll;
    platform::Duration _rollStart{};
};
