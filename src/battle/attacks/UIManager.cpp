/*
 * Puts the troop panel on the HUD layer, one at a time, and keeps only a weak pointer to it.
 */
#include "battle/attacks/UIManager.h"

#include "battle/attacks/panel/UI_SendTroops.h"
#include "ui/Layers.h"

#include <utility>

void UIManager::showSendTroops() {
    if (_sendTroops)
        return;
    _sendTroops = &GLOBAL::_layerUI->add<UI_SendTroops>();
}

bool UIManager::isPlacingTroops() {
    return _sendTroops && !_sendTroops->isAttack();
}

void UIManager::clear() {
    // The pointer is emptied first, so sendTroops() already gives null while the panel is being
    // dismissed.
    dismiss(std::exchange(_sendTroops, {}).get());
}
