#pragma once

namespace wire {
class FightReport;
}

/// What the map room and the PvE hub ask of the server.
class WorldExchanges {
public:
    /// The player's last battles.
    static void requestBattleRecord();
    /// The events of one of them.
    static void requestBattleInfo(const wire::FightReport& battle);

protected:
    static void bindHandlers();
};
