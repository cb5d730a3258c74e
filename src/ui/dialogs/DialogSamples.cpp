/*
 * Lists samples of windows, message boxes, questions, errors, waiting signs and tips, filled with
 * example texts. The window entries pair a window's name with the arguments it opens with, while
 * the others call the function that shows the dialog. Longer texts stand apart as constants, so
 * that several entries can show the same words in different dialogs.
 */
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"
#include "ui/WindowArguments.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"
#include "ui/samples/Samples.h"

namespace {

// Serves the alert window, two of the messages and the long tip, so a change here shows in all
// four. The font tag lets each of them be seen with markup in its text.
const std::string report = "Commander, the refinery is full. Build another <font color='#f6cf6a'>Oil Storage</font> "
                           "or spend some oil, or the pumps will stand idle.";
// Plain text without tags, used by the `confirm` entry alone.
const std::string question = "Cancel the upgrade of the Command Centre? Half of the metal and oil will be returned.";
// Several headed paragraphs in one string, long enough to try out scrolling. The line breaks and
// headings are tags, so the entry that shows it passes `Kind::Html`.
const std::string rules =
    "<font color='#f6cf6a'>Before the battle</font><br>Scout the enemy's base for as long as you like: the clock only "
    "starts when you attack. Look for towers that do not cover each other, and for storages near the edge.<br><br>"
    "<font color='#f6cf6a'>Landing</font><br>Choose your units and tap the ground outside the base. Tanks draw fire, "
    "infantry follows in their cover, and aircraft pay no heed to walls.<br><br>"
    "<font color='#f6cf6a'>Loot</font><br>Every hit on a factory, a pump or a storage brings metal or oil. You keep "
    "what you have taken even if you retreat, as far as your own storages hold it.<br><br>"
    "<font color='#f6cf6a'>The end</font><br>A battle ends after five minutes, when the base is in ruins, or when your "
    "last unit has fallen. The survivors come home with you.<br><br>"
    "<font color='#f6cf6a'>Protection</font><br>A base that has suffered heavy damage is protected for a while. "
    "Whoever attacks another player gives that protection up.";

// Has to stay below the text constants: objects in one source file are initialized from top to
// bottom, and the window entries read `report` and `rules` while this list is being built. The
// entries with a lambda read their text only when they are opened. The announcement entry builds a
// window sample just to take its `open`, which it hands to `Sample::onVeteran` under the window's
// own name.
const Samples samples{
    Sample::window(WindowManager::AlertWindow,
                   AlertArguments{.title = "Supply report", .btnDesc = "OK", .info = report}),
    Sample::window(WindowManager::ConfirmWindow,
                   ConfirmArguments{.title = "Link account",
                                    .body = "This account already has a base. Do you want to switch to it?",
                                    .cancelFn = [] {}}),
    Sample::window(WindowManager::commom_alert_panel_lp,
                   CommonAlert{.text = "Unlock the marshal skill for 500 credits?"}),
    Sample::window(WindowManager::LONG_TEXT_WINDOW,
                   LongTextArguments{"Rules of war", rules, LongTextArguments::Kind::Html}),
    Sample::onVeteran(
        std::string(WindowManager::AnnouncementWindow),
        Sample::window(WindowManager::AnnouncementWindow, std::string("assets/operator/announcement.html")).open),

    {"message", [] { GLOBAL::Message("Your base cannot be attacked while it is under protection."); }},
    {"message.adviser", [] { GLOBAL::Message(report, {.button = "Build", .title = "Storage full"}); }},
    {"message.twoButtons", [] { GLOBAL::Message(report, {.button = "Build", .leftButton = "Later"}); }},
    {"confirm", [] { GLOBAL::confirm(question, {.ok = "Cancel upgrade", .cancel = "Keep going"}); }},
    {.name = "error", .open = [] { GLOBAL::ErrorMessage(); }, .isFinal = true},
    {.name = "error.final",
     .open = [] { GLOBAL::ErrorMessage("This account is suspended.", GLOBAL::ERROR_ORANGE_BOX_ONLY); },
     .isFinal = true},

    {"wait", [] { PLEASEWAIT::Show(WaitText::RandomTip, Dim::Dark); }},
    {"wait.processing", [] { GLOBAL::WaitShow(WaitText::Processing); }},
    {"wait.spinner", [] { PLEASEWAIT::SmallWaitingShow(); }},
    {"tip", [] { TextTipManager::getInstance().addTip("Gun Turret upgraded to level 4"); }},
    {"tip.long", [] { TextTipManager::getInstance().addTip(report); }},
};

} // namespace
