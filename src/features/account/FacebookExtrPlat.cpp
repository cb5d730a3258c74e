/*
 * Keeps the shared object of the social network and its login state, in memory for this run and in
 * LoginRecord for the next start.
 */
#include "features/account/FacebookExtrPlat.h"

#include "core/NotBuiltYet.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"

FacebookExtrPlat& FacebookExtrPlat::instance() {
    static FacebookExtrPlat facade;
    return facade;
}

void FacebookExtrPlat::loginGame() {
    notBuiltYet("FacebookExtrPlat::loginGame");
}

void FacebookExtrPlat::bindFacebook(const std::string& /*uniqueId*/) {
    notBuiltYet("FacebookExtrPlat::bindFacebook");
}

bool FacebookExtrPlat::needBindFacebook() const {
    // An empty uid answers false, so nobody is asked to bind before an account is known.
    return suportFacebook && !DengluFacebook && !ServerInfo::uid.empty() && ServerInfo::bindFacebook.empty();
}

void FacebookExtrPlat::setLoginFromFacebookFlag(bool flag) {
    LoginRecord::record().set("facebook", flag);
}

void FacebookExtrPlat::setLoginWithFacebookComplete() {
    DengluFacebook = true;
    setLoginFromFacebookFlag(true);
}
