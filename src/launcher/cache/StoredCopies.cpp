#include "launcher/cache/StoredCopies.h"

#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Folders.h"

using namespace platform;

std::optional<std::string> GlobalFunction::getLocal(std::string_view name) {
    const auto configuration = GLOBAL::_mainLoader ? GLOBAL::_mainLoader->cfg : nullptr;
    if (!configuration || !contains(configuration->platform, "android"))
        return std::nullopt;
    std::optional<std::string> bytes = Folders::readStored(name);
    return bytes && !bytes->empty() ? bytes : std::nullopt;
}
