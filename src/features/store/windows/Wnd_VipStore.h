#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

namespace wire {
class RseVipBuyGood;
class RseVipGet;
class VipGood;
} // namespace wire

/// The VIP store: one good for each VIP level. The club opens it with a `std::shared_ptr` to its VIP information.
class Wnd_VipStore : public Wnd_Base {
public:
    Wnd_VipStore();

    void rseVipBuyGood_hd(const wire::RseVipBuyGood& answer);

private:
    struct Purchase {
        int level = 0;
        std::int64_t creditsAfter = 0;
    };

    void excuteBeforeOpen() override;

    void showGoods();
    void fillCard(platform::MovieClip& card, const wire::VipGood& good) const;
    void connectCard(platform::MovieClip& card, const wire::VipGood& good);
    void buy(const wire::VipGood& good);
    void topUp();

    std::shared_ptr<wire::RseVipGet> _info;
    /// From the request until the player has read the answer. Meanwhile the store is locked.
    std::optional<Purchase> _purchase;
    ScrollSet& _goods = ScrollSet::Init(part("goods"), Axis::Horizontal);
};
