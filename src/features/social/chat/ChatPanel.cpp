/*
 * Shows the guild's lines in a page and sends what is typed there. New lines, a flip of the filter
 * and the showing of the page all lead to changeChatInfo, which reads the whole list again from
 * GuildChatInfoManager. The choice of the filter is kept in the login record and read back when
 * the page is made.
 */
#include "features/social/chat/ChatPanel.h"

#include "core/text/Locales.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "launcher/account/LoginRecord.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr const char* filterKey = "chatFilter";

} // namespace

ChatPanel_GuildMainWindow::ChatPanel_GuildMainWindow()
    : BasePanel("guildChatPanel"), _isFiltered(LoginRecord::record().get(filterKey) == true) {}

void ChatPanel_GuildMainWindow::registerEvent() {
    onClick("filter", &ChatPanel_GuildMainWindow::flipFilter);
    addTargetEvent(GuildChatInfoManager::getInstance(), GuildChatInfoManager::lineArrived,
                   &ChatPanel_GuildMainWindow::changeChatInfo);
}

void ChatPanel_GuildMainWindow::changeChatInfo() {
    using enum GuildChatInfoManager::Show;
    part<MovieClip>("filter").gotoAndStop(_isFiltered ? 1 : 2);
    _box.showLines(GuildChatInfoManager::getInstance().getMessages(_isFiltered ? ChatOnly : All),
                   Locales::Get("chat_silence_2"));
}

void ChatPanel_GuildMainWindow::send() {
    // The input is cleared only once the server has taken the line, so a refused one stays there
    // for another try.
    if (_box.requireInput())
        GuildChatInfoManager::getInstance().sendChatInfo(_box.input(), {this, [this] { _box.clearInput(); }});
}

void ChatPanel_GuildMainWindow::flipFilter() {
    _isFiltered = !_isFiltered;
    LoginRecord::record().set(filterKey, _isFiltered);
    // A flip brings no lineArrived event, so the page has to be redrawn by hand.
    changeChatInfo();
    TextTipManager::getInstance().addTip(Locales::Get(_isFiltered ? "GuildChatFilter_1" : "GuildChatFilter_2"));
}
