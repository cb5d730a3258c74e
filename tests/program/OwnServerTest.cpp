/*
 * Prepares stored records in which a guest already has a player, then starts the program's own
 * server and checks which realms it offers.
 */
#include "program/OwnServer.h"

#include "platform/storage/Folders.h"

#include <gmock/gmock.h>

TEST(OwnServer, OpensTheRecommendedRealmAndThoseOnWhichSomebodyHasBegun) {
    {
        server::Server lastYears{{.folder = platform::Folders::storage() / "server"}};
        server::Account& account = lastYears.accounts().ofGuest("device");
        lastYears.accounts().change(account).players[1] = lastYears.players().create().id();
        // Has to be stored before the scope ends this server and the next one starts.
        ASSERT_TRUE(lastYears.keep({}));
    }
    std::vector<int> realms;
    const auto server = startOwnServer();
    for (const server::Realm& realm : server->realms)
        realms.push_back(realm.id);
    EXPECT_THAT(realms, testing::ElementsAre(1, 3));
}
