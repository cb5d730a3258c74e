#pragma once

#include "platform/foundation/Lifetime.h"

#include <string>

/// A log on the screen, for test editions.
class DEBUGMESSAGE {
public:
    static DEBUGMESSAGE& getInstance();

    /// Does nothing in an edition for players.
    void showPanel();
    bool isOpen() const { return bool(_panel); }
    /// Adds a line; it is dropped unless the panel is open.
    void show(const std::string& text);

private:
    class Panel;

    platform::Weak<Panel> _panel;
};
