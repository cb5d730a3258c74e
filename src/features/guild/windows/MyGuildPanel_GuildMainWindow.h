#pragma once

#include "ui/BasePanel.h"

/// The guild's summary and announcement, the player's own standing, the ways into its work, and the way out.
class MyGuildPanel_GuildMainWindow : public BasePanel {
public:
    MyGuildPanel_GuildMainWindow() : BasePanel("MyGuildPanel") {}

    void update();

private:
    void registerEvent() override;
    void setShow() override { update(); }

    void showBadges();

    void beginEditing();
    void setEditing(platform::Editing editing);
    void limitInput(platform::TextField::TextEvent& typed);
    void sendAnnouncement();
};
