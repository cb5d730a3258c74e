#pragma once

#include <cstdint>
#include <string>

/// The player's items, as the server last listed them.
class BagInfo {
public:
    static BagInfo& getInstance();

    /// Opens the bag, once the server has answered.
    void requestBagData();
    /// How many lie in the bag; those in the temporary bag do not count.
    int countOf(int itemId) const;

    static constexpr int StormAttackCardUse_PerTime = 1;
    int getStormAttackCardNum() const;
    bool canStormAttack() const { return getStormAttackCardNum() >= StormAttackCardUse_PerTime; }
    static std::string getStormAttackCardName();
};
