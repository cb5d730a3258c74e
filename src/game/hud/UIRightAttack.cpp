/*
 * Connects the panel of buttons on a foreign base to attacking, going home and asking for another
 * enemy. The constructor takes the panel from the HUD layout, keeps its height as the resting
 * position and binds the taps. Both tutorial methods go through `setRaised`, which moves the panel
 * and locks or frees the home button.
 */
#include "game/hud/UIRightAttack.h"

#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackOrder.h"
#include "core/global/Formats.h"
#include "core/global/TutorialProgress.h"
#include "features/guild/GuildAttack.h"
#include "features/guild/QVGuildInteract.h"
#include "game/hud/MainUiAdapt.h"
#include "platform/text/TextField.h"
#include "ui/controls/OnTap.h"

using namespace platform;

UIRightAttack::UIRightAttack(MainUiAdapt& layout)
    : m_asset(layout.get<Sprite>("bottomright_part.attackPanel")), _restingY(m_asset.y()) {
    onTap(attackButton(), orderAttack);
    onTap(m_asset.get("returnBtn"), [] { BASE::LoadBase(); });
    onTap(m_asset.get("btn_change"), [] { QVGuildInteract::requestDetectEnemy(QVGuildInteract::Enemy::Another); });
}

void UIRightAttack::setVisible(bool visible) {
    m_asset.setVisible(visible);
    // Only a guild attack offers another enemy. Its price is read on each call, so a new one
    // appears with the next `setVisible`.
    m_asset.get("btn_change").setVisible(GlobalReference::isGuildAttack());
    m_asset.get<TextField>("btn_change.txt_changeprice")
        .setText(GLOBAL::FormatNumber(GlobalReference::guildEnemyInfo.changeprice));
}

void UIRightAttack::reset() {
    attackButton().setMouseEnabled(true);
}

void UIRightAttack::showForTutorial() {
    setRaised(true);
    setVisible(true);
}

void UIRightAttack::resetFromTutorial() {
    setRaised(false);
}

DisplayObject& UIRightAttack::attackButton() const {
    return m_asset.get("attackBtn");
}

void UIRightAttack::setRaised(bool raised) {
    // Counted from the resting height and not from the present one, so raising the panel twice
    // does not lift it twice.
    m_asset.setY(_restingY - (raised ? aboveTutorialText : 0));
    m_asset.get("returnBtn").setMouseEnabled(!raised);
}
