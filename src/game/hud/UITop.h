#pragma once

#include "platform/foundation/Lifetime.h"

#include <memory>

namespace platform {
class Sprite;
} // namespace platform

class AttackUI;
class EventIcons;
class Gauge;
class HeadBar;
class MainUiAdapt;

/// All along the top: whose base this is, its wealth and protection, and the icons of what is on offer.
/// Away from home the loot panel takes the place of the last three.
class UITop : public platform::Tracked {
public:
    explicit UITop(MainUiAdapt& layout);
    ~UITop();

    /// Shows what the mode calls for, and moves the loot panel onto the present layer.
    void Setup();
    void Update();
    /// Names, badges and icons, which change more rarely than the figures.
    void showStanding();
    bool visible() const;
    void setVisible(bool visible);

    // ---- Wealth ----

    /// Both resources read 0, and count up with the next update.
    void resetResource();

    // ---- The event icons ----

    /// Restarts the animation of the newcomer button.
    void UIDonghua();
    /// Opens the window of the first top-up, once the tutorial is over.
    void showShouchong();

    // ---- The loot panel ----

    /// Refreshes what there is to take.
    void setTotalResNum();
    /// Turns it from scouting to battle, as yet without the countdown.
    void setAllAiPanelVisible();
    void setTimeTickVisible(bool visible = true);

private:
    void updateWealth();
    void updateProtection();

    platform::Sprite& resourceBar;
    platform::Sprite& mcProtected;
    const std::unique_ptr<HeadBar> headBar;
    const std::unique_ptr<Gauge> _metal, _oil;
    const std::unique_ptr<EventIcons> _icons;
    const std::shared_ptr<AttackUI> AIPanel;
};
