/*
 * Asks the player to update when the configuration's texts announce a version above the installed
 * one. The configuration comes from the main loader or, failing that, from the web. In the second
 * case the first call ends without a question, and the reply starts the offer again.
 */
#include "launcher/screens/AndroidUpdateTool.h"

#include "core/GameSystemData.h"
#include "core/ViewControl.h"
#include "core/global/TutorialProgress.h"
#include "core/util/ApplicationInfoDesc.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/ModuleFiles.h"
#include "platform/device/Device.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

/// Null until the offer has run after a loading screen.
std::shared_ptr<ConfigDecoder> configuration;

std::string text(const std::string& key) {
    // Without a configuration the key itself comes back, which the callers take to mean that there
    // is no such text.
    return configuration ? configuration->getLanguage(key) : key;
}

void findConfiguration() {
    if (GLOBAL::_mainLoader && GLOBAL::_mainLoader->cfg)
        configuration = GLOBAL::_mainLoader->cfg;
    if (configuration)
        return;
    Http::get(GameSystemData::assetURL + ModuleFiles::configXmlUrl, Owner::none(), [](const Http::Result& result) {
        configuration = result.isOk() ? ConfigDecoder::decode(result.body) : nullptr;
        // Only a decoded configuration starts the offer again, so a failed download cannot lead to
        // an endless round of requests.
        if (configuration)
            AndroidUpdateTool::startUpdate();
    });
}

bool announcesNewerVersion() {
    for (const char* key : {"version", "updateInfo", "updateUrl", "updateCancel", "updateOk"}) {
        if (text(key) == key)
            return false;
    }
    return ApplicationInfoDesc::handleVersionId(text("version")) > ApplicationInfoDesc::NativeInfo().versionId;
}

void openDownloadPage() {
    ViewControl::tell(ViewControl::SAVEDUE);
    Device::openWebAddress(text("updateUrl"));
}

} // namespace

void AndroidUpdateTool::startUpdate(Occasion occasion) {
    if (EnvironmentParameter::isIos() || !TUTORIAL::_completed)
        return;
    // Before any configuration is there, the text is the key and not "true", so a top-up never
    // starts the download.
    if (occasion == Occasion::TopUp && text("chongzhiShowUpdate") != "true")
        return;
    findConfiguration();
    if (!announcesNewerVersion())
        return;
    const std::string cancel = text("forceUpdate") == "true" ? "" : text("updateCancel");
    GLOBAL::confirm(text("updateInfo"), {.ok = text("updateOk"), .cancel = cancel, .action = openDownloadPage});
}
