/*
 * Logs a client in to a test server, calls the global functions for battle reports and checks
 * which records arrive.
 */
#include "battle/Reports.h"
#include "battle/units/Stance.h"
#include "core/global/Modes.h"
#include "session.pb.h"
#include "support/WithServer.h"

namespace {

struct Reports : WithServer {
    Reports() { logIn(); }
};

TEST_F(Reports, AStanceIsSentWhenItChangesOrIsForced) {
    // Of the four calls the last two are sent: setting the current stance changes nothing, and the
    // change to 1 has sending switched off.
    GLOBAL::setUnitStance(GLOBAL::unitStance);
    GLOBAL::setUnitStance(1, {.send = false});
    GLOBAL::setUnitStance(2);
    GLOBAL::setUnitStance(2, {.force = true});
    wait();
    const auto isStandGround = testing::Property(&wire::RceRecord::value1, 2);
    EXPECT_THAT(received<wire::RceRecord>(), testing::ElementsAre(isStandGround, isStandGround));
}

TEST_F(Reports, TroopsAreCountedOnlyOnTheOwnBase) {
    // Requests made by the login must not be counted below.
    requests.clear();
    for (const Mode mode : {Mode::View, Mode::Build}) {
        GLOBAL::_mode = mode;
        GLOBAL::forcePeopleCheck();
    }
    wait();
    EXPECT_EQ(requests.size(), 1);
    EXPECT_EQ(received<wire::RceUpdatePeople>().size(), 1);
}

} // namespace
