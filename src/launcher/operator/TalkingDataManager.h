#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <vector>

struct TopUpItem;

struct TalkingDataConst {
    static constexpr std::string_view account_id = "account_id", account_type = "account_type",
                                      account_name = "account_name", account_gameServer = "account_gameServer",
                                      account_level = "account_level", mission_begin = "mission_begin",
                                      mission_complete = "mission_complete";
};

/// Where a statistics service hears of logins, missions, taps and payments. This edition has no such service: the hooks
/// are empty and a call to one does nothing. The calls stay for the edition that fills them in, and the names that they
/// pass are for the readers of its reports, never for the player.
class TalkingDataManager {
public:
    using Text = std::string_view;

    static TalkingDataManager& getInstance() {
        static TalkingDataManager instance;
        return instance;
    }

    // ---- The hooks ----

    void init() {}
    /// `key` and `stage` are of `TalkingDataConst`.
    void setAccount(Text /*key*/, Text /*value*/) {}
    void setMission(Text /*stage*/, Text /*mission*/) {}
    /// Credits are being spent.
    void setPay(Text /*name*/, int /*count*/, std::int64_t /*credits*/) {}
    void setEvent(Text /*name*/, std::initializer_list<Text> /*keys*/, std::initializer_list<Text> /*values*/) {}
    void setChargeRequestAdapt(Text /*order*/, Text /*product*/, double /*price*/, Text /*currency*/, Text /*store*/) {}
    void setChargeSuccess(Text /*order*/) {}

    // ---- What is done all the same ----

    /// Keeps the top-up products from run to run, each under its id.
    void addPurcheConfig(const std::vector<TopUpItem>& items);
};
