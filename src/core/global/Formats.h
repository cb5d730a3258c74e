#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

struct DurationStyle {
    bool brief = false;       ///< "01h02m05s" in place of "1 hour 2 minutes 05s"
    bool seconds = true;      ///< without, they only show when there is nothing else
    bool alwaysHours = false; ///< hours and minutes show even when they are 0
};

/// The pieces that a clock text shows even when they, and all before them, are 0.
struct ClockPieces {
    bool hours = true;
    bool minutes = true;
    bool seconds = true;
};

/// Numbers, times and lists of names as texts.
namespace GLOBAL {

std::string ToTime(std::int64_t seconds, DurationStyle style = {});
/// "01:02:05"
std::string toColonTime(std::int64_t seconds, ClockPieces always = {});
std::string DoubleDigit(std::int64_t number);
inline std::string dd(std::int64_t number) {
    return DoubleDigit(number);
}
enum class Kilo { No, Yes };
/// "1,234,567", or "1,234k".
std::string FormatNumber(double number, Kilo kilo = Kilo::No);
/// "350/1,000"
std::string FormatShare(double part, double whole);
/// "Ann, Bob and Cy" from pairs of id and player name, as markup.
std::string Array2StringB(const std::vector<std::pair<std::int64_t, std::string>>& players);

} // namespace GLOBAL
