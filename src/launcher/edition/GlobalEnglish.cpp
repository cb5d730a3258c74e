// The edition of this build: its choices, and its edition object.

#include "core/text/Locales.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/edition/StoreBilling.h"
#include "launcher/operator/FileLog.h"
#include "launcher/operator/GoogleAnalyticsHelper.h"
#include "launcher/operator/TalkingDataManager.h"
#include "launcher/rules/Deployment.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

// Also the value of `platname` in the request for the edition's addresses, so the server has to
// know this name.
constexpr const char* editionName = "global_en";

// Ties the store to the statistics. `getDetailItems` starts loading the catalogue, whose arrival
// is heard as an event and kept in `itemArray`. Each purchase that `StoreBilling` announces is
// then looked up there for its price and reported.
class Platform_Global_En_Android : public IPlatform {
public:
    Platform_Global_En_Android() {
        addEventListener(PlatformEvent::getItemDetailComplete, this, [this](ValueEvent<TopUpCatalogue>& catalogue) {
            // Until this has run, `report` finds no item and sends nothing.
            itemArray = catalogue.value;
            TalkingDataManager::getInstance().addPurcheConfig(itemArray);
        });
        StoreBilling::onPurchase(this, [this](const Purchase& purchase) { report(purchase); });
    }

    std::string platName() const override { return editionName; }
    // Differs from `platName`, so the two cannot stand in for each other.
    std::string platCode() const override { return "facebook"; }
    // `UseOneCard`, which `SpecialFunction::openUseCardWindow` asks about, is not among these
    // flags.
    std::set<std::string> ExtrFlagObj() const override {
        return {PlatExtrFlag::YaoqingOutSide, PlatExtrFlag::EmailHelp};
    }

    void login() override { PlatformManager::nomalLogin(); }
    std::string getPlatUserName() const override { return GLOBAL::emailStr; }

    void getDetailItems() override {
        _catalogue.startLoad(*this, EnvironmentParameter::xmlLoadPreUrl() + "Globe_En_Items_test.xml");
    }
    std::string moneyType() const override { return "$"; }
    // Only starts the purchase; its outcome arrives through the listener set in the constructor.
    void buyItem(const std::string& productId) override { StoreBilling::buy(productId); }

    std::string getPlatKefu1() const override { return Locales::Get("help_info_global_en_1"); }
    std::string getPlatKefu2() const override { return Locales::Get("help_info_global_en_2"); }

private:
    void report(const Purchase& purchase) const;

    ItemsXmlLoaderProxy _catalogue;
    TopUpCatalogue itemArray;
};

// Sends a purchase to both statistics services. Every catalogue entry with the product's id is
// reported, so ids must be unique there; an unlisted product sends nothing.
void Platform_Global_En_Android::report(const Purchase& purchase) const {
    const std::string tracker = TrackIdType::EasyType;
    const auto& [order, product] = purchase;
    GoogleAnalyticsHelper& analytics = GoogleAnalyticsHelper::instance();
    for (const TopUpItem& item : itemArray) {
        if (item.itemId != product)
            continue;
        // The catalogue holds prices as text: "4.99" becomes 4.99, and one that is not a number is
        // reported as 0.
        const double price = parseNumber(item.salePrice).value_or(0);
        // The request comes first because it carries product, price and currency; the success that
        // follows names only the order.
        TalkingDataManager::getInstance().setChargeRequestAdapt(order, product, price, "USD", "GoogleIAP");
        TalkingDataManager::getInstance().setChargeSuccess(order);
        FileLog::log("googleAnalyseCreateTransaction", "trackeId:" + tracker + "type:createTransaction");
        // The order id joins this transaction to the item below. With a quantity of one, the
        // item's price is also the total.
        analytics.createTransaction(tracker, order, "GoogleIAP", price, /*tax=*/0, /*shipping=*/0, "USD");
        FileLog::log("googleAnalyseCreatecreateItem", "trackeId:" + tracker + "type:createItem");
        analytics.createItem(tracker, order, product, product, product, price, /*quantity=*/1, "USD");
    }
}

} // namespace

// Fields not named here keep the defaults of `IplatConfig`. The named ones must stay in the order
// of its declaration, or this does not compile.
IplatConfig GlobalEn_PlatConfig() {
    return {
        .FUNC_FRESH_TARGET_ON = true,
        .FUNC_GUIBIN_ON = true,
        .GuideDefense = true,
        .DynamicAddressOn = true,
        .Chat_Func_On = true,
        .DefenceChangeOn = true,
        .dyAddress = Deployment::address("urlConf.php?platname=") + editionName,
        .extObj = {.cdnPreUrl = EditionAddresses::gameUrl, .imgPreUrl = EditionAddresses::assetUrl},
        .requestJson = true,
        .facebookSuport = true,
        .platFormName = editionName,
        .platVersion = Deployment::clientVersion,
    };
}

// The program can link only one definition of this function, so this file decides the edition. The
// caller owns the new object, whose constructor already listens for purchases.
std::unique_ptr<IPlatform> PlatAdapt::createPlatform() {
    return std::make_unique<Platform_Global_En_Android>();
}
