/*
 * Logs in and registers over the pages of a running server and compares the plain text that comes
 * back. Requests go through ask(), which moves the clock on until the answer is in, while the
 * other helpers shape credentials or cut up the reply. All servers of a test share one storage
 * folder, so restart() shows what survives in the files. Within a test the steps build on each
 * other: a name or account taken early is what refuses a later one.
 */
#include "harness/Matchers.h"
#include "launcher/rules/LocalToken.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"

#include <gmock/gmock.h>

using namespace platform;

namespace {

class AccountServer : public testing::Test, protected Tracked {
protected:
    AccountServer() { restart(); }
    // emplace() destroys the old server before it builds the new one, so whatever the next login
    // finds has come from the folder.
    void restart() { server.emplace(server::Server::Options{.folder = Folders::storage()}); }

    std::string ask(const std::string& path, const Json& fields) {
        std::string answer;
        Http::post(server->webAddress() + path, Url::query(fields), this,
                   [&](const Http::Result& result) { answer = result.body; });
        // The callback writes into a local variable, so it has to run before the return; without
        // this step the answer would still be empty.
        Clock::advance(1s); // a password takes a moment to check
        return answer;
    }
    static Json guest(const std::string& id) {
        return {{"source", "local"}, {"openid", id}, {"token", localToken(id)}};
    }
    static Json member(const std::string& name, const std::string& password) {
        return {{"source", "regist"}, {"openid", name}, {"token", password}};
    }
    // A refusal has no comma and comes back as a single element, so at() on a later field throws
    // if the login has failed.
    std::vector<std::string> enter(Json who, const std::string& realm = "0") {
        who["serverid"] = realm;
        return split(ask("login_server.php", who), ",");
    }
    std::string enrol(const std::string& account, const std::string& name, const std::string& password = "hush-hush") {
        return ask("regist.php", {{"bind", account}, {"name", name}, {"pass", password}});
    }

    static constexpr int account = 0, userId = 3, secret = 4;
    std::optional<server::Server> server;
};

TEST_F(AccountServer, AccountOutlastsARestartAndItsFilesHoldNoCredential) {
    const auto first = enter(guest("device-one"));
    EXPECT_EQ(enrol(first[account], "Monty"), "ok");
    restart();

    const auto again = enter(member("monty", "hush-hush"));
    EXPECT_EQ(again.at(userId), first[userId]);
    EXPECT_TRUE(server->admit({again[userId], again[secret]}).player);
    // Same player, older secret: the pair from before the restart and the second login no longer
    // admits anybody.
    EXPECT_FALSE(server->admit({first[userId], first[secret]}).player);
    EXPECT_EQ(enter(guest("device-one")).at(userId), first[userId]);
    EXPECT_NE(enter(guest("device-one"), "1").at(userId), first[userId]);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::storage()))
        EXPECT_THAT(Files::read(entry.path()).value_or(""), Not(AnyOf(HasSubstr("hush"), HasSubstr("device-one"))));
}

TEST_F(AccountServer, RefusesWhoeverCannotProveTheAccount) {
    enrol(enter(guest("1"))[account], "Monty");
    enter(guest("2"));
    // The token of this first login is the one to repeat later, which is why "any" is refused
    // below.
    enter({{"source", "facebook"}, {"openid", "1"}, {"token", "first"}});
    const Json strangers[] = {
        member("Monty", "Hush-hush"),
        member("Monty", ""),
        member("", ""),
        guest(""),
        {{"source", "local"}, {"openid", "1"}, {"token", "guess"}},
        {{"source", "facebook"}, {"openid", "1"}, {"token", "any"}},
        {{"source", "facebook"}, {"openid", "2"}, {"token", ""}},
    };
    for (const Json& stranger : strangers)
        EXPECT_THAT(enter(stranger), ElementsAre("error on login")) << stranger;
    // Guest 1 has proved himself, so only the realm can be the reason here.
    for (const char* realm : {"99", "x", ""})
        EXPECT_THAT(enter(guest("1"), realm), ElementsAre("error on server")) << realm;
}

TEST_F(AccountServer, NoTwoPlayersHaveTheSameName) {
    const auto renamed = [&](const std::string& device, const std::string& name, const std::string& realm = "0") {
        Json who = guest(device);
        who.update({{"serverid", realm}, {"nickname", name}});
        return ask("login_server.php", who).starts_with("ok,");
    };
    EXPECT_TRUE(renamed("1", "Monty"));
    EXPECT_TRUE(renamed("1", "Monty")) << "the answer may have been lost";
    EXPECT_FALSE(renamed("2", "MONTY"));
    // On another realm the same device is another player, so even its own name is taken there.
    EXPECT_FALSE(renamed("1", "Monty", "1")) << "some rank lists join the realms";
    EXPECT_FALSE(renamed("2", "tin helmet")) << "a prepared commander";
    EXPECT_TRUE(renamed("2", "Ike"));
    // Case is ignored between two players, yet the owner may change it in his own name.
    EXPECT_TRUE(renamed("1", "monty"));
}

TEST_F(AccountServer, RegistrationSaysWhyItRefuses) {
    const std::string one = enter(guest("1"))[account], two = enter(guest("2"))[account];
    EXPECT_EQ(enrol(one, "Monty"), "ok");
    // "Other" is still free, so only the earlier registration of this account can refuse it.
    EXPECT_EQ(enrol(one, "Other"), "error on user already regist");
    EXPECT_EQ(enrol(two, "MONTY"), "error on mail exist");
    EXPECT_EQ(enrol("", "Other"), "error on account bind");
    for (const char* name : {"", "a,b", "a\nb", "\xff"})
        EXPECT_EQ(enrol(two, name), "error on accout create") << name;
    EXPECT_EQ(enrol(two, "Other", ""), "error on accout create");
}

} // namespace
