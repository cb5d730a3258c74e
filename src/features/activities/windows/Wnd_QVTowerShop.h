#pragma once

#include "ui/Wnd_Base.h"

namespace wire {
class RseBuyTower;
}

/// Sells, once, the right to build more towers than the command centre allows.
class Wnd_QVTowerShop : public Wnd_Base {
public:
    Wnd_QVTowerShop();

    static void rseBuyTower_hd(const wire::RseBuyTower& answer);

private:
    void excuteBeforeOpen() override;
    void showOffer();
    void onClickBuy();

    // The offer is asked for until one with a price has come.
    static inline int _price = 0;
    static inline int _cnt = 0;
};
