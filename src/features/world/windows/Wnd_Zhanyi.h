#pragma once

#include "features/world/CampaignStage.h"
#include "features/world/windows/StageStrip.h"
#include "ui/Wnd_Base.h"
#include "ui/effects/WindyWaterEff.h"

/// The campaign: the stages that were won, the one that is next, and a glimpse of the one after it.
class Wnd_Zhanyi : public Wnd_Base {
public:
    Wnd_Zhanyi();

private:
    void excuteBeforeOpen() override;

    void fillCard(platform::MovieClip& card, int position) const;
    void connectCard(platform::MovieClip& card, const CampaignStage& stage);
    void showStory(const CampaignStage& stage);
    void scout(const CampaignStage& stage);

    bool hasAdvanced() const;
    void playAdvance();
    void unveil(platform::Sprite& card);

    const std::vector<CampaignStage> _stages = CampaignStage::readAll();
    StageStrip& _strip = StageStrip::Init(part("stages"));
    std::optional<WindyWaterEff> _fadingLock, _comingPicture;
};
