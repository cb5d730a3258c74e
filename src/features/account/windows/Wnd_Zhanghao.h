#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

#include <optional>

/// The older account window, in four tabs. No button of this edition opens it, and the window table has no name for it.
class Wnd_Zhanghao : public Wnd_Base {
public:
    /// The first four in the order of their tabs.
    enum class Page { Account = 1, Help, Guide, Settings, Switch, Register };

    Wnd_Zhanghao() : Wnd_Base({.windowClassName = "olderAccountWindow"}) {}

    /// The layout of the page that offers the help mail; an edition may name its own.
    static inline std::string_view EmailHelpClass = "mailHelpPage";

    void chooseTab(Page page) { _tabs.choose(static_cast<int>(page)); }
    /// The help page of an edition without the help mail.
    void showFeedbackForm();

private:
    void excuteBeforeOpen() override { chooseTab(Page::Account); }
    /// Builds it anew, unless it shows already.
    void showPage(Page page);
    platform::Sprite& turnTo(std::string_view symbol);
    void showAccount();
    void showMailHelp();
    void showGuide();
    static void sendFeedback(platform::Sprite& form);

    Tabs _tabs{material(), {"tab1", "tab2", "tab3", "tab4"}, [this](int tab) { showPage(Page(tab)); }};
    std::optional<Page> _page;
};
