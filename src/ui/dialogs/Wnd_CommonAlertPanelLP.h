#pragma once

#include "core/Action.h"
#include "ui/Wnd_Base.h"

/// Where a title or a caption is left out, the usual one shows. A button without an action hides the panel;
/// an action has to do that itself.
struct CommonAlert {
    std::optional<std::string> title;
    std::string text;
    std::optional<std::string> okCaption;
    std::optional<std::string> cancelCaption;
    Action ok;
    Action cancel;
};

/// Asks a question over another window.
class ALERT_COMMOM_LP {
public:
    /// Opens the panel, or fills the open one anew.
    static void showAlert(const CommonAlert& alert);
    /// HUD and map stay as the window beneath has set them; without one, they come back.
    static void hied();
};

class Wnd_CommonAlertPanelLP : public Wnd_Base {
public:
    Wnd_CommonAlertPanelLP();

    void show(const CommonAlert& alert);

private:
    void excuteBeforeOpen() override;

    CommonAlert _alert;
};
