#pragma once

#include <cstdint>

/// The shop of item cards, which the server stocks.
class NewShop {
public:
    /// In its opening hours, and from a certain VIP level at any time.
    static bool isOpen();
    /// Shows the shop once the server has named its goods, or says that it is closed.
    static void showNewShopWindow();
};

namespace GLOBAL {

inline bool _openNewStore = false;
inline int _displayAlwaysVIPLv = 0; ///< from this VIP level on the new store's icon always shows
/// When the new store is open, in Unix time.
inline std::int64_t _noonBeginTime = 0, _noonEndTime = 0, _nightBeginTime = 0, _nightEndTime = 0;

} // namespace GLOBAL

namespace GlobalFunction {

bool isNewStoreOpen();

} // namespace GlobalFunction
