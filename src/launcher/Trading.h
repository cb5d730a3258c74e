#pragma once

#include "launcher/PlatformManager.h"

#include <functional>
#include <string>

/// Sharing and buying, as the edition has it. A callback replaces the one given before.
namespace PlatformManager {

/// Passes on what this edition tells of them.
void followTrades(IPlatform& edition);

inline bool suportShare() {
    return platformObj().suportShare();
}
void share(const std::string& comment, const std::string& summary, Callback onSuccess = {}, Callback onFailure = {});
/// Opens the top-up screen.
void showChongzhi();
void getDetailItems(platform::Owner owner, std::function<void(const TopUpCatalogue&)> callback);
inline std::string getMoneyType() {
    return platformObj().moneyType();
}
/// The credits come from the server, if the purchase goes through.
inline void buy(const std::string& productId) {
    platformObj().buyItem(productId);
}
/// Dispatched on `events` when the store is done with a product, bought or not.
inline constexpr platform::EventType<> buyEnded{"buyEnded"};

} // namespace PlatformManager
