/*
 * Fills the catalogue from the server's records and books a purchase into what the base owns.
 */
#include "features/store/rules/StoreCatalogue.h"

#include "store.pb.h"

StoreCatalogue storeitems_ProtoToJson(const google::protobuf::RepeatedPtrField<wire::StoreItem>& records) {
    StoreCatalogue catalogue;
    for (const wire::StoreItem& record : records) {
        // `quantity` is not read from the record and stays 0 here.
        catalogue[record.type()] = {
            .t = record.t(),
            .d = record.d(),
            .c = {record.c().begin(), record.c().end()},
            .i = record.i() != 0,
            .du = record.du(),
            .percent = record.percent(),
            .availableTimeLen = record.availabletimelen(),
            .protectTimeLen = record.protecttimelen(),
            .viplv = record.restrictivecond().viplv(),
            .nextCouldBuyTime = record.nextcouldbuytime(),
        };
    }
    return catalogue;
}

void addPurchase(OwnedGood& owned, const StoreGood& good, std::int64_t now) {
    owned.q += good.i ? static_cast<int>(good.quantity) : 1;
    // The time left is not carried over: with `du` 3600, a purchase at 1000 ends at 4600 even if
    // the old end was 1500.
    if (good.du > 0) {
        owned.s = now;
        owned.e = now + good.du;
    }
}
