// The goods of the store's window: the catalogue that a load carries, and the purchase of each.

#include "base.pb.h"
#include "features/store/rules/StoreOffers.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"
#include "server/social/Members.h"
#include "server/store/TopUps.h"

namespace server {
namespace {

/// One row of the catalogue. The client words the goods, and prices those that have no prices here.
struct CatalogueRow {
    std::string code;
    // Picked from by the number owned, see payListPrice.
    std::vector<int> prices;
    int percent = 0;
    // How long a bought ground or boost lasts.
    int seconds = 0;
    // Protection that comes with a boost, see protectFor.
    int protectedSeconds = 0;
    // Checked on purchase only by buyGround; for the other goods it is just passed to the client.
    int vipLevel = 0;

    static constexpr std::string_view table = "StoreGoods";
    static Columns<CatalogueRow> columns() {
        return {{"type", &CatalogueRow::code},
                {"c", &CatalogueRow::prices},
                {"percent", &CatalogueRow::percent},
                {"availableTimeLen", &CatalogueRow::seconds},
                {"protectTimeLen", &CatalogueRow::protectedSeconds},
                {"viplv", &CatalogueRow::vipLevel}};
    }
};

// ---- The catalogue ----

/// A boost is a buff under the number of the buildings that it speeds up; 0 for any other good.
int buffTypeOf(std::string_view code) {
    if (code == StoreCode::metalBoost)
        return numberOf(BuildingType::MetalFactory);
    return code == StoreCode::oilBoost ? numberOf(BuildingType::OilPump) : 0;
}

// 0 if no such buff is found. Goods that are no boosts look for type 0, so no buff may carry that
// number.
std::int64_t boostEnd(const Player& player, std::string_view code) {
    const auto buff = std::ranges::find(player.base().buffs(), buffTypeOf(code), &wire::AvailableBuff::type);
    return buff == player.base().buffs().end() ? 0 : buff->endtime();
}

wire::StoreItem describeGood(const Player& player, const CatalogueRow& row) {
    wire::StoreItem good;
    good.set_type(row.code);
    good.mutable_c()->Add(row.prices.begin(), row.prices.end());
    good.set_percent(row.percent);
    good.set_availabletimelen(row.seconds);
    good.set_protecttimelen(row.protectedSeconds);
    good.mutable_restrictivecond()->set_viplv(row.vipLevel);
    // A boost can be bought again once it has ended, so its end is the next time to buy; 0 means
    // at once.
    good.set_nextcouldbuytime(static_cast<std::int32_t>(boostEnd(player, row.code)));
    return good;
}

// Worked out anew from the owned goods and the current time, so a ground that has run out needs no
// clearing away. An empty type means that none is running.
BoughtGround groundUnder(const Player& player) {
    return groundOf(storedata_ProtoToJson(player.base().owned_goods()), unixTime());
}

/// Without a type, it stands for the usual ground.
wire::BaseGround describeBoughtGround(const Player& player) {
    wire::BaseGround record;
    if (const BoughtGround ground = groundUnder(player); !ground.type.empty()) {
        record.set_type(ground.type);
        record.set_endtime(static_cast<std::int32_t>(ground.e));
    }
    return record;
}

void describeStore(const Load& load, wire::RseLoad& answer) {
    for (const CatalogueRow& row : table<CatalogueRow>().rows())
        *answer.add_storeitems() = describeGood(load.owner, row);
    *answer.mutable_baseground() = describeBoughtGround(load.owner);
}

// ---- Buying ----

Refusal refusalFor(PurchaseError error) {
    // Cast by number, so the errors used here must have the same numbers in both enums.
    return static_cast<Refusal>(error);
}

// Dereferenced without a check: each good whose handler calls this needs a row in the table.
const CatalogueRow& rowOf(const Purchase& purchase) {
    return *table<CatalogueRow>().find(&CatalogueRow::code, purchase.request.type());
}

// Adds a record if there is none yet, so it is called only after payment. Otherwise a refused
// purchase would leave an empty record behind.
wire::StoreData& ownedRecordOf(const Purchase& purchase) {
    auto& owned = *purchase.player.mutable_base()->mutable_owned_goods();
    const auto known = std::ranges::find(owned, purchase.request.type(), &wire::StoreData::type);
    wire::StoreData& record = known == owned.end() ? *owned.Add() : *known;
    record.set_type(purchase.request.type());
    return record;
}

/// A price of 0 means that there is nothing to sell.
Refusal payAsked(const Purchase& purchase, int price) {
    if (price <= 0)
        return Refusal::NotNow;
    // A credit text that is no number becomes -1, which no price above 0 equals. Members are
    // charged 8000 of 10000 parts, so 800 for a price of 1000.
    return payCredits(purchase.session, platform::parseInteger(purchase.request.credit()).value_or(-1),
                      isMember(purchase.player) ? memberPriceOf(price, membersShare) : price);
}

// The number owned selects the price. Past the end of the list there is none, and the 0 put in its
// place makes payAsked refuse with NotNow.
Refusal payListPrice(const Purchase& purchase) {
    const int owned = ownedGood(storedata_ProtoToJson(purchase.player.base().owned_goods()), purchase.request.type()).q;
    return payAsked(purchase, priceOf(StoreGood{.c = rowOf(purchase).prices}, owned).value_or(0));
}

/// The amount is the one that the window showed, as long as the pack can hold it and the stores can take it.
Refusal buyPack(const Purchase& purchase) {
    // Always found, as this handler is registered only for the codes in resourcePacks.
    const ResourcePack& pack = *packNamed(purchase.request.type());
    const auto resource = pack.resource == Resource::Metal ? &Goods::metal : &Goods::oil;
    Goods contents;
    contents.*resource = pack.resource == Resource::Metal ? purchase.request.r1() : purchase.request.r2();
    // The amount comes from the client, so it is held between 1 and what the pack gives for this
    // player's storage.
    if (contents.*resource <= 0 || contents.*resource > packAmount(pack, 0, storageCaps(purchase.player).*resource))
        return Refusal::NotPermitted;
    const Goods delivered = whatFits(purchase.player, contents);
    if (delivered.*resource == 0)
        return Refusal::NoRoom;
    if (const Refusal refusal = payAsked(purchase, packPrice(contents.*resource)); isRefused(refusal))
        return refusal;
    grant(purchase.session, delivered, Tell::InAnswer);
    return Refusal::None;
}

// Raises every wall that is not being built to the level in the good's code, at one price worked
// out from all their present levels. The walls are collected first, so that those priced are
// exactly those raised.
Refusal buyWalls(const Purchase& purchase) {
    const int target = wallLevelOf(purchase.request.type());
    std::vector<Building*> walls;
    std::vector<int> levels;
    for (Building& building : *purchase.player.mutable_base()->mutable_buildings()) {
        if (propsOf(building).type == BuildingKind::Wall && !isBeingBuilt(building)) {
            walls.push_back(&building);
            levels.push_back(building.level());
        }
    }
    if (const Refusal refusal = payAsked(purchase, wallOffer(target, levels).price); isRefused(refusal))
        return refusal;
    for (Building* wall : walls) {
        // One level at a time, so raiseLevel runs for each step: twice from level 1 to 3. A wall
        // at the target or above is left alone.
        while (wall->level() < target)
            raiseLevel(purchase.player, *wall);
    }
    return Refusal::None;
}

/// A wider border, or more compression.
Refusal buyStep(const Purchase& purchase) {
    if (const Refusal refusal = payListPrice(purchase); isRefused(refusal))
        return refusal;
    wire::StoreData& owned = ownedRecordOf(purchase);
    // The higher count makes the next purchase look further along the price list.
    owned.set_q(owned.q() + 1);
    return Refusal::None;
}

/// Its count stays 0: one that had reached the end of its price list could never be bought again.
Refusal buyGround(const Purchase& purchase) {
    const CatalogueRow& row = rowOf(purchase);
    if (vipLevelOf(purchase.player) < row.vipLevel)
        return refusalFor(PurchaseError::VipLevelTooLow);
    // Any running ground blocks the purchase, including one of the other type.
    if (!groundUnder(purchase.player).type.empty())
        return refusalFor(PurchaseError::StillRunning);
    if (const Refusal refusal = payListPrice(purchase); isRefused(refusal))
        return refusal;

    wire::StoreData& owned = ownedRecordOf(purchase);
    owned.set_s(static_cast<std::int32_t>(unixTime()));
    // Counted from the stored start and not from a second look at the clock, so the length is
    // exact.
    owned.set_e(owned.s() + row.seconds);
    *purchase.answer.mutable_storedata() = owned;
    // Built after the owned record is written, because describeBoughtGround reads the new ground
    // from there.
    wire::RseBaseGround push;
    *push.mutable_baseground() = describeBoughtGround(purchase.player);
    purchase.session.send(push);
    return Refusal::None;
}

void protectFor(Session& session, int seconds) {
    Base& base = *session.player().mutable_base();
    // Takes the later of the two ends and does not add them up: with 3 hours left, buying 1 hour
    // changes nothing.
    base.set_protected_until(std::max(base.protected_until(), unixTime() + seconds));
    wire::RseProtectedTimeChanged push;
    push.set_protectendtime(static_cast<std::int32_t>(base.protected_until()));
    session.send(push);
}

// A boost that still runs is refused, not prolonged. Once paid, it becomes a buff on the base, the
// client is told of it, and the protection is added.
Refusal buyBoost(const Purchase& purchase) {
    const CatalogueRow& row = rowOf(purchase);
    if (boostEnd(purchase.player, row.code) > unixTime())
        return refusalFor(PurchaseError::StillRunning);
    if (const Refusal refusal = payListPrice(purchase); isRefused(refusal))
        return refusal;

    wire::AvailableBuff& buff = *purchase.player.mutable_base()->add_buffs();
    buff.set_type(buffTypeOf(row.code));
    buff.set_percent(row.percent);
    buff.set_begintime(static_cast<std::int32_t>(unixTime()));
    buff.set_endtime(buff.begintime() + row.seconds);
    wire::RseAvailableBuff push;
    *push.add_availablebuff() = buff;
    purchase.session.send(push);

    // The good is described again after the buff is stored, so the answer already shows the new
    // end as the next time to buy.
    protectFor(purchase.session, row.protectedSeconds);
    *purchase.answer.add_storeitem() = describeGood(purchase.player, row);
    return Refusal::None;
}

} // namespace

// Goods of one kind share a handler, which tells them apart by the type in the request. Handlers
// look up their pack or row without a check, so a code may be registered only with a handler whose
// table knows it.
void addStoreAnswers(Answers& answers) {
    using namespace StoreCode;
    for (const ResourcePack& pack : resourcePacks)
        answers.addPurchase(pack.code, buyPack);
    answers.addPurchase(wallsToLevel2, buyWalls);
    answers.addPurchase(wallsToLevel3, buyWalls);
    answers.addPurchase(widerBorder, buyStep);
    answers.addPurchase(compression, buyStep);
    answers.addPurchase(iceGround, buyGround);
    answers.addPurchase(desertGround, buyGround);
    answers.addPurchase(metalBoost, buyBoost);
    answers.addPurchase(oilBoost, buyBoost);
    answers.hook({.load = describeStore});
}

} // namespace server
