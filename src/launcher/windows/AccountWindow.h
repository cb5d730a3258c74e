#pragma once

#include "launcher/windows/SocialButton.h"
#include "launcher/windows/TitleWindow.h"
#include "ui/WindowManager.h"

/// Registration, quick start and login stand in a row, in that order, and the screen slides from one to the next.
class AccountWindow : public TitleWindow {
public:
    /// Ends a slide, so that what opens next finds the screen in its place.
    void closeWindow() override;

protected:
    enum class Side { Left, Right };

    using TitleWindow::TitleWindow;

    /// Opens the neighbour and closes this window once it is out of sight. Ignored while a slide is under way.
    void slideTo(WindowManager::Name neighbour, Side side);
    void setEnabled(std::initializer_list<std::string_view> buttons, bool enabled);
    /// Binds a guest who has a base to lose, and logs in anyone else.
    SocialButton::Plan socialPlan();
};
