#pragma once

#include "core/global/Player.h"

#include <string>
#include <unordered_map>

/// What the loads of their bases have told of each player. The own player is "0", the empty text or the login id.
template <class Value>
class ByPlayer {
public:
    Value& operator[](const std::string& playerId) { return _values[keyOf(playerId)]; }

    /// Null for a player of whom nothing is known.
    const Value* find(const std::string& playerId) const {
        const auto entry = _values.find(keyOf(playerId));
        return entry == _values.end() ? nullptr : &entry->second;
    }

    /// An empty value for such a player.
    const Value& of(const std::string& playerId) const {
        static const Value nothing{};
        const Value* known = find(playerId);
        return known ? *known : nothing;
    }

    void forgetOthers() {
        std::erase_if(_values, [](const auto& entry) { return entry.first != BASE::_loginID; });
    }

private:
    static const std::string& keyOf(const std::string& playerId) {
        return playerId.empty() || BASE::isOwnId(playerId) ? BASE::_loginID : playerId;
    }

    std::unordered_map<std::string, Value> _values;
};
