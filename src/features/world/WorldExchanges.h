#pragma once

#include <string>

namespace wire {
class FightReport;
} // namespace wire

enum class ArenaOp;
struct ArenaArguments;
struct NPCGroupCustomData;
struct WaitIndicator;

/// What the map room, the PvE hub, the army groups and the arena ask of the server.
namespace CommunicateWatcher {

void requestPVEInfo();

enum class Lookup { Everyone = 1, OnePlayer = 2, Rivals = 3 };
/// A list goes to the open world map; one player's base is then visited.
void requestNeighbousGet(Lookup kind, const std::string& userId = {}, const std::string& baseId = "0");

/// The player's last battles.
void requestBattleRecord();
/// The events of one of them.
void requestBattleInfo(const wire::FightReport& battle);

void requestNpcStage(const NPCGroupCustomData& stage);
/// `wait` is for a question, and may be null; what changes something has the usual one.
void requestArenaOp(ArenaOp operation, const ArenaArguments& arguments, const WaitIndicator* wait = nullptr);

/// Its rows of the handler table.
void bindWorldHandlers();

} // namespace CommunicateWatcher
