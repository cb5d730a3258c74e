#pragma once

#include "ui/View.h"

#include <any>

/// A window: a symbol in `assets/layouts/`, a class that fills it and reacts, a name with its row in `WindowTable.cpp`,
/// and a `Sample`. Copy `dialogs/Wnd_LongText` for a plain one, `base/windows/Wnd_Building` for tabs, cards and prices.
///
/// The `WindowManager` makes it, opens it once, and lets it go after it has closed. A part named "exit_bt" closes it.
class Wnd_Base : public View {
public:
    struct Traits {
        std::string_view windowClassName; ///< its symbol in the layouts
        bool isNeedBlock = false;         ///< a dimmer takes every touch that is meant for what lies beneath
        bool isLogin = false;             ///< it makes no sound, and leaves HUD and map alone
        double dimming = 1;               ///< the share of its usual darkness that the dimmer has
        std::string_view silences = {};   ///< the name of the window beneath that takes no taps until this one closes
    };

    /// May be called from the window's own handlers, and more than once.
    virtual void closeWindow();
    /// The player's wish to close, which the tutorial does not grant.
    virtual void closeByPlayer();

    bool isLogin() const { return _isLogin; }
    platform::Sprite& windowContainer() const { return *m_container; }
    /// The size by which it is centred.
    virtual double showWidth() const { return _size.width; }
    virtual double showHeight() const { return _size.height; }

protected:
    explicit Wnd_Base(const Traits& traits);

    /// Before the window is on the screen and has its data.
    virtual void initOther() {}
    /// Fills the window, which is in its place by now.
    virtual void excuteBeforeOpen() = 0;
    virtual void excuteBeforeClose() {}
    virtual void excuteAfterClose() {}

    /// What the window was opened with; the usual values if that was nothing. Data of another type throws.
    template <class Arguments>
    Arguments arguments() const {
        return m_arg1.has_value() ? std::any_cast<Arguments>(m_arg1) : Arguments{};
    }

    void removeBlock();

    std::any m_arg1;

private:
    friend class WindowManager;

    void openWindow(std::any data);
    void leaveScreen();
    void letWindowBeneathTakeTaps(bool takesTaps) const;

    const platform::SpritePtr m_container = std::make_shared<platform::Sprite>();
    platform::Weak<platform::DisplayObject> _dimmer;
    platform::Size _size;
    std::string_view _silences;
    bool _isLogin = false;
    bool _isClosed = false;
};
