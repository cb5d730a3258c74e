#pragma once

#include "features/world/rules/PveKinds.h"
#include "net/WireList.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"

namespace wire {
class PVEInfo;
}

struct PveCard;

/// The PvE hub: a card for the campaign, and one for each fight that the server offers at present.
class Wnd_PVE : public Wnd_Base {
public:
    Wnd_PVE();

    /// The server's list. It outlives the hub, since the fights' own windows read it too.
    static void setPVEInfo(const WireList<wire::PVEInfo>& activities);
    /// An activity that the list lacks is switched off.
    static wire::PVEInfo getPVEInfo(PveActivity activity);

private:
    void excuteBeforeOpen() override;

    void showActicities();
    void connectCard(platform::MovieClip& artwork, const PveCard& card);
    void enter(const PveCard& card);

    PagedStrip& _cards = PagedStrip::Init(part("activities"));
};
