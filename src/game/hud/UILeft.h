#pragma once

#include "core/Action.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

namespace platform {
class Sprite;
} // namespace platform

class MainUiAdapt;

/// The lower left corner, with the ways out of the base: missions, campaigns and the world map.
class UILeft : public platform::Tracked {
public:
    explicit UILeft(MainUiAdapt& layout);

    bool visible() const;
    void setVisible(bool visible);
    /// Marks the mission button while a reward waits.
    void Update();

    /// Slides in above the tutorial's text box, unless it stands there already.
    void addjustForTutorial(Action done = {});
    void resetFromTutorial();

    platform::Sprite& missionBtn() const;
    platform::Sprite& pveBtn() const;

private:
    platform::Sprite& m_asset;
    const platform::Point _restingPlace;
};
