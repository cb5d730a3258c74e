#pragma once

#include "ui/View.h"

/// One tab's page inside a window. The window makes it when the tab is first chosen, and owns it.
///
///     _members = BasePanel::make<MemberPanel>();
///     part<Sprite>("page").addChild(_members->panelContainer());
class BasePanel : public View {
public:
    template <class Panel, class... Arguments>
    static std::unique_ptr<Panel> make(Arguments&&... arguments) {
        auto made = std::make_unique<Panel>(std::forward<Arguments>(arguments)...);
        BasePanel& panel = *made;
        panel.initModule();
        panel.registerEvent();
        panel.setShow();
        return made;
    }

    const platform::SpritePtr& panelContainer() const { return _container; }

    /// Ends all that the panel listens to and waits for, as its own end does.
    virtual void clear() { endLifetime(); }

protected:
    explicit BasePanel(std::string_view panelClassName) : View(panelClassName) { _container->addChild(_material); }

    virtual void initModule() {}
    virtual void registerEvent() {}
    virtual void setShow() {}

private:
    const platform::SpritePtr _container = std::make_shared<platform::Sprite>();
};
