#pragma once

#include "features/defence/rules/DefenceProtocol.h"
#include "ui/Wnd_Base.h"

/// After a wave: offers to heal the wounded or to bring back the fallen. Either way out of it reports the wave.
class Wnd_DefenceCure : public Wnd_Base {
public:
    Wnd_DefenceCure();

    void closeByPlayer() override;

private:
    void excuteBeforeOpen() override;
    void showOffers();
    void buy(Cure cure);
    void exitToResult();
};
