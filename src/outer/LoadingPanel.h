#pragma once

#include "platform/display/MovieClip.h"

struct PlimskProgressEvent;

/// The outer launcher's screen: the title, a saying, and a bar with a line of text.
class LoadingPanel : public platform::MovieClip {
public:
    explicit LoadingPanel(platform::Size screen);

    /// One of the sayings, which are separated by "[,]".
    void showSaying(const std::string& sayings);
    /// "Loading  512K  /  2048K     25%", after the given first words.
    void showProgress(const std::string& words, const PlimskProgressEvent& progress);
    void showTip(const std::string& text);
    void clearProgress();
};
