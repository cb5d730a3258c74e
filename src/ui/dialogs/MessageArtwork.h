#pragma once

#include "platform/text/TextField.h"

namespace platform {
class Sprite;
}

/// Brings out the parts of the symbol "messageWindow", which all begin hidden. Most dialogs share it.
class MessageArtwork {
public:
    static constexpr std::string_view symbol = "messageWindow";

    explicit MessageArtwork(platform::Sprite& artwork) : _artwork(artwork) {}

    /// An empty title or label leaves its part hidden.
    void showTitle(const std::string& title);
    /// A button that has no neighbour stands in the middle.
    void showButtons(const std::string& left, const std::string& right);
    void showShareButton(const std::string& label);
    void showCloseButton();

    /// Once everything is shown: a plain message takes no more room than its text needs. Returns how much it is lower.
    double fitToText();
    /// Without buttons it is lower.
    platform::Size size() const;

    /// These two give the field that the message goes into.
    platform::TextField& showAdviser();
    platform::TextField& showPlainField();

private:
    void showButton(const std::string& button, const std::string& caption, const std::string& label, bool isAlone);
    void cutOffRowOfButtons();
    platform::TextField& showField(std::string_view name);

    platform::Sprite& _artwork;
};
