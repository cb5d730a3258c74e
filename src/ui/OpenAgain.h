#pragma once

#include "core/Action.h"
#include "ui/WindowManager.h"

/// Some answers close the window in which they were asked for, though more waits there. Then the request is followed at
/// once by the one that opens the window, and `goOn` turns the new window to what is next:
///
///     CommunicateWatcher::requestBagItemUse(record, operation, count);
///     CommunicateWatcher::requestBagData(onceOpenAgain<Wnd_Bag>(WindowManager::BagWindow, goOn));
///
/// After a refusal nothing has closed, and the old window stays as it was.
template <class Window>
Action onceOpenAgain(WindowManager::Name name, std::function<void(Window&)> goOn) {
    const auto current = [name] { return WindowManager::getInstance().getCurrentWindowOpened<Window>(name); };
    return [current, goOn = std::move(goOn), earlier = platform::Weak<Window>(current())] {
        if (Window* window = current(); window && window != earlier.get())
            goOn(*window);
    };
}
