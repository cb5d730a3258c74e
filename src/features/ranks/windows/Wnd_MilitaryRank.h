#pragma once

#include "core/Action.h"
#include "features/ranks/windows/RankShopTab.h"
#include "features/ranks/windows/RankSkillsTab.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/SettlingList.h"
#include "ui/controls/Tabs.h"

struct MilitaryRankData;

/// The player's rank with the way to the next, the skills that it allows, and the buildings that it may buy.
class Wnd_MilitaryRank : public Wnd_Base {
public:
    Wnd_MilitaryRank();

    void updatePanels();
    void updateSkillPanel();
    void updataMarshalSkill();
    void updateShopPanel();
    /// Celebrates the promotion to that rank. `update` runs when the effect ends, or when the window closes.
    void showRankUpEffect(int rank, Action update);

private:
    /// One place of the history strip.
    struct Milestone {
        const MilitaryRankData* rank = nullptr;
        std::optional<std::int64_t> reachedAt; ///< nothing for the rank that is still ahead
    };

    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void updateRankPanel();
    void showHistory();
    void fillMilestone(platform::MovieClip& card, int index) const;
    void chooseMilestone(int index);
    void onPromote();
    void hideRankUpEffect();

    const MilitaryRankData* currentRankData = nullptr;
    const MilitaryRankData* _nextRank = nullptr; ///< null at the top
    std::vector<Milestone> _history;
    int _chosenMilestone = -1;

    platform::Weak<platform::MovieClip> _effect;
    platform::Timer _effectEnd;
    Action _pendingUpdate;

    Tabs _tabs;
    SettlingList& _strip = SettlingList::Init(part("rankPage.history"), Axis::Horizontal);
    RankSkillsTab _skills{*this, part<platform::Sprite>("skillPage")};
    RankShopTab _shop{*this, part<platform::Sprite>("shopPage")};
};
