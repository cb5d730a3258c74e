#pragma once

#include "core/ViewControl.h"
#include "game/hud/UILeft.h"
#include "game/hud/UIRight.h"
#include "game/hud/UITop.h"
#include "game/hud/UIWarning.h"

#include <memory>

class MainUiAdapt;
class UIBuff;
class UIRightAttack;

/// The HUD: the bars and buttons that lie over the map while no window is open. It is made with the first base and
/// stays for the rest of the run.
class MainUIs {
public:
    /// With every base: moves the HUD onto the new layers.
    static void Setup();
    /// Every second, and at once on `ViewControl::STANDINGCHANGE`. Does nothing during a catch-up.
    static void Update();

    /// The one rule of what shows of the HUD, and when. Whoever opens, begins or ends something that it looks at tells
    /// `ViewControl::SCENECHANGE`, and switches nothing by himself.
    static void followEvents();
    /// Brings the bars back from where the tutorial has put them.
    static void resetFromTutorial();

    /// Puts the warning bar in the place of the others, and keeps taps off buildings and units.
    /// Without a caption its button reads "Stop".
    static void beginWarning(const std::string& stopCaption = {});
    static void endWarning();

    /// Null until the HUD is set up.
    static inline std::shared_ptr<MainUiAdapt> _asset;
    static inline std::shared_ptr<UITop> UITop_;
    static inline std::shared_ptr<UIRight> UIRight_;
    static inline std::shared_ptr<UILeft> UILeft_;
    static inline std::shared_ptr<UIRightAttack> _attackRightUI;
    static inline std::shared_ptr<UIBuff> UIBuyBuff_;
    /// Null except between `beginWarning` and `endWarning`.
    static inline std::shared_ptr<UIWarning> UIWarning_;

private:
    friend struct HudListener;
    static void showStanding();
    static void makeParts();
    static void showBars(bool shown);
    static void addBroadCastUI();
};
