/*
 * Reads and writes the numbers kept in `_otherStats`, takes over the flags, and builds the
 * addresses for login, registration and portraits.
 */
#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/rules/Values.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"

using namespace platform;

bool GLOBAL::StatExists(const std::string& key) {
    return _otherStats.contains(key);
}

// An absent stat reads as 0; only `StatExists` tells it from a stored 0.
int GLOBAL::StatGet(const std::string& key) {
    return StatExists(key) ? toInt32(numberIn(_otherStats[key])) : 0;
}

bool GLOBAL::StatGetBoolean(const std::string& key) {
    return StatExists(key) && numberIn(_otherStats[key]) != 0;
}

// Setting an unchanged non-zero value returns early, without a save. Setting 0 erases a non-zero
// stat, but on an absent key it writes a 0, after which `StatExists` is true.
void GLOBAL::StatSet(const std::string& key, int value, Save save) {
    if (!_otherStats.is_object())
        return;
    const int stored = StatGet(key);
    if (stored != 0 && stored == value)
        return;
    if (stored != 0 && value == 0)
        _otherStats.erase(key);
    else
        _otherStats[key] = value;
    if (save == Save::Yes)
        BASE::Save();
}

void GLOBAL::SetFlags(Json flags) {
    _flags = std::move(flags);
}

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
