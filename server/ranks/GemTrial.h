#pragma once

// The gem trial's share of the gem request; see GemTrialAnswers.cpp.

#include "features/ranks/rules/Gems.h"

namespace wire {
class RseGemOp;
}

namespace server {

class Session;

GemResult describeTrials(Session& session, wire::RseGemOp& answer);
GemResult buyStamina(Session& session, wire::RseGemOp& answer);

} // namespace server
