#pragma once

#include "core/Action.h"
#include "ui/WindowManager.h"

/// Some answers close the window from which they were asked for. As long as something else waits there, the request is
/// followed at once by the one whose answer opens the window, and the player goes on with that:
///
///     CommunicateWatcher::requestBagItemUse(record, operation, count);
///     CommunicateWatcher::requestBagData(onceOpenAgain<Wnd_Bag>(WindowManager::BagWindow, goOn));
///
/// If he is refused, the window has not closed, and stays as it was.
template <class Window>
Action onceOpenAgain(WindowManager::Name name, std::function<void(Window&)> goOn) {
    const auto current = [name] { return WindowManager::getInstance().getCurrentWindowOpened<Window>(name); };
    return [current, goOn = std::move(goOn), earlier = platform::Weak<Window>(current())] {
        if (Window* window = current(); window && window != earlier.get())
            goOn(*window);
    };
}
