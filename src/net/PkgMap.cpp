/*
 * Ties message ids to prototypes and handlers and converts between frames and messages. `AddPkg`
 * fills both maps, from id to entry and from class to id, and must run before a handler is set or
 * a message is framed.
 */
#include "net/PkgMap.h"

#include "base.pb.h"
#include "net/Encoding.h"
#include "platform/foundation/Log.h"

namespace {

/// The next save would write the gaps of half a base over the server's record.
bool countsOnlyWhole(const wire::MessageClass& type) {
    return &type == wire::RseLoad::descriptor();
}

} // namespace

// A taken id changes neither map. The prototype is kept by address and must outlive the map.
bool PkgMap::AddPkg(int id, const wire::Message& prototype) {
    if (!_byId.try_emplace(id, PkgInfo{.pkg = &prototype}).second)
        return false;
    _idOfClass[prototype.GetDescriptor()] = id;
    return true;
}

std::vector<int> PkgMap::ids() const {
    std::vector<int> ids;
    for (const auto& [id, info] : _byId)
        ids.push_back(id);
    return ids;
}

// Gives 0 for a class that was not added, so 0 cannot serve as a real id.
int PkgMap::GetPkgType(const wire::MessageClass& type) const {
    const auto found = _idOfClass.find(&type);
    return found == _idOfClass.end() ? 0 : found->second;
}

const wire::Message* PkgMap::GetPkgByType(int id) const {
    const auto found = _byId.find(id);
    return found == _byId.end() ? nullptr : found->second.pkg;
}

bool PkgMap::SetPkgHandler(const wire::MessageClass& type, Handler handler) {
    const auto found = _byId.find(GetPkgType(type));
    if (found == _byId.end())
        return false;
    found->second.handler = std::move(handler);
    return true;
}

// An unknown id gives an empty handler, which the caller must test for.
PkgMap::Handler PkgMap::GetPkgHandler(int id) const {
    const auto found = _byId.find(id);
    return found == _byId.end() ? nullptr : found->second.handler;
}

Frame PkgMap::frameOf(const wire::Message& message) const {
    return {.id = GetPkgType(message), .body = encodeMessage(message)};
}

std::unique_ptr<wire::Message> PkgMap::messageOf(const Frame& frame) const {
    const wire::Message* prototype = GetPkgByType(frame.id);
    if (!prototype)
        return nullptr;
    std::unique_ptr<wire::Message> message(prototype->New());
    const auto failure = decodeMessage(frame.body, *message);
    // Other classes are passed on in spite of a failure, with the fields that were read before it.
    if (failure && countsOnlyWhole(*message->GetDescriptor())) {
        platform::warn(message->GetTypeName() + " was dropped: " + *failure);
        return nullptr;
    }
    return message;
}
