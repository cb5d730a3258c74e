/*
 * Keeps a row of tabs in step with one chosen number. A click on a tab and a call from the window
 * both end in `choose`, which updates the tabs before it tells the window.
 */
#include "ui/controls/Tabs.h"

#include "platform/layout/Controls.h"

#include <span>
#include <utility>

using namespace platform;

Tabs::Tabs(Sprite& layout, const std::vector<std::string_view>& paths, std::function<void(int)> onChosen)
    : _onChosen(std::move(onChosen)) {
    for (const std::string_view path : paths) {
        Tab* tab = _tabs.emplace_back(&layout.get<Tab>(path));
        tab->setChosen(false);
        // The size is read after the tab has been added, so the first one gets number 1.
        tab->addEventListener(MouseEvent::click, this, [this, number = int(_tabs.size())] {
            if (number != _chosen || _isLeft)
                choose(number);
        });
    }
}

void Tabs::choose(int tab) {
    _chosen = tab >= 1 && tab <= std::ssize(_tabs) ? tab : 1;
    _isLeft = false;
    for (int number = 1; Tab * each : _tabs)
        each->setChosen(number++ == _chosen);
    _onChosen(_chosen);
}

void Tabs::setEnabled(int tab, bool enabled) {
    constexpr double faded = 0.5;
    _tabs.at(tab - 1)->setMouseEnabled(enabled);
    _tabs.at(tab - 1)->setAlpha(enabled ? 1 : faded);
}

void Tabs::hide(int tab) {
    Tab& hidden = *_tabs.at(tab - 1);
    hidden.setVisible(false);
    Point vacant = hidden.position();
    // `tab` counts from 1, so as an index it is already the next one. With 2 hidden out of 4, tab
    // 3 takes its place and tab 4 takes that of 3; tabs hidden earlier are passed over.
    for (Tab* behind : std::span(_tabs).subspan(tab)) {
        if (behind->visible())
            behind->setPosition(std::exchange(vacant, behind->position()));
    }
}
