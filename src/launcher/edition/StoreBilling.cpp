#include "launcher/edition/StoreBilling.h"

#include "core/text/Locales.h"
#include "launcher/PlatformManager.h"
#include "launcher/Trading.h"
#include "launcher/edition/StandInStore.h"
#include "platform/device/Extensions.h"
#include "platform/foundation/JsonText.h"
#include "ui/TextTipManager.h"

using namespace platform;

void StoreBilling::buy(const std::string& productId) {
    if (Extensions::call(extensionId, "buy", {{"productId", productId}}))
        return;
    // The extension did not take the call, so the end of the attempt is announced here and not by
    // a status.
    PlatformManager::events.dispatchEvent(PlatformManager::buyEnded);
    if (StandInStore::isOffered())
        StandInStore::buy(productId);
    else
        TextTipManager::getInstance().addTip(Locales::Get("chongzhi_noStore"));
}

void StoreBilling::onPurchase(const Tracked* owner, std::function<void(const Purchase&)> listener) {
    Extensions::events(extensionId).addEventListener(Extensions::status, owner, [listener](ExtensionStatus& status) {
        // Sent for whatever status arrives, so an attempt that brought no purchase ends as well.
        PlatformManager::events.dispatchEvent(PlatformManager::buyEnded);
        const Json record = parseJson(status.level);
        if (status.code == "purchased" && record.is_object())
            listener({record.value("orderId", ""), record.value("productId", "")});
    });
}
