#pragma once

#include <string>

/// Addresses in which an edition departs from the usual ones; empty where it does not.
struct EditionAddresses {
    /// As `cdnPreUrl`: cached files lie below the game prefix.
    static constexpr const char* gameUrl = "gameUrl";
    /// As `imgPreUrl`: pictures lie at the asset address.
    static constexpr const char* assetUrl = "assetUrl";

    std::string preUrl; ///< the server prefix, without dynamic addresses
    std::string cdnPreUrl;
    std::string imgPreUrl;
    std::string rankUrl; ///< without dynamic addresses
};

/// The fixed choices of one edition.
struct IplatConfig {
    bool FUNC_FRESH_TARGET_ON = false; ///< newcomer targets
    bool IS_DEBUG_VERSION = false;
    bool FUNC_GUIBIN_ON = false;    ///< the VIP club
    bool FUNC_YAOQINGMA_ON = false; ///< invitation codes
    bool isSandBoxPayTest = false;
    bool isOpenEvaluateFunc = false; ///< the rating prompt
    bool GuideDefense = false;       ///< the headquarters offer the choice of the defenders' stance
    bool DynamicAddressOn = false;   ///< addresses come from the endpoint `dyAddress`
    bool Chat_Func_On = false;
    bool DefenceChangeOn = false; ///< the defence event shows its discount in place of its ranks
    std::string dyAddress;
    EditionAddresses extObj;
    bool requestJson = false;    ///< the server list comes as JSON
    bool facebookSuport = false; ///< the social network, where there is a way to reach it
    std::string platFormName;
    int platVersion = 0; ///< the client's version, as the servers hear it
};

IplatConfig GlobalEn_PlatConfig();

/// The extra flags that an edition may set; ask `PlatformManager::getFlagByAttr`.
struct PlatExtrFlag {
    static constexpr const char* DontShowQiehuan = "dontShowQiehuan"; ///< no account switch in the settings
    static constexpr const char* HasKuaisuDenglu = "haveKuaisudenglu";
    static constexpr const char* UsePlatPayPage = "usePlatPaypage";         ///< in place of the top-up window
    static constexpr const char* HideLevelGiftVaule = "hideLevelGistVaule"; ///< set, level gifts do show their worth
    static constexpr const char* HideNewServer = "hideNewServer";           ///< no choice of servers
    static constexpr const char* EmailHelp = "emailHelp";                   ///< the settings offer a letter to support
    static constexpr const char* DefaultBigZoom = "bigzoom";                ///< large screens start zoomed in
    static constexpr const char* BackHomeQuick = "backhomequick";
    static constexpr const char* UseOneCard = "useOneCard"; ///< a single card is used without a window
    static constexpr const char* UseCardLightTip = "useCardLightTip";
    static constexpr const char* ForceRegister = "forceRegister";
    static constexpr const char* SendWifiMac = "sendWifiMac";        ///< logins carry the hardware address
    static constexpr const char* StoreKeepsAccount = "storeAccount"; ///< the switch button says "log out", and rests
    static constexpr const char* YaoqingOutSide = "yaoqingoutside";  ///< the HUD has an invitation icon
};
