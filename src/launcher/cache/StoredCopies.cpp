/*
 * Reads a stored file only if the configuration's platform text contains "android"; elsewhere the
 * answer is nothing, even if such a file exists.
 */
#include "launcher/cache/StoredCopies.h"

#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Folders.h"

using namespace platform;

std::optional<std::string> GlobalFunction::getLocal(std::string_view name) {
    if (!contains(GLOBAL::configuration().platform, "android"))
        return std::nullopt;
    std::optional<std::string> bytes = Folders::readStored(name);
    return bytes && !bytes->empty() ? bytes : std::nullopt;
}
