#pragma once

#include "core/DialogOptions.h"

/// `Alerts` are filed under `Now`. `Gifts` wait until somebody shows that group.
enum class PopupGroup { Now, Alerts, Gifts };

struct PopupOptions {
    std::string sound;
    std::string picture; ///< below "popups/"; it goes into the part "mcImage"
    PopupGroup group = PopupGroup::Now;
    platform::Sprite* layer = nullptr; ///< the messages layer if none
};

/// An action that is given calls `POPUPS::Next` itself, when it wants the box closed.
struct AssistantOptions {
    std::string button; ///< without a label it reads "Close" and does just that
    Action action;
    Action closeAction;
    bool onTop = false; ///< on the top layer, above message boxes
    bool closeVisible = true;
    bool autoExit = false; ///< the button presses itself after two seconds
    bool embedFont = true; ///< false for what players wrote
};

/// Shows pop-ups one at a time, in the middle of a dimmed screen.
///
///     popup->get("btn").addEventListener(MouseEvent::click, POPUPS::Next);
///     POPUPS::Push(popup, {.sound = "ui_open"});
class POPUPS {
public:
    // ---- The queue (PopupQueue.cpp) ----

    /// Forgets all that wait, and the one that shows.
    static void Setup();
    /// Shows it at once if no other is open.
    static void Push(std::shared_ptr<platform::Sprite> popup, const PopupOptions& options = {});
    /// Serves that group from now on, beginning as soon as no pop-up is open.
    static void Show(PopupGroup group = PopupGroup::Now);
    /// Closes the one that shows, if any, and shows the next. Every button of a pop-up ends in this.
    static void Next() { Hide(); }
    static void Hide();

    /// Those that wait, without the one that shows.
    static int QueueCount(PopupGroup group = PopupGroup::Now);
    static bool Done() { return !_open; }

    static void AddBG();
    static void RemoveBG();

    static inline bool _open = false;
    /// While one of these two is set, the computer plans no attack on the base.
    static inline bool _repairedInstantly = false;
    static inline bool _showedWhatsNew = false;

    // ---- The standard pop-ups (StandardPopups.cpp) ----

    /// Queues a message from the assistant. Title and text are markup.
    static void DisplayZerlbot(const std::string& title, const std::string& text, const AssistantOptions& options = {});

private:
    static void HideB();
    static void NextDelayed();
};
