#pragma once

#include "features/generals/AdmiralOptData.h"
#include "platform/display/MovieClip.h"

/// Sets the attacker's posted generals against the defender's. For six seconds it compares them in the middle of the
/// screen, ability by ability; then it stays at the top edge, with a mark for each ability that the attacker leads.
class GeneralAttackPanel : public platform::MovieClip {
public:
    /// On the HUD's layer, which owns it.
    static GeneralAttackPanel& show();

    GeneralAttackPanel();
    void clearPanel() { removeFromParent(); }

private:
    struct Party {
        std::string letter; ///< in the names of its parts
        double outwards;    ///< along x
        std::string userId;
        ByAbility totals{};
    };

    void fillSide(Party& party, int emptySlots);
    void fillHead(platform::Sprite& head, const Party& party, const AdmiralOptData* general);
    void compare();
    void revealRow(const Party& party, const Party& opponent, BattleAbility ability);
    void playComplete();

    Party _attacker, _defender;
};
