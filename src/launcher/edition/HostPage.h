#pragma once

#include "platform/foundation/Json.h"

#include <functional>
#include <string>

/// The web page that hosts the game, where there is one.
namespace GLOBAL {

/// Calls one of its functions.
void CallJS(std::string function, platform::Json arguments = {});
inline std::function<void(const std::string& function, const platform::Json& arguments)> _hostPage;

} // namespace GLOBAL
