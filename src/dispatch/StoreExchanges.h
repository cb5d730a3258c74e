#pragma once

/// The store, the bag, top-ups and the VIP club.
class StoreExchanges {
protected:
    static void bindHandlers();
};
