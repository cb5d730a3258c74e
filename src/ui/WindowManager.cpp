/*
 * Keeps two maps under the same names: how to make each window, and which windows are open.
 * `openWindow` makes a window, records it, puts it on the layer and only then lets it fill itself.
 * Every way of closing that is carried out here ends in `closeComplete`, which drops the record
 * and takes the window off the screen.
 */
#include "ui/WindowManager.h"

#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "net/PendingRequests.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Log.h"
#include "platform/time/Clock.h"
#include "ui/ScaleManager.h"

#include <algorithm>
#include <ranges>

using namespace platform;

WindowManager& WindowManager::getInstance() {
    static WindowManager manager;
    return manager;
}

Wnd_Base* WindowManager::openWindow(Name name, std::any data) {
    if (PendingRequests::isTooLate())
        return nullptr; // the player has turned to something else
    // Told before the checks below, so listeners hear it even if no window opens in the end.
    ViewControl::tell(ViewControl::WINDOWOPENS);
    if (getWindowLabel(name))
        return nullptr;
    const auto row = WindowClassPool.find(name);
    if (row == WindowClassPool.end()) {
        warn("No window has the name \"" + std::string(name) + '"');
        return nullptr;
    }

    // This reference keeps the window alive to the end of the call, even if it closes itself while
    // opening.
    const std::shared_ptr<Wnd_Base> window = row->second();
    window->initOther();
    // Recorded before it opens, so the window can already be found and closed from its own code.
    // The key is the table's, since the caller's view may point to a string that does not last.
    m_currentWindowOpened[row->first] = window;
    _layer->addChild(window->m_container);
    _layer->setVisible(true);
    if (!window->isLogin())
        SOUNDS::Play("ui_open");
    ScaleManager::getInstance().centre(*window->m_container, {window->showWidth(), window->showHeight()});
    try {
        window->openWindow(std::move(data));
    } catch (...) {
        // Half a window may have a dimmer and no way out.
        closeComplete(*window);
        throw;
    }
    Stage::current().input().endClick();
    // Looked up again, because the window may have closed itself in the meantime; the result is
    // then null.
    return getCurrentWindowOpened(name);
}

int WindowManager::gameWindowCount() const {
    return int(std::ranges::count(std::views::values(m_currentWindowOpened), false, &Wnd_Base::isLogin));
}

void WindowManager::closeWindow(Name name) {
    if (Wnd_Base* window = getCurrentWindowOpened(name))
        window->closeWindow();
}

void WindowManager::closeWindowByName(Name name) {
    if (Wnd_Base* window = getCurrentWindowOpened(name))
        closeComplete(*window);
}

void WindowManager::clear() {
    // Goes through a copy, since closing changes the map. The comparison skips a window that has
    // gone already or whose name now belongs to another.
    for (const auto& [name, window] : decltype(m_currentWindowOpened)(m_currentWindowOpened))
        if (getCurrentWindowOpened(name) == window.get())
            window->closeWindow();
    // What a closing window has opened in its turn goes without ceremony.
    while (!m_currentWindowOpened.empty())
        closeComplete(*m_currentWindowOpened.begin()->second);
    _layer->removeChildren();
    ViewControl::tell(ViewControl::SCENECHANGE);
}

void WindowManager::setLayer(SpritePtr layer) {
    if (_layer->numChildren() > 0)
        _layer->removeChild(*_layer->children().front());
    _layer = std::move(layer);
}

std::vector<WindowManager::Name> WindowManager::names() const {
    const auto keys = std::views::keys(WindowClassPool);
    return {keys.begin(), keys.end()};
}

void WindowManager::closeComplete(Wnd_Base& window) {
    const auto record =
        std::ranges::find(m_currentWindowOpened, &window, [](const auto& entry) { return entry.second.get(); });
    // A second close of the same window ends here, so it plays no sound and changes nothing.
    if (record == m_currentWindowOpened.end())
        return;
    // Most windows close in one of their own handlers, which must find the window still there when it goes on.
    Clock::soon(Owner::none(), [keptUntilThen = record->second] {});
    // The name is free before `leaveScreen` runs, so code called from there finds the window
    // closed.
    m_currentWindowOpened.erase(record);
    window.leaveScreen();
    Stage::current().input().endClick();

    // Login windows come and go without sound, here as in `openWindow`.
    if (!window.isLogin()) {
        GLOBAL::_render = true;
        SOUNDS::Play("ui_close");
    }
}
