/*
 * Spreads the edition's choices over the static settings that other parts read. `init` copies them
 * from the object in `platConfig`, so a later change to that object does not reach the switches
 * until `init` runs again.
 */
#include "launcher/GlobalConfig.h"

#include "launcher/EnvironmentParameter.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/web/AddressInfo.h"
#include "ui/ImageCache.h"

void GlobalConfig::init() {
    const IplatConfig& edition = platConfig();
    FUNC_FRESH_TARGET_ON = edition.FUNC_FRESH_TARGET_ON;
    IS_DEBUG_VERSION = edition.IS_DEBUG_VERSION;
    FUNC_GUIBIN_ON = edition.FUNC_GUIBIN_ON;
    FUNC_YAOQINGMA_ON = edition.FUNC_YAOQINGMA_ON;
    isSandBoxPayTest = edition.isSandBoxPayTest;
    isOpenEvaluateFunc = edition.isOpenEvaluateFunc;
    GuideDefense = edition.GuideDefense;
    DynamicAddressOn = edition.DynamicAddressOn;
    Chat_Func_On = edition.Chat_Func_On;
    DefenceChangeOn = edition.DefenceChangeOn;

    EnvironmentParameter::extrObj = edition.extObj;
    ImageCache::address = EnvironmentParameter::cdnCaheImg_PreUrl;
    PlatRequestConfig::addressSet = edition.dyAddress;
    ServerInfo::requestUseJson = edition.requestJson;
    FacebookExtrPlat::suportFacebook = edition.facebookSuport;
}

IplatConfig& GlobalConfig::platConfig() {
    // Built at the first call and shared by all callers, which makes it available before `init`,
    // even during static initialisation.
    static IplatConfig edition = GlobalEn_PlatConfig();
    return edition;
}
