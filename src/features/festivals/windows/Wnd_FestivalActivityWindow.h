#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "festivals.pb.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

#include <set>

/// The red packet, the word exchange and the snowman, each on a tab that is there while its period is announced.
/// A tab asks for its data when it is first chosen. Its buttons change with answers only, never with the clock.
class Wnd_FestivalActivityWindow : public Wnd_Base {
public:
    Wnd_FestivalActivityWindow();

    void setRedPacketData(bool isTaken);

    void setGxfcData(const wire::RseGetRewardList& reply);
    void setgxfcWordnums(const WordCounts& held);

    // FestivalSnowman.cpp
    void setSnowPanelData(const wire::RseCollSnowBallOpen& answer);
    void refreshSnowPanelData(const wire::RseCollSnowBallTurnIn& answer);
    void setsnowGetReward(bool hasReward);

private:
    /// What the next turn-in would take and bring.
    struct TurnIn {
        int snowballs = 0;
        std::string items;
    };

    void excuteBeforeOpen() override;
    void layOutTabs();
    void showTab(int chosen);

    void bindWordPanel();
    void showExchangeRow(int row, const wire::WordRewardInfo& offer);

    void bindSnowPanel();
    void showSnowman(const auto& state);
    void confirmTurnIn();

    void bindHelp(std::string_view button, std::string_view titleKey, std::string_view textKey);

    Tabs _tabs{material(), {"tabBtn_0", "tabBtn_1", "tabBtn_2"}, [this](int tab) { showTab(tab); }};
    std::set<int> _tabsThatAsked;
    std::vector<wire::WordRewardInfo> gxfcRewardArr;
    std::optional<TurnIn> snowBallData;
};
