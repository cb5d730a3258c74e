#pragma once

#include "battle/attacks/panel/DropGesture.h"
#include "battle/attacks/panel/TroopCards.h"
#include "ui/controls/HudSheet.h"

/// The attacker's control. While it is up, the player picks a card and drops troops around the base, and nobody fights.
/// Its button starts the wave and it sinks away; it comes back when the wave has fallen.
class UI_SendTroops : public HudSheet {
public:
    UI_SendTroops();

    /// After each drop, and every second of the battle.
    void upDate();

    /// False while troops are being placed.
    bool isAttack() const { return _isAttack; }
    std::optional<int> sendUnitId() const { return _cards.chosenType(); }
    /// Without them the chosen card stays chosen.
    void setCardsEnabled(bool enabled) { _cards.setEnabled(enabled); }
    platform::DisplayObject& attackButton() const { return get("panel.selectMc.attackBtn"); }

private:
    bool dropAt(platform::Point point);
    void onAttackButton();
    void startWave();
    void announceWave();
    void prepareWave();
    double restingY() const;
    void slideTo(double y);
    void showCounters();

    platform::Sprite& _panel;
    const double initY;
    TroopCards _cards;
    DropGesture _gesture;
    bool _isAttack = false;
    int _wavesStarted = 0;
};
