// The ways in which a base could be lost.

#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "launcher/rules/LocalToken.h"
#include "net/Verdict.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/text/TextField.h"
#include "session.pb.h"
#include "support/WithAnswers.h"
#include "support/WithGame.h"

using namespace platform;

namespace {

std::filesystem::path firstRecord() {
    return Folders::storage() / "server/players/10000000001.player";
}

std::filesystem::path onlyAccount() {
    const std::vector<std::filesystem::path> files(
        std::filesystem::directory_iterator(Folders::storage() / "server/accounts"), {});
    EXPECT_THAT(files, SizeIs(1));
    return files.at(0);
}

/// Not even the machine's owner can write into a folder whose place a file has taken.
void blockFolder(const std::filesystem::path& folder) {
    std::filesystem::remove_all(folder);
    Files::write(folder, "in the way");
}

/// Starts a server, and gives the player whom the one guest's account leads to.
std::string playerOfGuest(std::optional<server::Server>& server) {
    const Json fields{{"source", "local"}, {"openid", "device"}, {"token", localToken("device")}, {"serverid", "0"}};
    return split(server->endpoints().answer(*server, {.path = "/login_server.php", .fields = fields}).body, ",").at(3);
}

void expectLastWord(Game& game, const std::string& key) {
    game.launch();
    game.enterAsGuest();
    game.enterServer();
    game.player.waitFor("alertWindow.info");
    EXPECT_EQ(game.player.get<TextField>("alertWindow.info").text(), Locales::Get(key));
}

} // namespace

TEST(Keeping, ARecordThatIsCutAnywhereIsLeftAloneAndCountsAgainOnceItIsPutBack) {
    const server::Server::Options options{.folder = Folders::storage() / "server"};
    std::optional<server::Server> server(std::in_place, options);
    const std::string id = playerOfGuest(server);
    const std::string good = Files::read(firstRecord()).value();

    for (const std::size_t length : {std::size_t{0}, std::size_t{10}, good.find("base {"), good.size() / 2}) {
        Files::write(firstRecord(), good.substr(0, length));
        server.emplace(options);
        EXPECT_EQ(playerOfGuest(server), id) << length;
        EXPECT_THAT(server->players().all(), IsEmpty()) << length;
        EXPECT_EQ(Files::read(firstRecord()), good.substr(0, length));
    }

    Files::write(firstRecord(), std::string(good).insert(good.find("base {"), "medals_of_tomorrow { count: 3 }\n"));
    EXPECT_EQ(playerOfGuest(server), id);
    ASSERT_THAT(server->players().all(), SizeIs(1));
    EXPECT_THAT(server->players().all().begin()->second.base().buildings(), SizeIs(26));
}

TEST(Keeping, AGuestGetsNoNewAccountUntilTheDamagedOneIsPutBackOrRemoved) {
    const server::Server::Options options{.folder = Folders::storage() / "server"};
    std::optional<server::Server> server(std::in_place, options);
    const std::string id = playerOfGuest(server);
    const std::string good = Files::read(onlyAccount()).value();
    const auto restartOnDamage = [&] {
        Files::write(onlyAccount(), good.substr(0, 20));
        server.emplace(options);
        EXPECT_FALSE(server->players().find(std::stoll(playerOfGuest(server))));
        EXPECT_EQ(Files::read(onlyAccount()), good.substr(0, 20));
    };

    restartOnDamage();
    Files::write(onlyAccount(), good);
    EXPECT_EQ(playerOfGuest(server), id);

    restartOnDamage();
    std::filesystem::remove(onlyAccount());
    EXPECT_EQ(playerOfGuest(server), "10000000002");
}

TEST(Keeping, TheIdOfARecordThatIsGoneGoesToNobodyElse) {
    const server::Server::Options options{.folder = Folders::storage() / "server"};
    std::optional<server::Server> server(std::in_place, options);
    const std::string id = playerOfGuest(server);
    std::filesystem::remove(firstRecord());
    server.emplace(options);
    EXPECT_NE(std::to_string(server->players().create("Erwin").id()), id);
}

TEST(Keeping, ThePlayerIsToldOfARecordThatCannotBeRead) {
    harness::inEarlierRun([] { Game().startSession(); });
    Files::write(firstRecord(), Files::read(firstRecord())->substr(0, 200));
    Game game;
    expectLastWord(game, "rceAuthor_record_unreadable");
}

TEST(Keeping, ThePlayerIsToldOfAnAccountThatCannotBeRead) {
    harness::inEarlierRun([] { Game().startSession(); });
    Files::write(onlyAccount(), "{");
    Game game;
    expectLastWord(game, "rceAuthor_record_unreadable");
}

TEST(Keeping, ThePlayerIsToldAtOnceIfTheAccountCannotBeKept) {
    blockFolder(Folders::storage() / "server/accounts");
    Game game;
    expectLastWord(game, "rceAuthor_record_not_kept");
}

TEST_F(WithAnswers, WhatCannotBeKeptIsNeitherDoneNorConfirmed) {
    const auto answers = listenFor<wire::RseBuildingModify>();
    const auto verdicts = listenFor<wire::RseAuthState>();
    blockFolder(firstRecord().parent_path());
    Transport::Send(make<wire::RceBuildingModify>("type: 5 id: 1"));
    wait();
    EXPECT_THAT(*answers, IsEmpty());
    ASSERT_THAT(*verdicts, SizeIs(1));
    EXPECT_EQ(Verdict{verdicts->front().type()}, Verdict::RecordNotKept);
    EXPECT_EQ(player.oil(), 2000);
    EXPECT_EQ(building(1).work_left(), 0);
}
