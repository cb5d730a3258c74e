/*
 * Gathers the recent lines of the world, guild and system channels, each in a list of its own that
 * lives as long as the program. The setter of a channel turns its message into one finished string
 * and passes it to append, which trims the list and then tells the listeners.
 */
#include "features/social/chat/ChatLines.h"

#include "core/rules/CheckBanWords.h"
#include "core/text/Locales.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "features/social/ticker/BroadcastView.h"
#include "platform/foundation/Strings.h"
#include "social.pb.h"

using namespace platform;

std::string ChatLines::asSaid(const std::string& typed) {
    // The banned words are looked for in the plain text; the change to markup comes last, after
    // the line breaks are gone.
    std::string line = CheckBanWords::check(typed);
    // With a line break, a player could make up a line of somebody else's.
    for (const char* lineBreak : {"\r", "\n", "\u0085", "\u2028", "\u2029"})
        line = replaceAll(line, lineBreak, " ");
    return PlayerName{line}.asMarkup();
}

void ChatLines::append(std::string line) {
    _lines.push_back(std::move(line));
    // Lines come one at a time, so dropping one is enough: the 21st pushes out the first, and
    // listeners find 20.
    if (_lines.size() > MaxInfoNum)
        _lines.erase(_lines.begin());
    dispatchEvent(lineArrived);
}

WorldChatInfo& WorldChatInfo::getInstance() {
    static WorldChatInfo lines;
    return lines;
}

void WorldChatInfo::setChatInfo(const wire::RseWorldMsg& message) {
    append(asSaid(message.name()) + Locales::joint(":") + asSaid(message.msg()));
}

GuildChatInfo& GuildChatInfo::getInstance() {
    static GuildChatInfo lines;
    return lines;
}

void GuildChatInfo::setChatInfo(const wire::RseGuildChannelMsg& message) {
    append(GuildChatInfoManager::convertMsgToString(message));
}

SystemChatInfo& SystemChatInfo::getIntance() {
    static SystemChatInfo lines;
    return lines;
}

void SystemChatInfo::addChatInfo(const BroadcastDataItem& news) {
    append(BroadcastView::broadcastContentDeal(news));
}
