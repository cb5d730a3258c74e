#pragma once

#include "core/DialogOptions.h"

#include <cstdint>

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

/// An action that is given calls `POPUPS::Next` itself.
struct ShareOptions {
    std::string button; ///< where the edition cannot share; without a label it reads "Close" and does just that
    Action action;
    Action shareAction; ///< where it can
    bool onTop = false;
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

    // ---- A message from the assistant (AssistantPopup.cpp) ----

    /// Title and text are markup.
    static void DisplayZerlbot(const std::string& title, const std::string& text, const AssistantOptions& options = {});

    // ---- Good news, with a button to tell others (SharePopup.cpp) ----

    /// The title is markup, the text is not.
    static void DisplayShareWindow(const std::string& title, const std::string& text, const ShareOptions& options = {});

    // ---- The operator's notice (NoticePopup.cpp) ----

    /// The latest, which then counts as read.
    static void NoticeWindow();

    // ---- A new level, and what it opens (LevelUpPopup.cpp) ----

    /// Heals the defenders and congratulates, from level 3 on.
    static void DisplayLevelUp(int level);

    // ---- The gift window (GiftWindow.cpp) ----

    /// Tab 1 is the daily gift, tab 2 the level gifts.
    static void showGiftWindow(int tab = 1);

    // ---- The prompt to rate the game (RatingPrompt.cpp) ----

    /// Whether the player may be asked now. It opens nothing.
    static bool showEvaluateWindow();

    // ---- What stands in the way of building (ShortagePopups.cpp) ----

    struct Amounts {
        std::int64_t metal = 0;
        std::int64_t oil = 0;
    };
    /// Offers what is missing for credits; `buy` pays and goes on.
    static void DisplayGetResources(std::int64_t credits, Amounts missing, Action buy);
    /// Says which storage is too small for these costs.
    static void DisplayOverCapacity(Amounts costs);
    /// Offers to finish what the worker is busy with.
    static void DisplayDozerBusy();
    /// Offers to repair all damage at once, be its repair running or not.
    static void DisplayRepairAll();
    /// Pays for that, unless all is whole.
    static void sendRepairAll();

    // ---- Coming home (RepairPopups.cpp) ----

    // Both start the repairs, and offer to finish them at once.

    enum class Save { No, AtOnce };
    static void ShowRepairPopup(Save save = Save::No);
    /// Who attacked while the player was away, and what they took.
    static void ShowAttackPopup();

    /// The player has taken that offer, and the computer plans no attack on the base in this run.
    static inline bool _repairedInstantly = false;
};
