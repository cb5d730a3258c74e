#pragma once

#include "features/world/BaseObject.h"

#include <span>
#include <vector>

/// The bases that the map room lists: a few of the factions', then the players' in the server's order.
class PlayerLayer {
public:
    static constexpr int DEFAULT_DISPLAY_LIMIT_ROUGE_FACTIONS = 3;
    static constexpr int DEFAULT_DISPLAY_LIMIT_PLAYERS = 180;

    const std::vector<BaseObject>& baseData() const { return _baseData; }

    void clear() { _baseData.clear(); }
    /// Takes an answer in. A base that is listed already is brought up to date.
    /// In the tutorial the list holds one faction's base and no player's.
    void Create(std::span<const BaseObject> players);

private:
    void addFactionBases(int limit);
    void addPlayerBases(std::span<const BaseObject> players, int limit);
    BaseObject* find(const std::string& baseid);

    std::vector<BaseObject> _baseData;
};
