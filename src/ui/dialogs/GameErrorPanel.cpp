/*
 * Shows a fixed, localised error notice over a dimmer, on a holder of its own on the stage. It
 * asks for no close button and wires just the right button, whose click exits the game.
 */
#include "ui/dialogs/GameErrorPanel.h"

#include "core/text/Locales.h"
#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "ui/Dimmer.h"
#include "ui/GameExitPlatform.h"
#include "ui/ScaleManager.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

void GameErrorPanel::Show() {
    Sprite& holder = Stage::current().add<Sprite>();
    Dimmer::addAllAround(holder);
    MovieClip& panel = holder.addChild(Layouts::make(MessageArtwork::symbol));
    ScaleManager::getInstance().centre(holder, panel.bounds().size());

    MessageArtwork artwork(panel);
    artwork.showTitle(Locales::Get("GameErrorTitle"));
    artwork.showAdviser().setHtmlText(Locales::Get("GameErrorDesc"));
    // The empty left label also makes the right button move to the place of a lone one.
    artwork.showButtons({}, Locales::Get("btn_ok"));
    panel.get("rightBtn").addEventListener(MouseEvent::click, GameExitPlatform::exitGame);
}
