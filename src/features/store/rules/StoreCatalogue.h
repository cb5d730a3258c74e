#pragma once

#include "features/store/rules/OwnedGoods.h"

#include <vector>

namespace wire {
class StoreItem;
}

/// One entry of the store's catalogue.
struct StoreGood {
    std::string t;                     ///< title
    std::string d;                     ///< description
    std::vector<int> c;                ///< prices in credits: entry q is asked of who owns q steps
    bool i = false;                    ///< a purchase adds `quantity` steps instead of one
    int du = 0;                        ///< seconds that a purchase stays valid; 0 is for ever
    int percent = 0;                   ///< of a boost, in hundredths
    int availableTimeLen = 0;          ///< seconds that a boost or a ground lasts
    int protectTimeLen = 0;            ///< seconds of protection that come with a boost
    int viplv = 0;                     ///< the VIP level that it needs
    std::int64_t nextCouldBuyTime = 0; ///< by the server's clock
    std::int64_t quantity = 0;         ///< of metal or oil, in a pack
};

/// By `StoreCode`.
using StoreCatalogue = std::map<std::string, StoreGood, std::less<>>;

StoreCatalogue storeitems_ProtoToJson(const google::protobuf::RepeatedPtrField<wire::StoreItem>& records);

/// A good that is valid for a time begins it anew.
void addPurchase(OwnedGood& owned, const StoreGood& good, std::int64_t now);

/// The store tells durations in hours, of which a part counts as a whole.
constexpr int startedHours(int seconds) {
    return seconds / 3600 + (seconds % 3600 > 0);
}
