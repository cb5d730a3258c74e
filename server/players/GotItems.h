#pragma once

#include "server/players/Goods.h"
#include "shared.pb.h"

namespace server {

/// The items among the goods, as the client gets them.
inline wire::GotItemInfo describeItems(const Goods& goods) {
    wire::GotItemInfo list;
    for (const auto& [id, count] : goods.items) {
        list.add_itemid(id);
        list.add_itemcnt(count);
    }
    return list;
}

inline wire::ItemInfo describeItem(const Counted& item) {
    wire::ItemInfo info;
    info.set_itemid(item.id);
    info.set_itemcnt(item.count);
    return info;
}

/// The same as a list of records.
inline void listItems(const Goods& goods, google::protobuf::RepeatedPtrField<wire::ItemInfo>& list) {
    for (const Counted& item : goods.items)
        *list.Add() = describeItem(item);
}

} // namespace server
