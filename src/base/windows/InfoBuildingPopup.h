#pragma once

#include "base/windows/BuildingOffers.h"
#include "platform/display/MovieClip.h"

/// What a building's next level brings, needs and costs, with a button for each way to pay. `BuildingOptions` opens it.
class InfoBuildingPopup : public platform::Sprite {
public:
    /// The building is below its top level.
    explicit InfoBuildingPopup(BuildingBase& building);

    platform::Size size() const;

private:
    void showDescription(const std::string& markup);
    void upgrade(BuildingOffer::Payment payment);
    void afterInstantUpgrade();
    static void Hide();

    platform::MovieClip& _mc;
    const platform::Weak<BuildingBase> _building;
    const BuildingOffer _offer;
};
