#pragma once

namespace wire {
class FightReport;
}

struct ArenaArguments;
struct NPCGroupCustomData;
struct WaitIndicator;
enum class ArenaOp;

/// What the map room, the PvE hub, the army groups and the arena ask of the server.
class WorldExchanges {
public:
    /// The player's last battles.
    static void requestBattleRecord();
    /// The events of one of them.
    static void requestBattleInfo(const wire::FightReport& battle);

    static void requestNpcStage(const NPCGroupCustomData& stage);
    /// `wait` may be null.
    static void requestArenaOp(ArenaOp operation, const ArenaArguments& arguments, const WaitIndicator* wait);

protected:
    static void bindHandlers();
};
