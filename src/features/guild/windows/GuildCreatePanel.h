#pragma once

#include "ui/BasePanel.h"

/// The tab on which a guild is founded: a name, one of three flags, and three conditions.
class GuildCreatePanel : public BasePanel {
public:
    GuildCreatePanel() : BasePanel("QVGuildCreatePanel") {}

    /// Judges the conditions again and empties the name; the flag stays.
    void showAnew();

private:
    void registerEvent() override;

    void chooseFlag(int flag);
    void askToFound();
    void found(const std::string& name);

    int _flag = 1;
};
