#pragma once

#include "guild.pb.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

class GuildCreatePanel;

/// The window of a player without a guild: the server's guilds page by page, a search, one guild's detail with the
/// button that applies to it, and the tab on which a new one is founded.
class Wnd_AllGuilds : public Wnd_Base {
public:
    Wnd_AllGuilds();
    ~Wnd_AllGuilds() override;

private:
    void excuteBeforeOpen() override;
    void showTab(int tab);

    void wantPage(int page);
    void takePage(const wire::RseGuildOp& answer);
    void drawPage(int page);

    void search();
    void showDetail(const wire::GuildSimpleInfo& guild);
    void showJoinButton();
    void applyOrWithdraw();

    Tabs _tabs{material(), {"tab0", "tab1"}, [this](int tab) { showTab(tab); }};
    std::unique_ptr<GuildCreatePanel> _createPanel;

    std::vector<wire::GuildSimpleInfo> _guilds; ///< of the pages that have come
    int _pagesLoaded = 0;
    int _totalGuilds = 10; ///< a guess until the first page has come
    int _page = -1;
    int _shownGuildId = 0;
};
