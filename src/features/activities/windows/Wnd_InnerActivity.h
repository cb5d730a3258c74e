#pragma once

#include "features/activities/InnerActivitySystem.h"
#include "ui/Wnd_Base.h"

class ActivityPanel;

/// The activity hub: a menu of the listed activities, and the panel of one. It is opened with an
/// `InnerActivitySystem::Locked`.
class Wnd_InnerActivity : public Wnd_Base {
public:
    Wnd_InnerActivity();
    ~Wnd_InnerActivity() override;

    /// Null for an activity that has no panel.
    ActivityPanel* innerPanel() const { return _innerPanel.get(); }
    /// Passes the answer on to it.
    void updateCenterPanel(const wire::Message& answer) const;

private:
    struct MenuItem {
        ActivityType itemIndex;
        platform::MovieClip* artwork;
    };

    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;
    void buildMenu();
    void choose(ActivityType type);
    void updateWindow(ActivityType type);

    std::unique_ptr<ActivityPanel> _innerPanel;
    std::vector<MenuItem> _menuItems;
};
