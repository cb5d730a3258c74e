/*
 * Sends two army requests through the client's exchange and checks the fields that arrive at the
 * server. The hook copies each matching message, and they are compared after two frames.
 */
#include "AtHome.h"
#include "battle/army/ArmyExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "units.pb.h"

namespace {

using ArmyRequests = AtHome;

TEST_F(ArmyRequests, ReachTheServerWithTheirUnitsInOrder) {
    wire::RceAddArmy added;
    wire::RceRecoverArmy recovered;
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* report = dynamic_cast<const wire::RceAddArmy*>(&request))
            added = *report;
        if (const auto* recovery = dynamic_cast<const wire::RceRecoverArmy*>(&request))
            recovered = *recovery;
    };
    Units::Spawn({0, 300}, 4, Units::NO_ID);
    Units::Spawn({40, 300}, 3, Units::NO_ID);
    CommunicateWatcher::requestAddArmy(CommunicateTypeList::ADD_ARMY_REIN, Units::_units);
    CommunicateWatcher::requestQuickAdd(1, 25);
    player.waitFrames(2);
    // The hook holds references to locals of this test, so it is taken off before they go.
    server.onRequest = {};

    ASSERT_EQ(added.army_size(), 2);
    // The units arrive as they were spawned, 4 before 3, and not sorted by type.
    EXPECT_EQ(std::tuple(added.type(), added.army(0).type(), added.army(1).type()), std::tuple(2, 4, 3));
    EXPECT_EQ(std::tuple(recovered.type(), recovered.credit()), std::tuple(1, 25));
}

} // namespace
