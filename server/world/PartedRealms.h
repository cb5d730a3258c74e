#pragma once

namespace server {

class Server;

/// Players of earlier servers have no realm in their records: they get the one on which their account has them. What
/// joined two realms ends with that, friendships as well as places in guilds.
void partRealms(Server& server);

} // namespace server
