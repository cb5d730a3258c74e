#pragma once

namespace wire {
class RseInit;
}

/// Hands the server's switches to their features, and runs the login step, which asks for the own base.
void applyInitAnswer(const wire::RseInit& answer);
