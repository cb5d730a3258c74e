#pragma once

#include "buildings/rules/BuildingType.h"
#include "ui/controls/PagedStrip.h"

class Wnd_Base;
struct MilitaryRankData;

/// The page of the rank window with the buildings that exploit buys, as many of each as the rank allows.
class RankShopTab : public platform::Tracked {
public:
    RankShopTab(Wnd_Base& window, platform::Sprite& page);

    void update(const MilitaryRankData& rank);

private:
    struct Offer {
        BuildingType type = BuildingType::None;
        int owned = 0; ///< of those that stand
        int limit = 0;
    };

    static void fillCard(platform::MovieClip& card, const Offer& offer);
    void connectCard(platform::MovieClip& card, const Offer& offer);
    /// If something stands in the way, the player is told.
    static bool mayBuy(const Offer& offer);
    void buy(const Offer& offer);

    Wnd_Base& _window;
    platform::Sprite& _page;
    PagedStrip& _grid = PagedStrip::Init(_page.get("goods"));
    std::vector<Offer> _offers;
};
