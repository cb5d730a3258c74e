#pragma once

#include <string>

/// For `WindowManager::NewLoginWindow`: what its fields hold at first. With a name, there is no way back from it.
struct LoginWindowArguments {
    std::string zhanghao;   ///< the account's name
    std::string mima;       ///< its password
    std::string messageKey; ///< why the player is asked
};
