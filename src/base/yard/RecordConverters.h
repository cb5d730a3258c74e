#pragma once

#include "base.pb.h"
#include "base/BaseRecord.h"
#include "features/world/BaseObject.h"
#include "net/WireList.h"

namespace wire {
class Army;
class Monsterbaiter;
class Mushroom;
class PlayerBase;
} // namespace wire

// Between the wire's records and the game's own. "ProtoToJson" reads what the server sent, "JsonToProto" writes what it
// is to get. Buildings and the store's goods convert themselves, since the server needs the same. Nothing here holds
// state.

/// The whole number in a text; 0 if it holds none.
std::int64_t integerIn(const std::string& text);
/// None for a balance that the server has left out.
std::optional<std::int64_t> balanceIn(const std::string& text);
std::optional<std::int64_t> balanceAt(const WireList<std::string>& texts, int index);

/// A base always has a command centre, even if the list has none.
std::vector<BuildingRecord> buildingdata_ProtoToJson(const WireList<wire::BuildingData>& buildings);
std::vector<ArmyRecord> army_ProtoToJson(const WireList<wire::Army>& army);
std::map<int, Academy::Research> academy_ProtoToJson(const WireList<wire::Academy>& academy);
std::vector<Attacker> attacksProtoToJson(const WireList<wire::UserLoginReport>& attacks);
std::vector<WorldMapBase> wmStatus_ProtoToJson(const WireList<wire::WmStatus>& bases);
BaseObject playerBase_ProtoToJson(const wire::PlayerBase& base);
/// The ground effects, whose JSON may be wrapped in a second JSON text. An empty record if it cannot be read.
platform::Json effects_ProtoToJson(const std::string& text);
/// The scrap heaps as `{"s": 0, "l": [[x, y, f, st]]}`.
platform::Json mushrooms_ProtoToJson(const wire::Mushroom& heaps);
/// Skips the texts that are no JSON record.
std::vector<platform::Json> updates_ProtoToJson(const WireList<std::string>& texts);
/// The client goes by flags of its own, whatever the server sends. It reads the first four.
platform::Json flags_ProtoToJson();

wire::BuildingData buildingdata_JsonToProto(const BuildingRecord& building);
/// Only the counters and settings for which the wire has a field travel.
QuestRecord quests_ProtoToJson(const wire::Quest& quests);
wire::Quest quests_JsonToProto(const QuestRecord& quests);
StatsRecord stats_ProtoToJson(const wire::Stats& stats);
wire::Stats stats_JsonToProto(const StatsRecord& stats);

RaidHistory aiattacks_ProtoToJson(const wire::AiAttack& raids);
wire::AiAttack aiattacks_JsonToProto(const RaidHistory& raids);
DrillRecord monsterbaiter_ProtoToJson(const wire::Monsterbaiter& drill);
wire::Monsterbaiter monsterbaiter_JsonToProto(const DrillRecord& drill);
wire::SaveBases saveBases_JsonToProto(const SaveRecord::OwnBase& base);
