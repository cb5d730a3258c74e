#pragma once

#include "features/store/windows/ShopOffer.h"
#include "ui/BasePanel.h"

/// Lies over the goods of the store's window, tells what one of them does, and asks whether to buy it.
class ShopBuyPanel : public BasePanel {
public:
    explicit ShopBuyPanel(std::function<void(const ShopOffer&)> onBuy);

    /// Does nothing while it shows a good already.
    void show(const ShopOffer& offer);

private:
    void registerEvent() override;
    void setShow() override;

    void hide();
    void refresh();
    std::string description() const;
    /// What stands in the place of the price; empty if the price shows.
    std::string obstacle() const;

    std::function<void(const ShopOffer&)> _onBuy;
    std::optional<ShopOffer> _offer;
};
