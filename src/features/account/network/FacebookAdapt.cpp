#include "features/account/network/FacebookConfig.h"
#include "features/account/network/FacebookPlat.h"
#include "features/account/network/FacebookPlatMock.h"
#include "launcher/web/AddressInfo.h"

IFacebookPlat* FacebookAdapt::getFacebookObj() {
    if (platform::Extensions::isPresent(FacebookPlat::extensionId))
        return &FacebookPlat::getInstance();
    if (!AddressInfo::acceptsStandInNetwork)
        return nullptr;
    FacebookConfig::setMock();
    static FacebookPlatMock standIn;
    return &standIn;
}
