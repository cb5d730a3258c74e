#include "launcher/Trading.h"

#include "core/text/Locales.h"
#include "launcher/PlatformManager.h"
#include "launcher/edition/IplatConfig.h"
#include "launcher/screens/AndroidUpdateTool.h"
#include "ui/WindowManager.h"

using namespace platform;

// ---- Sharing and buying ----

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
