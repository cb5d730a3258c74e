#include "launcher/Trading.h"

#include "core/text/Locales.h"
#include "launcher/edition/IplatConfig.h"
#include "launcher/screens/AndroidUpdateTool.h"
#include "launcher/web/Outcome.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

Outcome<> sharing;
Owner catalogueReader = Owner::none();
std::function<void(const TopUpCatalogue&)> onCatalogue;

} // namespace

void PlatformManager::followTrades(IPlatform& edition) {
    edition.addEventListener(PlatformEvent::getItemDetailComplete, [](ValueEvent<TopUpCatalogue>& catalogue) {
        if (const auto callback = onCatalogue; callback && catalogueReader.isAlive())
            callback(catalogue.value);
    });
    edition.addEventListener(PlatformEvent::shareSuccess, [] { sharing.succeed(); });
    edition.addEventListener(PlatformEvent::shareFail, [] { sharing.fail(); });
    edition.addEventListener(PlatformEvent::chongziSuccess, [](ValueEvent<std::string>& credits) {
        TextTipManager::getInstance().addTip(Locales::Get("chongzhi_success", positional(credits.value)));
    });
}

void PlatformManager::share(const std::string& comment, const std::string& summary, Callback onSuccess,
                            Callback onFailure) {
    sharing = {Owner::none(), std::move(onSuccess), std::move(onFailure)};
    platformObj().share(Locales::Get("shareGameTitle"), comment, summary);
}

void PlatformManager::showChongzhi() {
    AndroidUpdateTool::startUpdate(AndroidUpdateTool::Occasion::TopUp);
    if (getFlagByAttr(PlatExtrFlag::UsePlatPayPage))
        platformObj().showPayPage();
    else
        WindowManager::getInstance().openWindow(WindowManager::Chongzhi_new);
}

void PlatformManager::getDetailItems(Owner owner, std::function<void(const TopUpCatalogue&)> callback) {
    catalogueReader = owner;
    onCatalogue = std::move(callback);
    platformObj().getDetailItems();
}
