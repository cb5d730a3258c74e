#pragma once

#include "ui/WindowNames.h"
#include "ui/Wnd_Base.h"

#include <map>

/// Opens, finds and closes all windows by name, at most one for each. `WindowTable.cpp` says which class a name has.
///
///     WindowManager::getInstance().openWindow(WindowManager::AlertWindow, AlertArguments{.info = text});
///     if (auto* bag = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Bag>(WindowManager::BagWindow))
///         bag->update();
class WindowManager : public WindowNames {
public:
    using Maker = std::unique_ptr<Wnd_Base> (*)();

    static WindowManager& getInstance();

    /// `data` is what the window's class asks for. Null if the window is open already, if the name has no class, or
    /// if the window closed itself at once.
    Wnd_Base* openWindow(Name name, std::any data = {});

    bool getWindowLabel(Name name) const { return m_currentWindowOpened.contains(name); }
    /// Null while it is closed. Whoever keeps it keeps it as a `Weak`.
    template <class Window = Wnd_Base>
    Window* getCurrentWindowOpened(Name name) const {
        const auto open = m_currentWindowOpened.find(name);
        return open == m_currentWindowOpened.end() ? nullptr : dynamic_cast<Window*>(open->second.get());
    }

    /// Those that are open, without the login windows.
    int gameWindowCount() const;

    /// The window's own close, if it is open.
    void closeWindow(Name name);
    /// Takes a window away that another replaces or lies beneath: no close hook runs, HUD and map stay as they are.
    void closeWindowByName(Name name);
    /// Closes every window, also during the tutorial, and empties the layer.
    void clear();

    platform::Sprite& windowLayer() const { return *_layer; }
    void setLayer(platform::SpritePtr layer);

    /// False, and no change, if the name has a class already. The name is a constant: it is not copied.
    bool addNewWidowPool(Name name, Maker maker) { return WindowClassPool.emplace(name, maker).second; }
    template <class Window>
    static std::unique_ptr<Wnd_Base> make() {
        return std::make_unique<Window>();
    }
    /// The names that have a class.
    std::vector<Name> names() const;

private:
    friend class Wnd_Base;

    WindowManager();
    void closeComplete(Wnd_Base& window);

    std::map<Name, Maker> WindowClassPool;
    std::map<Name, std::shared_ptr<Wnd_Base>> m_currentWindowOpened;
    platform::SpritePtr _layer = std::make_shared<platform::Sprite>();
};
