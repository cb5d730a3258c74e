#pragma once

#include <memory>
#include <string>

namespace platform {
class Sprite;
} // namespace platform

/// `Alerts` are filed under `Now`. `Gifts` wait until somebody shows that group.
enum class PopupGroup { Now, Alerts, Gifts };

struct PopupOptions {
    std::string sound;
    std::string picture; ///< below "popups/"; it goes into the part "mcImage"
    PopupGroup group = PopupGroup::Now;
    platform::Sprite* layer = nullptr; ///< the messages layer if none
};

/// Shows pop-ups one at a time, in the middle of a dimmed screen.
///
///     popup->get("btn").addEventListener(MouseEvent::click, POPUPS::Next);
///     POPUPS::Push(popup, {.sound = "ui_open"});
namespace POPUPS {

/// Forgets all that wait, and the one that shows.
void Setup();
/// Shows it at once if no other is open.
void Push(std::shared_ptr<platform::Sprite> popup, const PopupOptions& options = {});
/// Serves that group from now on, beginning as soon as no pop-up is open.
void Show(PopupGroup group = PopupGroup::Now);
void Hide();
/// Closes the one that shows, if any, and shows the next. Every button of a pop-up ends in this.
inline void Next() {
    Hide();
}

/// Those that wait, without the one that shows.
int QueueCount(PopupGroup group = PopupGroup::Now);

void AddBG();
void RemoveBG();

inline bool _open = false;
inline bool Done() {
    return !_open;
}

} // namespace POPUPS
