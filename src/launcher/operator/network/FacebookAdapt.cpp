#include "launcher/operator/network/FacebookConfig.h"
#include "launcher/operator/network/FacebookPlat.h"
#include "launcher/operator/network/FacebookPlatMock.h"
#include "launcher/web/AddressInfo.h"

IFacebookPlat* FacebookAdapt::getFacebookObj() {
    if (platform::Extensions::isPresent(FacebookPlat::extensionId))
        return &FacebookPlat::getInstance();
    if (!AddressInfo::acceptsStandInNetwork)
        return nullptr;
    // Has to come before the configuration is first read.
    FacebookConfig::setMock();
    static FacebookPlatMock standIn;
    return &standIn;
}
