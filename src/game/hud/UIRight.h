#pragma once

#include "core/Action.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

namespace platform {
class MovieClip;
class Sprite;
} // namespace platform

class MainUiAdapt;

/// The lower right corner: main menu, settings, zoom, and the button that sets the defenders' stance at home and the
/// attackers' choice of targets away from it.
class UIRight : public platform::Tracked {
public:
    explicit UIRight(MainUiAdapt& layout);

    bool visible() const;
    void setVisible(bool visible);
    /// Leaves only what a fight needs: the stance button and, after the tutorial, the zoom.
    void showForBattle();

    void updateAIBtn();
    void updateUnitStanceBtn();

    /// Slides in above the tutorial's text box.
    void addjustForTutorial(Action done = {});
    void resetFromTutorial();

    platform::Sprite& mainMenuBtn() const;
    platform::Sprite& fangdaIcon() const; ///< the zoom button
    platform::MovieClip& changeAIBtn() const;

private:
    void onClickChangeAIBtn();
    void ShowNoticeText(const std::string& key);

    platform::Sprite& m_asset;
    const platform::Point _restingPlace;
    platform::Weak<platform::Sprite> _changeStanceNoticeText;
};
