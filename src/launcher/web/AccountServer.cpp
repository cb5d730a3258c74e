/*
 * Builds each address by appending a script or folder name to a base, so both bases must end with
 * a slash. One platform name selects a different login script.
 */
#include "launcher/web/AccountServer.h"

#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"

std::string GLOBAL::webUrl() {
    const bool hasNewLogin = PlatformManager::getPlatName() == "drelk";
    return EnvironmentParameter::gamePreUrl() + (hasNewLogin ? "login_server_new.php" : "login_server.php");
}

std::string GLOBAL::registerUrl() {
    return EnvironmentParameter::gamePreUrl() + "regist.php";
}

std::string GLOBAL::uploadPicUrl() {
    return EnvironmentParameter::headPicPreUrl() + "headpic.php";
}

std::string GLOBAL::headPicUrl() {
    return EnvironmentParameter::headPicPreUrl() + "headpics/";
}
