#pragma once

#include "activities.pb.h"
#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

/// Four cards lie face down. For metal and oil the player turns one, and then sees what the others would have been.
class ResTurnCardPanel : public ActivityPanel {
public:
    ResTurnCardPanel();

    bool isPlaying() const override { return _tapped.has_value(); }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    void initActivityOther() override;
    void requestActivityInfo() override;
    void showDraws(wire::RseLuckyResourceGetInfo draws);
    void onClickCard(int place);
    void offerStore() const;
    void reveal(int tapped, const wire::RseLuckyResourceDraw& draw);

    std::vector<RewardCell> _cards = RewardCell::row(material(), "card", ActivitySize::resourceCards);
    wire::RseLuckyResourceGetInfo _draws; ///< an empty one has none left
    std::optional<int> _tapped;           ///< until the answer is there
    bool _takesTaps = false;
};
