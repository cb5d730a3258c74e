#pragma once

#include "launcher/web/Outcome.h"

#include <string>

/// Where the address set is asked for.
struct PlatRequestConfig {
    /// The edition's endpoint, or else that of the internal test server.
    static std::string urlConfigAddress();
    /// For an edition that names no place for its cached files.
    static std::string CDN_CacheFiles_PreUrl();

    static inline std::string addressSet;
};

/// The operator's table of addresses, fetched once in a run. Most of the game asks `EnvironmentParameter` instead.
class AddressInfo {
public:
    static constexpr int MaxRequestNum = 3;
    enum class Indicator { Shown, None };

    /// Succeeds at once if the set is there. A failure is `HttpRequest::inputOutputError` or 0, and ends the wait.
    static void RequestWebSites(platform::Owner owner, Outcome<int>::Success onSuccess, Outcome<int>::Failure onFailure,
                                Indicator indicator = Indicator::Shown);

    /// Where the usage log goes: to the deployment's own addresses, until the set names others.
    static std::string eventLogUrl();
    static std::string tapLogUrl();

    static inline std::string Game_PreUrl, HeadPic_PreUrl, XmlLoad_PreUrl, MaterialsLoad_PreUrl;
    static inline std::string Announcement_WebSite, Strategy_WebSite;
    static inline std::string pinglun_PreUrl;   ///< the page where players rate the game
    static inline std::string StandInStore_Url; ///< where credits are to be had for nothing, if anywhere
    static inline std::string Rank_Url, pushToken_Url;
    static inline std::string Log_Url, OperateLog_Url, sourceLog_Url;
    static inline bool acceptsStandInNetwork = false; ///< the operator takes logins of `FacebookPlatMock`
};
