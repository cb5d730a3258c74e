#pragma once

#include "features/defence/rules/DefenceRules.h"
#include "ui/BasePanel.h"

#include <optional>

// The three choices that the progress window puts before the player, one at a time.

/// Ahead of the first wave: a bonus for yesterday's stars.
class StartingBonusPanel : public BasePanel {
public:
    StartingBonusPanel() : BasePanel("DEFENCE_ATTACK1") {}

private:
    void setShow() override;
    void choose(platform::DisplayObject& icon, defence::BonusKind kind);
    void take() const;

    std::optional<defence::BonusKind> _sBuff;
    platform::Weak<platform::DisplayObject> _chosenIcon;
};

/// The difficulty, with which the next wave begins.
class DifficultyPanel : public BasePanel {
public:
    DifficultyPanel() : BasePanel("DEFENCE_ATTACK2") {}

private:
    void setShow() override;
};

/// After every fifth wave: one of three bonuses, for stars.
class CheckpointPanel : public BasePanel {
public:
    CheckpointPanel() : BasePanel("DEFENCE_ATTACK3") {}

    /// It has no way on but a purchase, and so is due only if one can be made.
    static bool isDue();

private:
    void setShow() override;
    void UpdateItem3Buff();
    void showOffer(platform::Sprite& offer, defence::BonusKind kind, int amount);
};
