/*
 * Turns the server's store records into a map by code and derives from it what a base gains at a
 * given moment. The map is plain state that the caller holds, and nothing here reads a clock:
 * `now` must come from the same clock as the ends in the records. Effects are worked out anew on
 * each call, so they hold only for the `now` that was passed.
 */
#include "features/store/rules/OwnedGoods.h"

#include "base/rules/Area.h"
#include "core/rules/Values.h"
#include "platform/foundation/Numbers.h"
#include "store.pb.h"

using namespace platform;

namespace {

/// The strongest comes first, and only one counts.
constexpr struct {
    const char* code;
    int power;
} productionOverdrives[] = {
    {StoreCode::productionOverdrive3, 10},
    {StoreCode::productionOverdrive2, 6},
    {StoreCode::productionOverdrive, 4},
};

/// Null unless the good is owned and its time has not run out.
const OwnedGood* runningGood(const OwnedGoods& owned, std::string_view code, std::int64_t now) {
    // A good still counts in the very second of its end, with 0 seconds left.
    const auto found = owned.find(code);
    return found != owned.end() && found->second.e >= now ? &found->second : nullptr;
}

/// Cut to two decimals, not rounded: 13 steps give 2.29.
double storageFactorOf(int steps) {
    // In binary floating point 2.3 * 100 falls just below 230, so the cut yields 229; rounding
    // would change the capacity.
    return static_cast<double>(wholePart((1 + 0.1 * steps) * 100)) / 100;
}

} // namespace

OwnedGoods storedata_ProtoToJson(const google::protobuf::RepeatedPtrField<wire::StoreData>& records) {
    OwnedGoods owned;
    // If a code comes twice, the later record replaces the earlier.
    for (const wire::StoreData& record : records)
        owned[record.type()] = {.q = soundCount(record.q()), .s = record.s(), .e = record.e()};
    return owned;
}

OwnedGood ownedGood(const OwnedGoods& owned, std::string_view code) {
    const auto found = owned.find(code);
    return found == owned.end() ? OwnedGood{} : found->second;
}

void dropExpired(OwnedGoods& owned, std::int64_t now) {
    using namespace StoreCode;
    // Harvest overdrive and grounds stay in the map after their end; their readers compare the end
    // with `now` themselves.
    for (const char* code :
         {productionOverdrive, productionOverdrive2, productionOverdrive3, researchOverdrive, fasterBuilding}) {
        if (!runningGood(owned, code, now))
            owned.erase(code);
    }
}

StoreEffects effectsOf(const OwnedGoods& owned, std::int64_t now) {
    StoreEffects effects;
    const int borderSteps = ownedGood(owned, StoreCode::widerBorder).q;
    const Size area = buildableArea(borderSteps);
    effects.mapWidth = int(area.width);
    effects.mapHeight = int(area.height);
    effects.storageFactor = storageFactorOf(ownedGood(owned, StoreCode::compression).q);

    // With HOD and HOD3 both running, the power is 10 and the time left is that of HOD3, even if
    // HOD lasts longer.
    for (const auto& [code, power] : productionOverdrives) {
        if (const OwnedGood* overdrive = runningGood(owned, code, now)) {
            effects.productionPower = power;
            effects.productionSecondsLeft = overdrive->e - now;
            break;
        }
    }
    if (const std::int64_t end = ownedGood(owned, StoreCode::harvestOverdrive).e; end > now) {
        effects.harvestPower = 2;
        effects.harvestEnd = end;
    }
    if (const OwnedGood* overdrive = runningGood(owned, StoreCode::researchOverdrive, now))
        effects.researchSecondsLeft = overdrive->e - now;
    if (runningGood(owned, StoreCode::fasterBuilding, now))
        effects.buildTimeFactor = 0.8;
    return effects;
}

BoughtGround groundOf(const OwnedGoods& owned, std::int64_t now) {
    // Desert is asked first, so it wins should both be running.
    for (const char* code : {StoreCode::desertGround, StoreCode::iceGround}) {
        if (const std::int64_t end = ownedGood(owned, code).e; end > now)
            return {code, end};
    }
    return {};
}
