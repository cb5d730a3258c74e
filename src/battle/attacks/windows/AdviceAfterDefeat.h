#pragma once

#include <string>

/// In a sentence: what was wrong with the attack that has just been lost, and what to do about it.
std::string adviceAfterDefeat();
