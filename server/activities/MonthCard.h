#pragma once

namespace server {

class Session;

namespace MonthCard {
constexpr int dollars = 5; ///< as in the catalogue of top-ups
constexpr int days = 30, daysLeftToRenew = 7;
constexpr int creditsAtOnce = 300, creditsEachDay = 30;
} // namespace MonthCard

/// For a card that was paid for.
void issueMonthCard(Session& session);

} // namespace server
