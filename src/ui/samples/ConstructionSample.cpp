// A window with tabs, a strip of cards and prices, on made-up data: the one to copy for a window of cards.

#include "base/BASE.h"
#include "platform/layout/Controls.h"
#include "ui/TextManager.h"
#include "ui/TextTipManager.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/Price.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/Tabs.h"
#include "ui/samples/SampleWindow.h"

using namespace platform;

namespace {

// The rows below fill these fields by position, so their order is part of the table: a new field
// belongs at the end, or every row must change.
struct Offer {
    std::string name;
    int type = 0;
    int built = 0, limit = 0;
    int metal = 0, oil = 0, seconds = 0;
};

// One list for each tab, in the order of the tabs. The Metal Factory's row reads: type 1, 3 built
// of 4, no metal, 400 oil, 15 seconds. The lists last as long as the program, which lets cards and
// listeners refer to their rows without copying them.
const std::vector<Offer> offersByTab[] = {
    {{"Power Plant", 6, 2, 3, 500, 250, 30}, {"Metal Factory", 1, 3, 4, 0, 400, 15}, {"Oil Pump", 2, 4, 4, 400, 0, 15}},
    {{"War Room", 11, 1, 1, 2'000, 2'000, 300},
     {"Barracks", 29, 0, 1, 1'500, 1'000, 120},
     {"Academy", 26, 0, 1, 12'000, 9'000, 1'800},
     {"War Factory", 30, 1, 2, 18'000, 14'000, 3'600},
     {"Airfield", 13, 0, 1, 250'000, 180'000, 43'200}},
    {{"Gun Turret", 21, 2, 4, 750, 400, 51},
     {"Mortar Tower", 20, 1, 2, 9'000, 7'500, 600},
     {"Bunker", 22, 0, 1, 40'000, 26'000, 510},
     {"Wall", 17, 60, 60, 800, 640, 1},
     {"Mine Factory", 5, 0, 1, 22'000, 31'000, 2'700},
     {"Golden Gun", 45, 0, 1, 90'000, 75'000, 14'400},
     {"Prism Tower", 46, 0, 1, 160'000, 140'000, 28'800}},
};

class Wnd_ConstructionSample : public Wnd_Base {
public:
    Wnd_ConstructionSample() : Wnd_Base({.windowClassName = "constructionWindow", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override {
        // The strip gets its buttons and its page number before a tab is chosen, because the tab's
        // callback fills the strip and shows a page. Tab 3 has the longest list, seven offers.
        _strip.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));
        _strip.showPageIn(field("pageNum_txt"));
        _tabs.choose(3);
    }

    void showTab(int tab) {
        // Tabs count from 1 and the array from 0, so tab 3 reads `offersByTab[2]`. There must be
        // as many lists as tab names, or the index leaves the array.
        const std::vector<Offer>& offers = offersByTab[tab - 1];
        // The callbacks hold `offers` by reference beyond this call. That works because it names a
        // list in the table above, not a local copy.
        _strip.setCards({.symbol = "constructionCard",
                         .count = int(offers.size()),
                         .fill = [&offers](MovieClip& card, int index) { fill(card, offers[index]); },
                         .connect = [this, &offers](MovieClip& card, int index) { connect(card, offers[index]); }});
        // Starts the new cards at their first page, whichever page the previous tab was on.
        _strip.showPage(1);
    }

    // Sets the contents of a card and no listeners; those are left to `connect`. The Power Plant,
    // type 6, takes its picture from `buildingbuttons/960x640/big/6_1_s.jpg`.
    static void fill(MovieClip& card, const Offer& offer) {
        card.get<TextField>("title").setText(offer.name);
        card.get<TextField>("count").setText(std::to_string(offer.built) + "/" + std::to_string(offer.limit));
        RemotePicture::show(card.get<Holder>("picture"),
                            "buildingbuttons/960x640/big/" + std::to_string(offer.type) + "_1_s.jpg");
        Price::show(card.get<TextField>("metal"), offer.metal, Price::metal);
        Price::show(card.get<TextField>("oil"), offer.oil, Price::oil);
        TextManager::setResource(card.get<TextField>("time"), TextManager::Kind::Seconds, offer.seconds);
        // At the limit nothing more can be built: the Wall with 60 of 60 is disabled, the Bunker
        // with 0 of 1 is not.
        card.get<Button>("build").setEnabled(offer.built < offer.limit);
    }

    void connect(MovieClip& card, const Offer& offer) {
        addTargetEvent(card.get("build"), MouseEvent::click, [this, &offer] {
            TextTipManager::getInstance().addTip(offer.name);
            closeWindow();
        });
    }

    // Members are initialised in the order of their declaration, so the strip must stay above the
    // tabs, whose callback uses it.
    PagedStrip& _strip = PagedStrip::Init(part("cards"), {.snap = PagedStrip::Snap::Card});
    Tabs _tabs{material(), {"tab1", "tab2", "tab3"}, [this](int tab) { showTab(tab); }};
};

// The resources are set before the window opens. With 30'000 of both, prices fall on either side:
// the Mine Factory costs 22'000 metal but 31'000 oil.
const Samples constructionSamples{{"controls.construction", [] {
                                       BASE::_resources = {.r1 = 30'000, .r2 = 30'000};
                                       openSampleWindow<Wnd_ConstructionSample>("controls.construction");
                                   }}};

} // namespace
