#pragma once

#include "core/DialogOptions.h"
#include "ui/View.h"

/// A panel in the middle of the lamp window. From its making until it closes, nothing else takes input.
class LampPanel : public View {
public:
    /// `symbol` is as large as the window, and has a button "closeBtn".
    LampPanel(std::string_view symbol, platform::Sprite& window);
    ~LampPanel() override { close(); }

    bool isOpen() const { return _material->parent() != nullptr; }
    /// May be called more than once.
    void close();

private:
    platform::Weak<platform::DisplayObject> _dimmer;
    Blocker _blocker;
};
