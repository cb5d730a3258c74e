#pragma once

#include "battle/drills/UIWarning.h"
#include "game/hud/UILeft.h"
#include "game/hud/UIRight.h"
#include "game/hud/UITop.h"

#include <memory>

class MainUiAdapt;
class UIBuff;
class UIRightAttack;

/// The HUD: the bars and buttons that lie over the map while no window is open. It is made with the first base and
/// stays for the rest of the run. The rooms below do not know it; `game/Connections.cpp` has what they make it do.
namespace MainUIs {

/// With every base: moves the HUD onto the new layers.
void Setup();
/// Every second. Does nothing during a catch-up.
void Update();
/// The same at once, and also names, badges and icons.
void showStanding();

/// The one rule of what shows of the HUD, and when. Whoever opens, begins or ends something that it looks at tells
/// `ViewControl::SCENECHANGE`, and switches nothing by himself.
void followEvents();
/// The bars and the buff beside them; in a fight some buttons of the right bar stay.
void hideAll();
void showAll();
/// Loot and clock take the place of the buttons that led to the attack.
void showBattle();
/// Brings the bars back from where the tutorial has put them.
void resetFromTutorial();

/// Null until the HUD is set up.
inline std::shared_ptr<MainUiAdapt> _asset;
inline std::shared_ptr<UITop> UITop_;
inline std::shared_ptr<UIRight> UIRight_;
inline std::shared_ptr<UILeft> UILeft_;
inline std::shared_ptr<UIRightAttack> _attackRightUI;
inline std::shared_ptr<UIBuff> UIBuyBuff_;

} // namespace MainUIs
