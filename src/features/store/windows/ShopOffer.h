#pragma once

#include "features/store/StorePurchases.h"
#include "features/store/rules/StoreCatalogue.h"

#include <optional>

namespace platform {
class Sprite;
}

/// One good as the store's window offers it at this moment: what its card and the buy panel both go by.
class ShopOffer {
public:
    /// The goods of a tab that the catalogue has, in their order.
    static std::vector<ShopOffer> under(STORE::Tab tab);

    const std::string& code() const { return _code; }
    const StoreGood& good() const;
    const std::string& picture() const { return _picture; }

    /// Nothing if it is sold out.
    std::optional<int> listPrice() const;
    std::optional<int> memberPrice() const;
    /// What this player pays.
    std::optional<int> price() const { return isMember() ? memberPrice() : listPrice(); }

    bool isGround() const;
    bool needsHigherVip() const;
    /// Seconds until it can be bought again. The two grounds wait for whichever runs.
    std::int64_t secondsToWait() const;
    /// Empty if there is no wait.
    std::string waitText() const;

    /// Members of the outside platform pay less.
    static bool isDiscountOn();
    static bool isMember();
    /// Fills the symbol "memberNotice": thanks to a member, an invitation to everybody else.
    static void showMemberNotice(platform::Sprite& notice);

private:
    ShopOffer(std::string code, std::string picture) : _code(std::move(code)), _picture(std::move(picture)) {}

    std::string _code;
    std::string _picture;
};
