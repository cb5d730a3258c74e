#pragma once

#include "platform/foundation/Lifetime.h"

class UI_SendTroops;

/// Keeps the panel that lies over the map during an attack. It is no window: the map goes on beneath it.
class UIManager {
public:
    /// A new one, on the layer of the HUD, unless one shows already.
    static void showSendTroops();
    /// Null if none shows.
    static UI_SendTroops* sendTroops() { return _sendTroops.get(); }
    /// It shows, and the troops that are being placed have not been sent yet.
    static bool isPlacingTroops();
    static void clear();

private:
    static inline platform::Weak<UI_SendTroops> _sendTroops;
};
