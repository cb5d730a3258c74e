#pragma once

#include "core/global/LineState.h"

#include <string>

/// The life of the session: verdict, cipher, data files, init, heartbeat, and what follows when the line fails.
namespace CommunicateWatcher {

void requestInit();
void heartbeat();
/// A heartbeat that runs already keeps its rhythm.
void startBeat();
void stopBeat();

/// Its rows of the handler table.
void bindSessionHandlers();
/// The transport's status callback.
void connectStaus(const std::string& status);

} // namespace CommunicateWatcher

namespace GLOBAL {

inline bool underReload = false; ///< a silent reconnect is under way

} // namespace GLOBAL
