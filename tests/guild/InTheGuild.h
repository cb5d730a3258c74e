#pragma once

#include "features/guild/GuildInfoManager.h"
#include "guild.pb.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/guilds/GuildReports.h"
#include "server/guilds/Members.h"
#include "support/AtTheControls.h"
#include "support/BareLine.h"

using namespace std::chrono_literals;

/// A second player who has all that founding a guild takes.
class Comrade : public BareLine {
public:
    Comrade(server::Server& server, const std::string& name) : BareLine(server, name) {
        player.set_level(20);
        player.set_credits(1'000);
        player.set_credits_bought(100);
        player.set_metal(500'000);
        player.mutable_career()->set_rank(9);
    }

    /// The answer, whatever news comes with it.
    wire::RseGuildOp order(GuildOperation operation, const std::string& fields = {}) {
        heard<wire::RseGuildOp>();
        send<wire::RceGuildOp>("guildop: " + std::to_string(operation) + " " + fields);
        return lastOf(operation).value();
    }
    GuildError tries(GuildOperation operation, const std::string& fields = {}) {
        return GuildError{order(operation, fields).err()};
    }
    void does(GuildOperation operation, const std::string& fields = {}) {
        EXPECT_EQ(tries(operation, fields), GuildError::None) << operation << " " << fields;
    }
    /// Of what has come since the last look.
    std::optional<wire::RseGuildOp> lastOf(GuildOperation operation) {
        std::optional<wire::RseGuildOp> last;
        for (const wire::RseGuildOp& message : heard<wire::RseGuildOp>())
            last = message.guildop() == operation ? message : last;
        return last;
    }
    /// The guild as the latest news has it.
    wire::GuildSimpleInfo news() { return lastOf(OPT_GUILD_INFO_UPDATE).value().guildinfo(); }
    std::string asTarget() const { return "uid: '" + id() + "'"; }
};

/// The veteran, who leads the Wolves.
class InTheGuild : public AtTheControls {
protected:
    InTheGuild() {
        startAsVeteran();
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    static GuildInfoManager& model() { return GuildInfoManager::getInstance(); }
    server::Guild& guild() { return server.guilds().change(*server.guilds().guildOf(record().id())); }
    std::string ownTarget() { return "uid: '" + std::to_string(record().id()) + "'"; }

    /// The client learns of it from the push alone.
    void loseGuild() {
        guild().clear_members();
        server::pushGuildStanding(server, record().id());
        player.wait({});
    }
    /// For what a test has changed in the record.
    void tellGuild() {
        server::pushGuildStanding(server, record().id());
        server::tellMembers(server, guild(), server::guildNews(server, guild()));
        player.wait({});
    }

    void reconnect() {
        player.wait(untilLineHolds);
        server.dropLines();
        player.wait(1s);
    }

    /// Each is answered before the next.
    void press(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            player.tap(path);
            player.wait(50ms);
        }
    }
    void openGuild() {
        openFromMenu("guild");
        ASSERT_TRUE(isOpen(model().hasGuild() ? WindowManager::GuildMainWindow : WindowManager::QVGuildList));
    }
    void write(std::string_view input, std::string_view text) {
        player.tap(input);
        player.get<platform::TextField>(input).selectAll();
        player.press(platform::Key::Backspace);
        player.type(text);
    }
    /// What the assistant says; the box is closed with its button.
    std::string readMessage() {
        player.wait(600ms);
        const std::string text = textOf("info");
        tap({"rightBtn"});
        return text;
    }
    std::string badgeOf(const std::string& button) {
        return player.sees(button + ".numMc") ? textOf(button + ".numMc.num_tf") : "none";
    }
};
