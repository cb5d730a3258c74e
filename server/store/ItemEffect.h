#pragma once

#include "features/store/rules/Items.h"
#include "server/players/Goods.h"

namespace server {

/// The columns of the item table that the client does not read.
struct ItemEffect {
    int id = 0;
    Goods gives;
    Goods needs;     ///< items that a use spends beside this one
    int minutes = 0; ///< see `raisedToProduction`

    static constexpr std::string_view table = Item::table;
    static Columns<ItemEffect> columns() {
        return {{"id", &ItemEffect::id},
                {"gives", &ItemEffect::gives},
                {"needs", &ItemEffect::needs},
                {"minutes", &ItemEffect::minutes}};
    }
};

} // namespace server
