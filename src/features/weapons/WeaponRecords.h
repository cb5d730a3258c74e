#pragma once

// The wire has records of its own for each kind of weapon; the game has one for all three.

#include "features/weapons/WeaponBag.h"
#include "weapons.pb.h"

inline WeaponCopy copyOf(const wire::WeaponCom& record) {
    return {.id = record.id(),
            .rowId = record.comid(),
            .level = record.level(),
            .lock = record.lock(),
            .exp = record.exp()};
}

inline WeaponCopy copyOf(const wire::WeaponEmblem& record) {
    return {.id = record.id(), .rowId = record.emblemid(), .lock = record.lock(), .exp = record.exp()};
}

inline WeaponCopy copyOf(const wire::WeaponBook& record) {
    return {.id = record.id(),
            .rowId = record.bookid(),
            .level = record.level(),
            .lock = record.lock(),
            .exp = record.exp()};
}

template <class Record>
std::vector<WeaponCopy> copiesOf(const google::protobuf::RepeatedPtrField<Record>& records) {
    std::vector<WeaponCopy> copies;
    for (const Record& record : records)
        copies.push_back(copyOf(record));
    return copies;
}

/// The answer to an operation, with the record that it is about; null if it names none.
template <class Record>
WeaponBag::Result resultOf(const auto& answer, const Record* record) {
    return {.ret = answer.ret(),
            .type = answer.type(),
            .baseType = answer.basetype(),
            .copy = record ? std::optional(copyOf(*record)) : std::nullopt};
}
