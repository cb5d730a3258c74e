#pragma once

#include "features/weapons/windows/ExplorePanel.h"

/// The alternative layout of the explore tab: a card for each scene, with its offers on the back. What is found shows
/// in the award window.
class WeaponExplorePanelnew : public ExplorePanel {
public:
    WeaponExplorePanelnew() : ExplorePanel("WeaponExplorePanelnew") {}

    void changeScene(const WeaponSearchSceneData&) override { showFreeCount(); }
    void updateFreeCountReloadTime() override;

    /// The offer that was taken last, which the award window repeats.
    static inline int indexNum = 0;

private:
    void initModule() override;

    void connectCard(int sceneIndex);
    void connectOffers(int sceneIndex, const WeaponSearchSceneData& scene);
    void showFreeCount();
    void showCardMark();
};
