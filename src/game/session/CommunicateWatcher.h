#pragma once

/// The one place where messages meet game code: one header and one source file a feature. The header declares the
/// senders; the source file has them, then the handlers, and ends in the feature's rows of the handler table, which
/// `InitCommunication` binds. A request that expects an answer goes through `PendingRequests`, any other to
/// `Transport`.
namespace CommunicateWatcher {

/// Binds all handlers, starts the online ping and connects. Called once, after `Transport::Init`.
void InitCommunication();
void connect();
void closeCommunication();

/// The button of boxes that send the player back to the own base.
void goHome();

} // namespace CommunicateWatcher
