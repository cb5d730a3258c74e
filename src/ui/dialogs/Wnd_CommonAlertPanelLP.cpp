/*
 * Asks a question in a panel that is open at most once: a further request refills the open panel.
 * A new panel gets the alert as its window arguments and shows it before the buttons are wired.
 * The buttons read the stored alert when they are clicked, so a refill needs no new wiring and the
 * click runs the action of the latest question.
 */
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"

#include "core/text/Locales.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// By value, since the action may fill the panel with new ones.
void runOrHide(Action action) {
    if (action)
        action();
    else
        ALERT_COMMOM_LP::hied();
}

} // namespace

void ALERT_COMMOM_LP::showAlert(const CommonAlert& alert) {
    WindowManager& windows = WindowManager::getInstance();
    if (auto* panel = windows.getCurrentWindowOpened<Wnd_CommonAlertPanelLP>(WindowManager::commom_alert_panel_lp))
        panel->show(alert);
    else
        windows.openWindow(WindowManager::commom_alert_panel_lp, alert);
}

void ALERT_COMMOM_LP::hied() {
    WindowManager& windows = WindowManager::getInstance();
    // The panel has no dimmer, so the player may have closed the window beneath it.
    if (windows.gameWindowCount() > 1)
        windows.closeWindowByName(WindowManager::commom_alert_panel_lp);
    else
        windows.closeWindow(WindowManager::commom_alert_panel_lp);
}

Wnd_CommonAlertPanelLP::Wnd_CommonAlertPanelLP() : Wnd_Base({.windowClassName = "commonAlertPanelLP"}) {}

void Wnd_CommonAlertPanelLP::excuteBeforeOpen() {
    show(arguments<CommonAlert>());
    onClick("okBtn", [this] { runOrHide(_alert.ok); });
    onClick("cancelBtn", [this] { runOrHide(_alert.cancel); });
}

void Wnd_CommonAlertPanelLP::show(const CommonAlert& alert) {
    // Replaces the whole alert, so that no action of the question before stays behind a button.
    _alert = alert;
    // Only a missing title brings the usual one; an empty string is a value of its own and is set
    // as it is.
    field("title").setText(alert.title.value_or(Locales::Get("commom_alert_lp_tips")));
    field("info").setText(alert.text);
    field("okBtnTxt").setText(alert.okCaption.value_or(Locales::Get("commom_alert_lp_ok")));
    field("cancelBtnTxt").setText(alert.cancelCaption.value_or(Locales::Get("commom_alert_lp_cancel")));
}
