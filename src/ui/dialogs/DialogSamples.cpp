#include "core/GLOBAL.h"
#include "ui/TextTipManager.h"
#include "ui/WindowArguments.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"
#include "ui/samples/Samples.h"

namespace {

const std::string report = "Commander, the refinery is full. Build another <font color='#f6cf6a'>Oil Storage</font> "
                           "or spend some oil, or the pumps will stand idle.";
const std::string question = "Cancel the upgrade of the Command Center? Half of the metal and oil will be returned.";

const Samples samples{
    Sample::window(WindowManager::AlertWindow,
                   AlertArguments{.title = "Supply report", .btnDesc = "OK", .info = report}),
    Sample::window(WindowManager::ConfirmWindow,
                   ConfirmArguments{.title = "Link account",
                                    .body = "This account already has a base. Do you want to switch to it?",
                                    .cancelFn = [] {}}),
    Sample::window(WindowManager::commom_alert_panel_lp,
                   CommonAlert{.text = "Unlock the marshal skill for 500 credits?"}),

    {"message", [] { GLOBAL::Message("Your base cannot be attacked while it is under protection."); }},
    {"message.adviser", [] { GLOBAL::Message(report, {.button = "Build", .title = "Storage full"}); }},
    {"message.twoButtons", [] { GLOBAL::Message(report, {.button = "Build", .leftButton = "Later"}); }},
    {"confirm", [] { GLOBAL::confirm(question, {.ok = "Cancel upgrade", .cancel = "Keep going"}); }},

    {"wait", [] { PLEASEWAIT::Show(WaitText::RandomTip, Dim::Dark); }},
    {"wait.processing", [] { GLOBAL::WaitShow(WaitText::Processing); }},
    {"wait.spinner", [] { PLEASEWAIT::SmallWaitingShow(); }},
    {"tip", [] { TextTipManager::getInstance().addTip("Gun Turret upgraded to level 4"); }},
    {"tip.long", [] { TextTipManager::getInstance().addTip(report); }},
};

} // namespace
