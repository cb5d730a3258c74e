#pragma once

namespace wire {
class RseAdmiralOpen;
class RseAdmiralOpt;
class RseAdmiralSkillOp;
class RseAdmiralVisit;
} // namespace wire

/// What the server says of generals.
namespace AdmiralSystem {

void processAdmiralOpen(const wire::RseAdmiralOpen& answer);
void processAdmiralVisit(const wire::RseAdmiralVisit& answer);
void processAdmiralOpt(const wire::RseAdmiralOpt& answer);
void processAdmiralSkillOpt(const wire::RseAdmiralSkillOp& answer);

} // namespace AdmiralSystem
