/*
 * Grants a top-up product without payment. Once the player has agreed, the order is posted behind
 * the waiting cover, and the reply ends either in chongziSuccess with the formatted credits or in
 * a failure tip.
 */
#include "launcher/edition/StandInStore.h"

#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/PlatformManager.h"
#include "launcher/web/AddressInfo.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Numbers.h"
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

void takeReceipt(const std::string& reply) {
    // Comes before the reply is read, so that success and failure both end the waiting that
    // orderForFree began.
    GLOBAL::_mainLoader->endWaiting();
    if (const auto credits = parseInteger(reply))
        PlatformManager::platformObj().dispatchEvent(PlatformEvent::chongziSuccess,
                                                     ValueEvent(GLOBAL::FormatNumber(*credits)));
    else
        TextTipManager::getInstance().addTip(Locales::Get("chongzhi_failed"));
}

void orderForFree(const std::string& productId) {
    GLOBAL::_mainLoader->startWaiting(GMainLoader::Cover::Yes);
    const Json order{{"u", BASE::_myOnlyUid}, {"uid", BASE::_loginID}, {"productId", productId}};
    // No owner is given, as the reply has to end the waiting whatever has become of the window
    // that asked.
    HttpRequest::postRequest(AddressInfo::StandInStore_Url, order, Owner::none(), takeReceipt, 20s);
}

} // namespace

// Ask this before buy, which does not check the address itself.
bool StandInStore::isOffered() {
    return !AddressInfo::StandInStore_Url.empty();
}

void StandInStore::buy(const std::string& productId) {
    GLOBAL::confirm(Locales::Get("chongzhi_standIn"), {.ok = Locales::Get("chongzhi_standInAccept"),
                                                       .cancel = Locales::Get("btn_quxiao"),
                                                       .action = [productId] { orderForFree(productId); }});
}
