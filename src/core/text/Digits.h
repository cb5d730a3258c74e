#pragma once

#include <string>

/// "-1234567.25" becomes "-1,234,567.25".
std::string groupDigits(std::string number);
