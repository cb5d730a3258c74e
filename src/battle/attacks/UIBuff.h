#pragma once

namespace platform {
class Sprite;
}

/// The attack bonus that was bought for a world-boss fight, and the button that buys more.
class UIBuff {
public:
    static int buffNums() { return _buffNums; }
    /// How many steps of the bonus the player has.
    static void setBuffNums(int bought);
    /// In percent.
    static int bonusAfter(int purchases);

    /// The HUD has its artwork.
    explicit UIBuff(platform::Sprite& bar);
    /// It shows only at a world boss.
    void setVisible(bool visible);

    /// Shows what has been bought.
    void setTipsTx();

private:
    void explain();

    static inline int _buffNums = 0;
    platform::Sprite& _bar;
};
