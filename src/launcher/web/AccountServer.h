#pragma once

#include <string>

/// The pages of the account server.
namespace GLOBAL {

std::string webUrl();
std::string registerUrl();
std::string uploadPicUrl();
std::string headPicUrl();

} // namespace GLOBAL
