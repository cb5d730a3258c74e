#pragma once

#include "features/weapons/windows/ExplorePanel.h"
#include "platform/time/Clock.h"

/// The usual layout of the explore tab: one scene at a time, with its possible drops and a radar.
class WeaponExplorePanel : public ExplorePanel {
public:
    WeaponExplorePanel() : ExplorePanel("WeaponExplorePanel") {}

    void changeScene(const WeaponSearchSceneData& scene) override;
    void updateFreeCountReloadTime() override;
    void playExploreAnimation() override;
    void updateMyDropList(const Finds& finds) override;

private:
    void initModule() override;
    void registerEvent() override;

    void showOffers(const WeaponSearchSceneData& scene);
    void setUseCardFirstLabel(const WeaponSearchSceneData& scene);
    void changeDropItemList(const WeaponSearchSceneData& scene);
    void showDropTip(int slot);
    void showRareFinds(const Finds& finds);
    void exploreAnimation(const WeaponFind& find);

    const double _radarY = part("radar").y();
    platform::Timer _radarStop;
};
