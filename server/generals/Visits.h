#pragma once

// Recruiting: visits to the three scenes, and the exchange of soul for a general.

namespace wire {
class RceAdmiralVisit;
class RseAdmiralOpen;
} // namespace wire

namespace server {

class Player;
class Session;

constexpr int soulForAGeneral = 1'000;

void answerGeneralVisit(Session& session, const wire::RceAdmiralVisit& request);
/// The free visits of each scene, and the counts of those that were paid.
void describeVisits(const Player& player, wire::RseAdmiralOpen& answer);

} // namespace server
