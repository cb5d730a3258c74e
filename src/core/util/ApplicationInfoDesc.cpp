/*
 * Reads the installed descriptor once and turns its version into a number that can be compared.
 * `NativeInfo` triggers the read on its first call and returns the same object from then on, so a
 * failed read, which gives empty fields and a version of 0, also lasts for the whole run.
 */
#include "core/util/ApplicationInfoDesc.h"

#include "core/rules/Values.h"
#include "core/tables/XMLParser.h"
#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Folders.h"

#include <cmath>

using namespace platform;

namespace {

ApplicationInfoDesc readDescriptor() {
    const std::string text = Folders::readInstalled("assets/application.xml").value_or("");
    const auto document = XMLParser::parse(text);
    if (!document) {
        warn("assets/application.xml cannot be read");
        return {};
    }
    const pugi::xml_node root = document->document_element();
    // A child that is missing gives an empty text. The values are copied into strings here,
    // because `child_value` points into the document, which ends with this function.
    return {.packageId = root.child_value("id"),
            .versionNumber = root.child_value("versionNumber"),
            .versionId = ApplicationInfoDesc::handleVersionId(root.child_value("versionNumber")),
            .appName = root.child_value("name"),
            .appXml = text};
}

} // namespace

const ApplicationInfoDesc& ApplicationInfoDesc::NativeInfo() {
    static const ApplicationInfoDesc info = readDescriptor();
    return info;
}

int ApplicationInfoDesc::handleVersionId(std::string_view version) {
    const std::vector<std::string> parts = split(version, ".");
    int total = 0;
    // Each part weighs 1000 times the one after it: "1.2.3" gives 1000000, then 1002000, then
    // 1002003. The weight depends on the count of parts, so results compare only between versions
    // with equally many.
    for (std::size_t i = 0; i < parts.size(); ++i)
        total = toInt32(total + toNumber(parts[i]) * std::pow(1000, parts.size() - 1 - i));
    return total;
}

bool ApplicationInfoDesc::mayEndItself() {
    return !Device::operatingSystem().starts_with("iPh");
}
