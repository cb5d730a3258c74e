#pragma once

#include <string>

/// What the desktop opens for the game. If it can't, the player is told where the button leads.
namespace outside {

void openPage(const std::string& address);
void writeMail(const std::string& to, const std::string& subject = {}, const std::string& body = {});

} // namespace outside
