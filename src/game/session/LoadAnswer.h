#pragma once

namespace wire {
class RseLoad;
}

/// Hands each feature its share of a loaded base, and the base itself to `BASE`.
void applyLoadAnswer(const wire::RseLoad& answer);
