#pragma once

#include "launcher/edition/IplatConfig.h"
#include "platform/foundation/Geometry.h"

#include <map>
#include <optional>
#include <pugixml.hpp>

/// Answers every question for a web address, the client's version and the device. With dynamic addresses, the prefixes
/// are empty until `AddressInfo` has fetched them. All prefixes end in a slash.
class EnvironmentParameter {
public:
    /// Throws `std::logic_error` if the edition has none.
    static int getPlatVerision();

    /// The one prefix of an edition without dynamic addresses. Reading it sets `SocketTest`.
    static std::string seriverPreUrl();
    static std::string gamePreUrl();
    static std::string headPicPreUrl();
    static std::string xmlLoadPreUrl();
    static std::string materialsLoadPreUrl();
    static std::string cdnCacheFiles_PreUrl();
    static std::string cdnCaheConfig_PreUrl();
    static std::string cdnCaheImg_PreUrl();

    static std::string strategyWebsite();
    static std::string announcementWebSite();
    static std::string rankListUrl();
    static std::string VerifyVersionUrl();
    static std::string SwitchXmlUrl();
    /// The page that explains the limit on play time.
    static std::string playTimeLimitUrl();

    static bool isIos();
    /// The kind of device and its operating system, as the account server is told.
    static std::string deviceInfo();

    /// The campaign list, and the texts of the lamp festival's drops.
    static std::optional<pugi::xml_document> zhanyiXML();
    static std::optional<pugi::xml_document> CaidengXML();

    /// Design sizes by screen; see `ScreenSelfadapt`.
    static inline const std::map<std::string, platform::Size> ScreenList{{"default", {960, 640}}};
    /// The value of the launch parameter `pf` on the platform that takes stories in place of shares.
    static constexpr const char* storyPlatform = "page";

    static inline EditionAddresses extrObj;
    static inline bool SocketTest = false; ///< the socket goes to the outside test server, whatever the login says
    static inline bool ignoreTutorial = false;
    static inline bool showStats = false;
    static inline double oriZoom = 1; ///< the map's zoom at the start
    static inline int PickType = 0;   ///< 0 a phone, 1 a tablet
};
