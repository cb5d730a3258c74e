#pragma once

#include "ui/controls/Gauge.h"
#include "ui/controls/HudSheet.h"

/// The top of the HUD away from home: what there is to take and, once the battle has begun, the attacker's own stores,
/// the countdown and the way back. A guild fight is for honour and contribution instead; in the arena and against the
/// world boss there is nothing to take.
class AttackUI : public HudSheet {
public:
    AttackUI();

    /// While the base is only looked at.
    void setTotalResVisible();
    /// For the battle, as yet without the countdown.
    void setAllAiPanelVisible();
    /// A fight is for metal and oil, or for honour and contribution to the guild.
    enum class Type { General, GuildAttack };
    /// All that such a fight has, in place of the other's.
    void setAttackUIType(Type type = Type::General);
    void HideAttackUI(Type type = Type::General);
    void setTimeTickVisible(bool visible);

    /// Refreshes what there is to take.
    void setTotalResNum();
    /// Every second of an attack.
    void Update();

private:
    enum class Stage { Scouting, Battle };

    void showParts(Stage stage);
    void showLoot();
    void showGuildStakes();
    void showOwnStores();

    Counter _metalLeft, _oilLeft;
    Gauge _ownMetal, _ownOil;
};
