#include "features/guild/windows/Wnd_GuildMain.h"

#include "features/guild/GuildRequest.h"
#include "features/guild/windows/GuildParts.h"
#include "features/guild/windows/MemberPanel_GuildMainWindow.h"
#include "features/guild/windows/MyGuildPanel_GuildMainWindow.h"
#include "features/social/chat/ChatPanel.h"
#include "features/social/chat/GuildChatInfoManager.h"

using namespace platform;

namespace {

enum GuildTab { MyGuildTab = 1, MembersTab, ChatTab };

std::unique_ptr<BasePanel> makeGuildPanel(int tab) {
    if (tab == MyGuildTab)
        return BasePanel::make<MyGuildPanel_GuildMainWindow>();
    if (tab == MembersTab)
        return BasePanel::make<MemberPanel_GuildMainWindow>();
    return BasePanel::make<ChatPanel_GuildMainWindow>();
}

} // namespace

Wnd_GuildMain::Wnd_GuildMain() : Wnd_Base({.windowClassName = "GUILDMAINMATERIAL", .isNeedBlock = true}) {}

void Wnd_GuildMain::excuteBeforeOpen() {
    addTargetEvent(GuildChatInfoManager::getInstance(), GuildChatInfoManager::lineArrived,
                   &Wnd_GuildMain::lightChatLabel);
    _tabs.choose(MyGuildTab);
    // What the members order is pushed, but not what they become.
    sendGuildRequest(guildRequest(OPT_GUILD_DETAIL_INFO), {.isSilent = true});
}

void Wnd_GuildMain::excuteBeforeClose() {
    for (const auto& [tab, panel] : _panels)
        panel->clear();
}

void Wnd_GuildMain::showTab(int tab) {
    if (tab == ChatTab)
        GuildChatInfoManager::getInstance().newChatInfo = false;
    lightChatLabel();

    std::unique_ptr<BasePanel>& panel = _panels[tab];
    if (!panel)
        panel = makeGuildPanel(tab);
    Holder& area = part<Holder>("maskMc");
    area.removeChildren();
    area.addChild(panel->panelContainer()).setY((area.size().height - panel->material().height()) / 2);
}

void Wnd_GuildMain::lightChatLabel() {
    showAttention(field("chatLabel"), GuildChatInfoManager::getInstance().newChatInfo);
}
