#pragma once

// The members of the outside platform. This server has no platform behind it: only the veteran is a member.

namespace server {

class Player;
class Session;

/// What members pay in the store, in parts of 10000.
constexpr int membersShare = 8000;

bool isMember(const Player& player);
/// For the badge beside the name.
void pushMembership(Session& session, const Player& whose);

} // namespace server
