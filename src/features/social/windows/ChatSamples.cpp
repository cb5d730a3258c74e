/*
 * Registers samples that open the chat windows with made-up content. Each one builds the same wire
 * messages that a server would send and hands them to the chat's own singletons, so the normal
 * path from message to display is what gets shown. The lines stay in those singletons after the
 * sample has opened.
 */
#include "features/social/chat/ChatExchanges.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/chat/ChatSwitch.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "social.pb.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

// The lines mix tags, an ampersand, marks such as #v1#, Chinese, Arabic and emoji, to show how
// names and texts with each of them come out.
void openTalk() {
    constexpr std::pair<const char*, const char*> talk[] = {
        {"Rusty Bayonet", "Anyone for the world boss tonight?"},
        {"Radio Rita",
         "Count me in. My Rhinos are out of the factory in ten minutes, and they have been promised a fight."},
        {"<b>Bold</b> #v1#", "<font size='60'>small</font> & #v2# <3"},
        {"铁血将军", "大家好，今晚一起打！"},
        {"نسر الصحراء", "مرحبا بالجميع"},
        {"Sleet Runner", "On my way 🚀🙂"},
    };
    for (const auto& [name, text] : talk) {
        wire::RseWorldMsg line;
        line.set_name(name);
        line.set_msg(text);
        WorldChatInfo::getInstance().setChatInfo(line);
    }
    CommunicateWatcher::requestChatConfig();
}

// Only the switch and the cost item are set; the other fields keep their protobuf defaults.
void openWithoutFreeLines() {
    wire::RseChatOpen terms;
    terms.mutable_worldcfg()->set_bswitch(true);
    terms.mutable_worldcfg()->set_costitemid(10001);
    ChatSwitch::getInstace().setChatConfig(terms);
}

void openGuildChannel() {
    const std::pair<GuildLine, std::vector<std::string>> lines[] = {
        {GuildLine::LevelUp, {"4", "1767268800"}},
        {GuildLine::Donation, {"Radio Rita", "1", "50000", "50", "8400", "50", "920", "1767270000"}},
        {GuildLine::Chat, {"Well done, all of you. Next stop: level 5."}},
        {GuildLine::Fight,
         {"Radio Rita", "3", "8", "1", "12", "30", "12", "30", "Night Owls", "3", "Dune Jackal", "4", "2",
          "1767273000"}},
    };
    // The values have no names, only places, so their order within each kind must be kept. Sender
    // and ranks are the same for all the lines.
    for (const auto& [kind, values] : lines) {
        wire::RseGuildChannelMsg line;
        line.set_msgtype(static_cast<int>(kind));
        line.set_username("Iron Duchess");
        line.set_armyrank(5);
        line.set_guildrank(1);
        line.mutable_msg()->Add(values.begin(), values.end());
        GuildChatInfoManager::getInstance().setChatInfo(line);
    }
    WindowManager::getInstance().openWindow(WindowManager::ChatWinUidow);
}

const Samples chatSamples{
    Sample::onVeteran(std::string(WindowManager::ChatWindow), openTalk),
    Sample::onVeteran("ChatWindow.cards", openWithoutFreeLines),
    {.name = std::string(WindowManager::ChatWinUidow), .open = openGuildChannel},
};

} // namespace
