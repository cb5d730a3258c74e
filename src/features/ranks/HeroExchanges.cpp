/*
 * Asks for the number of a hero's pieces and for the hero to be composed, and brings both answers
 * to the hero windows. Nothing is kept here: a count that arrives after its window has closed is
 * dropped.
 */
#include "features/ranks/HeroExchanges.h"

#include "core/text/RefusalText.h"
#include "features/ranks/windows/Wnd_SuperHero.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

void CommunicateWatcher::requestPieceCount(int hero) {
    wire::RceGetPieceCount request;
    request.set_armytype(hero);
    PendingRequests::send<wire::RseGetPieceCount>(request, {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestComposeHero(int hero) {
    wire::RceComposeHero request;
    request.set_armytype(hero);
    PendingRequests::order<wire::RseComposeHero>(request);
}

namespace {

void RseGetPieceCount_hd(const wire::RseGetPieceCount& answer) {
    if (auto* window =
            WindowManager::getInstance().getCurrentWindowOpened<Wnd_SuperHero>(WindowManager::SuperHeroWindow))
        window->updatePieceNum(answer.itemcount());
}

void RseComposeHero_hd(const wire::RseComposeHero& answer) {
    // Codes 0 to 3 have a text, and 0 is success. So success closes both windows and then shows a
    // tip as well, while a code of 4 or -1 does neither.
    constexpr int composed = 0, lastRefusal = 3;
    if (answer.err() == composed) {
        WindowManager::getInstance().closeWindow(WindowManager::SuperHeroWindow);
        WindowManager::getInstance().closeWindow(WindowManager::SuperHeroComposePanel);
    }
    if (answer.err() >= composed && answer.err() <= lastRefusal)
        TextTipManager::getInstance().addTip(refusalText("superHero_composeError", answer.err()));
}

} // namespace

void CommunicateWatcher::bindHeroHandlers() {
    Transport::RegisterHandlers(RseGetPieceCount_hd, RseComposeHero_hd);
}
