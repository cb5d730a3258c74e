#pragma once

namespace wire {
class FightReport;
} // namespace wire

enum class ArenaOp;
struct ArenaArguments;
struct NPCGroupCustomData;
struct WaitIndicator;

/// What the map room, the PvE hub, the army groups and the arena ask of the server.
namespace CommunicateWatcher {

/// The player's last battles.
void requestBattleRecord();
/// The events of one of them.
void requestBattleInfo(const wire::FightReport& battle);

void requestNpcStage(const NPCGroupCustomData& stage);
/// `wait` may be null.
void requestArenaOp(ArenaOp operation, const ArenaArguments& arguments, const WaitIndicator* wait);

/// Its rows of the handler table.
void bindWorldHandlers();

} // namespace CommunicateWatcher
