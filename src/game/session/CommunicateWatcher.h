#pragma once

/// Where messages meet game code. Each room has its part of this namespace in `...Exchanges` of its own: the header
/// declares the requests; the source file has them, then the handlers, and ends in its rows of the handler table, which
/// are bound here. A request that expects an answer goes through `PendingRequests`, any other to `Transport`.
namespace CommunicateWatcher {

/// Binds all handlers, starts the online ping and connects. Called once, after `Transport::Init`.
void InitCommunication();
void connect();
void closeCommunication();

} // namespace CommunicateWatcher
