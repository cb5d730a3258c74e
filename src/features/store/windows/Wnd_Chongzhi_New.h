#pragma once

#include "features/store/PayRewardManager.h"
#include "launcher/edition/ItemsXmlLoaderProxy.h"
#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"

namespace wire {
class RseSingleRechargeReq;
class RseVipGet;
} // namespace wire

/// The top-up: the player's way to the next VIP level, and the packs of credits that the edition's store sells.
///
/// It asks for the VIP standing, then once in a run for the rewards of single top-ups, then for the packs.
class Wnd_Chongzhi_New : public Wnd_Base {
public:
    Wnd_Chongzhi_New();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showFirstPayOffer();
    void onVipInfo(const wire::RseVipGet& info);
    void showStanding(const wire::RseVipGet& info);
    void askForPacks();
    void showPacks(const TopUpCatalogue& products);
    void showPack(platform::MovieClip& slot, const TopUpItem& product);
    void onSinglePayResult(const wire::RseSingleRechargeReq& result);

    void buy(const std::string& productId);
    void waitForBuy();
    void stopWaitForBuy();

    bool _hasPacks = false;
    platform::Timer _buyWait;
    std::optional<platform::Duration> _lastPress;
};
