/*
 * Holds the three tabs of the guild window and makes the panel behind each when it is first shown.
 * showTab swaps the chosen panel into the common area, while guild events refresh the panels made
 * so far. The panels belong to the window and outlast a change of tab.
 */
#include "features/guild/windows/Wnd_GuildMain.h"

#include "features/guild/QVGuildInteract.h"
#include "features/guild/windows/GuildParts.h"
#include "features/guild/windows/MemberPanel_GuildMainWindow.h"
#include "features/guild/windows/MyGuildPanel_GuildMainWindow.h"
#include "features/social/chat/ChatPanel.h"
#include "features/social/chat/GuildChatInfoManager.h"

using namespace platform;

namespace {

// Starts at 1, although the captions of the tabs are numbered from label_0.
enum GuildTab { MyGuildTab = 1, MembersTab, ChatTab };

template <class Panel>
BasePanel& madeOnce(std::unique_ptr<Panel>& panel) {
    if (!panel)
        panel = BasePanel::make<Panel>();
    return *panel;
}

} // namespace

// Constructor and destructor are defined here because the header only declares the panel classes,
// and unique_ptr needs the complete types to delete them.
Wnd_GuildMain::Wnd_GuildMain() : Wnd_Base({.windowClassName = "GUILDMAINMATERIAL"}) {}
Wnd_GuildMain::~Wnd_GuildMain() = default;

void Wnd_GuildMain::excuteBeforeOpen() {
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_UPDATE, &Wnd_GuildMain::updateMyPanel);
    addTargetEvent(ownGuild(), GuildInfoManager::listsChanged, &Wnd_GuildMain::updateMemberPanel);
    addTargetEvent(GuildChatInfoManager::getInstance(), GuildChatInfoManager::lineArrived,
                   &Wnd_GuildMain::updateChatPanel);
    _tabs.choose(MyGuildTab);
}

void Wnd_GuildMain::excuteBeforeClose() {
    // A tab that was not visited has no panel yet. The others are cleared but kept.
    for (BasePanel* panel : std::initializer_list<BasePanel*>{_myPanel.get(), _memberPanel.get(), _chatPanel.get()})
        if (panel)
            panel->clear();
}

// ---- News ----

void Wnd_GuildMain::updateMyPanel() {
    if (_myPanel)
        _myPanel->update();
}

void Wnd_GuildMain::updateMemberPanel() {
    if (_memberPanel)
        _memberPanel->updateShow();
}

void Wnd_GuildMain::updateChatPanel() {
    showAttention(field("chatLabel"), GuildChatInfoManager::getInstance().newChatInfo);
}

// ---- Tabs ----

void Wnd_GuildMain::showTab(int tab) {
    // The flag must fall before updateChatPanel reads it, or the caption would stay lit on the tab
    // just opened.
    if (tab == ChatTab)
        GuildChatInfoManager::getInstance().newChatInfo = false;
    updateChatPanel();

    const BasePanel& panel = panelOf(tab);
    Holder& area = part<Holder>("maskMc");
    area.removeChildren();
    // Centres the panel vertically: one 500 high in an area of 600 is placed at 50.
    area.addChild(panel.panelContainer()).setY((area.size().height - panel.material().height()) / 2);
}

BasePanel& Wnd_GuildMain::panelOf(int tab) {
    return tab == MyGuildTab ? madeOnce(_myPanel) : tab == MembersTab ? madeOnce(_memberPanel) : madeOnce(_chatPanel);
}
