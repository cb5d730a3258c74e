#pragma once

#include "platform/display/Sprite.h"

class ConfigDecoder;

/// A question with two buttons for the time when there is neither a window manager nor a language pack.
/// It dims the screen and takes its input, until either button takes it away.
class LauncherAlert : public platform::Sprite {
public:
    struct Choice {
        std::string caption;
        std::function<void()> action;
    };

    LauncherAlert(const std::string& message, Choice confirm, Choice cancel);
    /// Whether to leave the program, in the configuration's words.
    static std::shared_ptr<LauncherAlert> exitQuestion(const ConfigDecoder& cfg);

    /// On top of a container that is not scaled. Shown again, it comes to the front.
    void showOn(platform::Sprite& container);

private:
    void offer(platform::Sprite& box, std::string_view button, std::string_view caption, Choice choice);
};
