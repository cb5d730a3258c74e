#include "launcher/account/LoginRecord.h"

#include "core/rules/Values.h"
#include "launcher/account/SpecialFunction.h"
#include "launcher/rules/Deployment.h"
#include "platform/storage/Credentials.h"

using namespace platform;

StoredRecord& LoginRecord::record() {
    return StoredRecord::named(GLOBAL::sharePath);
}

bool LoginRecord::isLost() {
    return record().isLost() || (openid().empty() && !Deployment::setting(Deployment::hasPlayers).empty());
}

std::string LoginRecord::openid() {
    return textAt(record().values(), "openid");
}

bool LoginRecord::facebook() {
    return record().get("facebook") == true;
}

std::string LoginRecord::username() {
    return textAt(record().values(), "username");
}

void LoginRecord::keepAccount(const std::string& name, const std::string& password) {
    record().set("username", name);
    Credentials::store(name, password);
}

void LoginRecord::forgetAccount() {
    if (!username().empty())
        Credentials::forget(username());
    record().set("username", nullptr);
}

bool LoginRecord::prepare() {
    if (record().values().contains("password")) {
        if (!username().empty())
            Credentials::store(username(), textAt(record().values(), "password"));
        record().remove("password");
    }
    const std::string id = openid();
    const bool isUsable = !id.empty() && id != "null" && SpecialFunction::macAddressCheck(id);
    if (isUsable)
        return true;
    record().set("openid", SpecialFunction::createOpenId());
    return record().isKept();
}

bool LoginRecord::hasBase() {
    return record().get("hasBase") == true;
}

void LoginRecord::noteBase() {
    record().set("hasBase", true);
}

void LoginRecord::forgetBase() {
    record().remove("hasBase");
}
