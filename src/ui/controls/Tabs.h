#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <string_view>
#include <vector>

namespace platform {
class Sprite;
class Tab;
} // namespace platform

/// The <tab>s of a layout, of which one is chosen. They are numbered from 1. It is a member of its window:
///
///     Tabs _tabs{material(), {"tab1", "tab2", "tab3"}, [this](int tab) { showTab(tab); }};
class Tabs : public platform::Tracked {
public:
    /// None is chosen until the window says which.
    Tabs(platform::Sprite& layout, const std::vector<std::string_view>& paths, std::function<void(int tab)> onChosen);
    Tabs(const Tabs&) = delete;
    Tabs& operator=(const Tabs&) = delete;

    int chosen() const { return _chosen; }
    /// Tells the window, also of a tab that is chosen already or disabled. Any other number counts as 1.
    void choose(int tab);
    /// The window shows a page that belongs to no tab. The chosen one stays as it is, and leads back when tapped.
    void leave() { _isLeft = true; }
    /// A disabled tab fades, and the player cannot choose it.
    void setEnabled(int tab, bool enabled);
    /// Those behind it move up. Their captions must be their children.
    void hide(int tab);

private:
    std::vector<platform::Tab*> _tabs;
    std::function<void(int)> _onChosen;
    int _chosen = 0;
    bool _isLeft = false;
};
