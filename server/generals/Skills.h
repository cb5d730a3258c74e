#pragma once

// Learning, raising and deleting the skills of a general.

namespace wire {
class RceAdmiralSkillOp;
}

namespace server {

class Session;

/// For so many, the book of a deleted skill comes back too.
constexpr int creditsForPaidDelete = 30;

void answerSkillOpt(Session& session, const wire::RceAdmiralSkillOp& request);

} // namespace server
