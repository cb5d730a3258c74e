#pragma once

#include "net/FrameStream.h"
#include "net/Message.h"

#include <functional>
#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

/// The registry: ties each message id to its class and to at most one handler.
class PkgMap {
public:
    using Handler = std::function<void(const wire::Message&)>;

    /// Refuses an id that is taken. `prototype` is the class's default instance.
    bool AddPkg(int id, const wire::Message& prototype);
    std::vector<int> ids() const;

    /// 0 for a class without an id.
    int GetPkgType(const wire::MessageClass& type) const;
    int GetPkgType(const wire::Message& message) const { return GetPkgType(*message.GetDescriptor()); }
    /// The class's blank instance, from which `messageOf` makes a fresh one for each frame. Null for an unknown id.
    const wire::Message* GetPkgByType(int id) const;
    const wire::Message* GetPkg(const wire::MessageClass& type) const { return GetPkgByType(GetPkgType(type)); }

    /// Replaces an earlier handler. Refuses a class without an id.
    bool SetPkgHandler(const wire::MessageClass& type, Handler handler);
    /// Empty if the id has none.
    Handler GetPkgHandler(int id) const;

    Frame frameOf(const wire::Message& message) const;
    /// A fresh instance with as much as could be read of the body. Null for an unknown id or half a base.
    std::unique_ptr<wire::Message> messageOf(const Frame& frame) const;

private:
    struct PkgInfo {
        const wire::Message* pkg = nullptr;
        Handler handler;
    };

    std::map<int, PkgInfo> _byId;
    std::unordered_map<const wire::MessageClass*, int> _idOfClass;
};
