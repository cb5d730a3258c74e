#pragma once

namespace server {

class Session;

/// The fight points and the counters of the features, all in one message: see `Hooks::userData`. It goes out at each
/// login, and whoever changes one of them sends it again.
void pushUserData(Session& session);

} // namespace server
