/*
 * Keeps the guild's recent lines with their kind, so that the guild window can show all of them or
 * the chat alone.
 */
#include "features/social/chat/GuildChatInfoManager.h"

#include "features/social/chat/ChatLines.h"
#include "social.pb.h"

GuildChatInfoManager& GuildChatInfoManager::getInstance() {
    static GuildChatInfoManager instance;
    return instance;
}

void GuildChatInfoManager::setChatInfo(const wire::RseGuildChannelMsg& message) {
    _lines.push_back({static_cast<GuildLine>(message.msgtype()), convertMsgToString(message)});
    // Events and chat share the one limit: if 15 of the 20 lines are events, ChatOnly yields 5.
    if (_lines.size() > ChatLines::MaxInfoNum)
        _lines.erase(_lines.begin());
    newChatInfo = true;
    dispatchEvent(lineArrived);
}

std::vector<std::string> GuildChatInfoManager::getMessages(Show show) const {
    std::vector<std::string> texts;
    for (const Line& line : _lines) {
        if (show == Show::All || line.type == GuildLine::Chat)
            texts.push_back(line.msg);
    }
    return texts;
}

void GuildChatInfoManager::clearMessage() {
    _lines.clear();
    newChatInfo = false;
}
