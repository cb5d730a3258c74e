#pragma once

#include "features/store/rules/StoreCode.h"

#include <cstdint>
#include <map>
#include <string>

namespace google::protobuf {
template <class>
class RepeatedPtrField;
}

namespace wire {
class StoreData;
}

/// What a base owns of one good of the store.
struct OwnedGood {
    int q = 0;          ///< steps bought
    std::int64_t s = 0; ///< when a timed good began, by the game clock
    std::int64_t e = 0; ///< when it ends
};

/// By `StoreCode`.
using OwnedGoods = std::map<std::string, OwnedGood, std::less<>>;

OwnedGoods storedata_ProtoToJson(const google::protobuf::RepeatedPtrField<wire::StoreData>& records);
/// All 0 for what was never bought.
OwnedGood ownedGood(const OwnedGoods& owned, std::string_view code);
/// Takes out the overdrives and the faster building once they have run out.
void dropExpired(OwnedGoods& owned, std::int64_t now);

/// What the owned goods do to a base at one moment.
struct StoreEffects {
    int mapWidth = 1100;
    int mapHeight = 880;
    double storageFactor = 1;
    double buildTimeFactor = 1;
    int productionPower = 0; ///< seconds of unit production done in one; 0 without an overdrive
    std::int64_t productionSecondsLeft = 0;
    int harvestPower = 0; ///< factor of the harvest; 0 without an overdrive
    std::int64_t harvestEnd = 0;
    std::int64_t researchSecondsLeft = 0;
};

StoreEffects effectsOf(const OwnedGoods& owned, std::int64_t now);

/// Ice or desert in place of the usual ground.
struct BoughtGround {
    std::string type;   ///< its `StoreCode`
    std::int64_t e = 0; ///< when it ends
};

/// Empty if neither is running.
BoughtGround groundOf(const OwnedGoods& owned, std::int64_t now);
