#pragma once

/// The gift window.
namespace POPUPS {

/// Tab 1 is the daily gift, tab 2 the level gifts.
void showGiftWindow(int tab = 1);

} // namespace POPUPS
