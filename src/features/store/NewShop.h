#pragma once

/// The shop of item cards, which the server stocks.
class NewShop {
public:
    /// In its opening hours, and from a certain VIP level at any time.
    static bool isOpen();
    /// Shows the shop once the server has named its goods, or says that it is closed.
    static void open();
};
