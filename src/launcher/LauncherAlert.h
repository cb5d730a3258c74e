#pragma once

#include "platform/display/MovieClip.h"

class ConfigDecoder;

/// A question with two buttons for the time when there is neither a window manager nor a language pack.
/// Either button takes it off the screen.
class LauncherAlert : public platform::MovieClip {
public:
    struct Choice {
        std::string caption;
        std::function<void()> action;
    };

    LauncherAlert(const std::string& message, Choice confirm, Choice cancel);
    /// Whether to leave the program, in the configuration's words.
    static std::shared_ptr<LauncherAlert> exitQuestion(const ConfigDecoder& cfg);

    /// On top of a container that is not scaled, in the middle of the screen. Shown again, it comes to the front.
    void showOn(platform::Sprite& container);

private:
    void offer(std::string_view button, std::string_view caption, Choice choice);
};
