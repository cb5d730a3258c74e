#pragma once

#include <string>

/// Names from the tables; empty for an item or a rank that they lack.
namespace GlobalFunction {

std::string getCardPathByID(int itemId);
std::string getCardNameByID(int itemId);
std::string getCardDescByID(int itemId);
std::string getRankNameByLevel(int level);
std::string getGuildRankNameByLevel(int post);
std::string getGuildGiftName(int number);
std::string getDrawingEffectName(int number);
/// Throws `std::invalid_argument` unless the month is 1 to 12.
std::string getMonthLocaleTxt(int month);

} // namespace GlobalFunction
