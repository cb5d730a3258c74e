/*
 * Sends buffs from the server and checks what they do to hourly production and to the static
 * factors behind it. push gives each one an end counted from the server's present second and lets
 * the client take it in. The last test needs no base and walks through the price table.
 */
#include "AtHome.h"
#include "base/BuyBuffData.h"
#include "base/QVBuffManager.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/functions/Calendar.h"

using namespace std::chrono_literals;

namespace {

class Buffs : public AtHome {
protected:
    // The percent counts in hundredths: 5000 adds a half, so production becomes 3/2, and 20,000
    // adds twice the amount, which makes it threefold.
    void push(int type, int percent, int seconds) {
        wire::RseAvailableBuff push;
        wire::AvailableBuff& buff = *push.add_availablebuff();
        buff.set_type(type);
        buff.set_percent(percent);
        buff.set_endtime(GlobalFunction::getServerSecond() + seconds);
        session().send(push);
        player.wait({});
    }
    static int hourly(int id) { return building(id).as<BuildingResource>()->GetHourlyProduction(); }
};

TEST_F(Buffs, RaiseTheirOwnResourceUntilTheyEndAndRefuseASecondMeanwhile) {
    const int metal = hourly(Factory), oil = hourly(Pump);
    push(1, 5000, 10);
    // Refused, as one of the same type is still running. Type 7 changes neither of the two
    // resources.
    push(1, 20'000, 100);
    push(7, 5000, 100);
    EXPECT_EQ(std::tuple(hourly(Factory), hourly(Pump)), std::tuple(metal * 3 / 2, oil));

    // Longer than the 10 seconds of the first buff but not the 100 of the second, so a second one
    // that had been kept would still show here.
    player.wait(12s);
    EXPECT_EQ(BuildingResource::s_metalacc, 1);
    EXPECT_EQ(BuildingResource::s_metalend, 0);
    push(1, 20'000, 100);
    EXPECT_EQ(hourly(Factory), 3 * metal);
}

TEST_F(Buffs, OneThatIsRemovedLeavesTheOtherRunning) {
    push(1, 5000, 100);
    push(2, 10'000, 100);
    EXPECT_TRUE(QVBuffManager::self().RemoveBuff({.type = 1}));
    EXPECT_FALSE(QVBuffManager::self().RemoveBuffByType(1));
    EXPECT_EQ(std::tuple(BuildingResource::s_metalacc, BuildingResource::s_oilacc), std::tuple(1, 2));
}

TEST_F(Buffs, ALoadReplacesThem) {
    push(2, 1500, 1000);
    // Written into the record and not sent, so it arrives only with the load. The oil buff was
    // never in the record and has to be gone afterwards.
    wire::AvailableBuff& kept = *record().mutable_base()->add_buffs();
    kept.set_type(1);
    kept.set_percent(10'000);
    kept.set_endtime(GlobalFunction::getServerSecond() + 1000);
    reload();
    EXPECT_EQ(std::tuple(BuildingResource::s_metalacc, BuildingResource::s_oilacc), std::tuple(2, 1));
}

TEST(AttackBuffPrices, BeginWithTheFirstPurchaseAndRiseWithEach) {
    EXPECT_EQ(BuyBuffData::getItemByBuysNum(0), nullptr);
    BuyBuffRow before;
    // Asks for the row after the last one until there is none. The count at the end equals the
    // size of the table only if the numbers have no gap.
    while (const BuyBuffRow* row = BuyBuffData::getItemByBuysNum(before.cnt + 1)) {
        EXPECT_GT(row->price, before.price);
        EXPECT_GT(row->BuyAttackBUFFLiftNum, before.BuyAttackBUFFLiftNum);
        before = *row;
    }
    EXPECT_EQ(before.cnt, std::ssize(AssetManager::table<BuyBuffRow>().rows()));
    // Keeps an empty table from passing.
    EXPECT_GT(before.cnt, 0);
}

} // namespace
