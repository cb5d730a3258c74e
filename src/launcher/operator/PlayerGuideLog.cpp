/*
 * Posts two kinds of record: tutorial steps, each with the seconds since the step before, and tap
 * counts gathered between reports. Both pass through `post`, which adds who the player is and
 * where he plays. Steps, the device report among them, stop once the tutorial is completed, while
 * tap counts go on.
 */
#include "launcher/operator/PlayerGuideLog.h"

#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/util/ApplicationInfoDesc.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/web/AddressInfo.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

// clang-format off
constexpr const char* capabilityKeys[] = {
    "_internal", "avHardwareDisable", "cpuArchitecture", "hasAccessibility", "hasAudio", "hasAudioEncoder",
    "hasEmbeddedVideo", "hasIME", "hasMP3", "hasPrinting", "hasScreenBroadcast", "hasScreenPlayback",
    "hasStreamingAudio", "hasStreamingVideo", "hasTLS", "hasVideoEncoder", "isDebugger", "isEmbeddedInAcrobat",
    "language", "languages", "localFileReadDisable", "manufacturer", "maxLevelIDC", "os", "pixelAspectRatio",
    "playerType", "screenColor", "screenDPI", "screenResolutionX", "screenResolutionY", "serverString",
    "supports32BitProcesses", "supports64BitProcesses", "touchscreenType", "version",
};
// clang-format on

std::string deviceReport() {
    // Only these keys have a real value here; every other key in the list is reported as "false".
    const std::map<std::string, std::string> known{
        {"cpuArchitecture", Device::processor()},
        {"language", Device::language()},
        {"languages", Device::language()},
        {"os", Device::operatingSystem()},
        {"screenResolutionX", std::to_string(wholePartInt(Device::screenSize().width))},
        {"screenResolutionY", std::to_string(wholePartInt(Device::screenSize().height))},
        {"version", ApplicationInfoDesc::NativeInfo().versionNumber},
    };
    std::string report;
    // The list fixes the order, so the report begins
    // "_internal=false,avHardwareDisable=false,cpuArchitecture=" and ends with a comma.
    for (const std::string key : capabilityKeys)
        report += key + "=" + (known.contains(key) ? known.at(key) : "false") + ",";
    return report;
}

} // namespace

PlayerGuideLog& PlayerGuideLog::getInstance() {
    static PlayerGuideLog instance;
    return instance;
}

std::string PlayerGuideLog::PlayerGuideLogURL() {
    return AddressInfo::eventLogUrl();
}

void PlayerGuideLog::log(std::string_view step, std::string_view detail) {
    if (TUTORIAL::_completed)
        return;
    // `exchange` stores the present time and hands back that of the previous step: steps at 100 s
    // and 135 s give a `timeCost` of 35. The first step is measured from the creation of this
    // object. A step dropped after the tutorial does not move the mark.
    const std::chrono::seconds sinceLastStep = runningTime() - std::exchange(_lastStep, runningTime());
    Json fields{{"time", GLOBAL::Timestamp()}, {"timeCost", sinceLastStep.count()}, {"act1", step}};
    // A detail of "0" counts as none, and "act2" is then left out altogether.
    if (!detail.empty() && detail != "0")
        fields["act2"] = detail;
    post(PlayerGuideLogURL(), std::move(fields));
}

void PlayerGuideLog::sendPhoneInfo() {
    log("deviceinfo", deviceReport());
}

void PlayerGuideLog::sendOperateLog() {
    std::string counts;
    // The counts are taken out and the map emptied in one go, so the next report starts from zero.
    // Two taps on "a" and one on "b" give "a=2,b=1,", in the order of the codes.
    for (const auto& [code, count] : std::exchange(_taps, {}))
        counts += code + "=" + std::to_string(count) + ",";
    if (!counts.empty())
        post(AddressInfo::tapLogUrl(), {{"op", counts}});
}

void PlayerGuideLog::post(const std::string& address, Json fields) {
    // These fields are merged in last, so they would replace any of the same name that the caller
    // had set.
    fields.update({{"uid", BASE::_loginID},
                   {"level", LOGIN::_loginLevel},
                   {"sid", ServerInfo::getNowServerId()},
                   {"platform", PlatformManager::getPlatName()}});
    HttpRequest::postRequest(address, fields, Owner::none(), {});
}

// Cut down to whole seconds, so 12.9 s counts as 12 and a step's cost can be off by less than one
// second.
std::chrono::seconds PlayerGuideLog::runningTime() {
    return std::chrono::floor<std::chrono::seconds>(Clock::now());
}
