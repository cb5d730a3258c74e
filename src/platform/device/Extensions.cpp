/*
 * Keeps a table of extensions by id, each with its functions and its own event dispatcher.
 */
#include "platform/device/Extensions.h"

#include "platform/foundation/Log.h"

namespace platform {
namespace {

struct Extension {
    std::map<std::string, Extensions::Function> functions;
    EventDispatcher events;
};

Extension& extension(const std::string& id) {
    static std::map<std::string, Extension> byId;
    // An unknown id gets an empty entry, so listeners can be added before anything is installed.
    // Entries of a std::map stay where they are, so the references handed out remain valid.
    return byId[id];
}

} // namespace

void Extensions::install(const std::string& id, std::map<std::string, Function> functions) {
    // Replaces all earlier functions of this id but leaves its listeners in place.
    extension(id).functions = std::move(functions);
}

bool Extensions::isPresent(const std::string& id) {
    return !extension(id).functions.empty();
}

std::optional<Json> Extensions::call(const std::string& id, const std::string& function, const Json& arguments) {
    const auto& functions = extension(id).functions;
    std::optional<Json> answer;
    if (functions.contains(function))
        guarded([&] { answer = functions.at(function)(arguments); });
    return answer;
}

EventDispatcher& Extensions::events(const std::string& id) {
    return extension(id).events;
}

} // namespace platform
