#pragma once

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

class MainUiAdapt;

/// The buttons on a foreign base: attack, home, another enemy.
class UIRightAttack {
public:
    /// Takes its parts from the HUD.
    explicit UIRightAttack(MainUiAdapt& layout);

    void setVisible(bool visible);
    /// With every base.
    void reset();

    /// Moves it above the tutorial's text box and locks the home button, until `resetFromTutorial`.
    void showForTutorial();
    void resetFromTutorial();
    platform::DisplayObject& attackButton() const;

private:
    void setRaised(bool raised);

    platform::Sprite& m_asset;
    const double _restingY;
};
