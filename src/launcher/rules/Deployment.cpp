/*
 * Looks a setting up among the launch parameters first, then in the installed file, which is read
 * once and kept.
 */
#include "launcher/rules/Deployment.h"

#include "platform/device/Device.h"
#include "platform/foundation/Json.h"
#include "platform/storage/Folders.h"

using namespace platform;

std::string Deployment::setting(const std::string& name) {
    if (const auto given = Device::launchParameters().find(name); given != Device::launchParameters().end())
        return given->second;
    static const Json installed = Json::parse(Folders::readInstalled("assets/deployment.json").value_or("{}"));
    return installed.value(name, "");
}

void Deployment::replace(std::map<std::string, std::string> settings) {
    // Merging adds only names that are not there yet, so the new settings win over older launch
    // parameters.
    settings.merge(Device::Parameters(Device::launchParameters()));
    Device::setLaunchParameters(std::move(settings));
}
