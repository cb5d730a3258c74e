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

} // namespace server
