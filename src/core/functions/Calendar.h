#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Clocks in Unix time, and times as texts.
namespace GlobalFunction {

std::int64_t getCurrentSecond();
/// Activities, rewards and events count by this one.
std::int64_t getServerSecond();

/// Hours, minutes and seconds, each only if it is not 0.
std::string getHMSByLeftSecond(std::int64_t seconds);
/// Always days, hours and minutes.
std::string getDHMByLeftSecond(std::int64_t seconds);
/// The two largest pieces that are not 0; seconds only under an hour.
std::string getDHMByLeftSecondAdvanced(std::int64_t seconds);
/// "25:01:01"
std::string getHMSBySecond(std::int64_t seconds, std::string_view separator = ":");
/// In the device's time zone: "1944-6-6", "1944-6-6 6:30:0" and "1944-6-6 06:30".
std::string getYMDBySecond(std::int64_t time, std::string_view separator = "-");
std::string getShortDate(std::int64_t time, std::string_view inDate = "-", std::string_view inTime = ":");
std::string getShortDateNew(std::int64_t time, std::string_view inDate = "-", std::string_view inTime = ":");

} // namespace GlobalFunction
