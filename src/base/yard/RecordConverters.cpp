/*
 * Translates between the messages of the wire and the records that the game works with. Records
 * that consist of numbers are copied field by field through protobuf's reflection, with one shared
 * rule for the names, so that reading and writing agree. The other converters copy by hand, and on
 * the way in they drop, cap or fill up what the game could not use. They keep no state and can be
 * called in any order.
 */
#include "base/yard/RecordConverters.h"

#include "core/rules/Values.h"
#include "net/Message.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

/// A load drops the units of this type.
constexpr int droppedUnitType = 29;

/// Counters and settings are named like their fields, but for these.
constexpr std::pair<std::string_view, std::string_view> renamedFields[] = {
    {"worderCount", "worder_count"},
    {"invasionRepel", "invasion_repel"},
    {"bonusBookmark", "bonus_bookmark"},
    {"bonusFan", "bonus_fan"},
    {"bonusInvites", "bonus_invites"},
    {"bonusGifts", "bonus_gifts"},
    {"DestroyBase", "_destroy_base"},
    {"AttackEnemy", "_attack_enemy"},
    {"eLp", "e_lp"},
    {"CM", "CM"},
    {"reinforcementsState", "reinforcements_state"},
};

/// The counters of attacks have a capital on the wire, and an underscore in the game: "Kills" is "_kills".
std::string keyOfField(std::string name) {
    // The table goes first, because its names break the rule below. "CM" stands in it with an
    // unchanged name only to escape that rule, which would turn it into "_cM".
    for (const auto& [field, key] : renamedFields) {
        if (field == name)
            return std::string(key);
    }
    if (name[0] >= 'A' && name[0] <= 'Z')
        name.replace(0, 1, {'_', char(name[0] - 'A' + 'a')});
    return name;
}

/// Of a record that consists of numbers only; those that it does not carry are 0.
std::map<std::string, int> numbersOf(const wire::Message& record) {
    // The message's own description supplies the fields, so a number added to the schema shows up
    // here by itself. Every field has to be a single int32, as GetInt32 accepts no other kind.
    std::map<std::string, int> numbers;
    for (int i = 0; i < record.GetDescriptor()->field_count(); ++i) {
        const auto* field = record.GetDescriptor()->field(i);
        numbers[keyOfField(field->name())] = record.GetReflection()->GetInt32(record, field);
    }
    return numbers;
}

// The way back from numbersOf. It goes through the same keyOfField, so a key that was read finds
// its field again, and it sets every field of the message, whatever the caller has put there
// before.
void fillNumbers(wire::Message& record, const auto& valueOfKey) {
    for (int i = 0; i < record.GetDescriptor()->field_count(); ++i) {
        const auto* field = record.GetDescriptor()->field(i);
        record.GetReflection()->SetInt32(&record, field, valueOfKey(keyOfField(field->name())));
    }
}

} // namespace

// ---- Numbers in texts ----

std::int64_t integerIn(const std::string& text) {
    // A text that parseInteger does not take is read as a number and reduced to its whole part;
    // soundAmount has the last word on either result.
    return soundAmount(parseInteger(text).value_or(wholePart(toNumber(text))));
}

// Text that is no number gives nothing instead of 0, so that the caller can tell a missing balance
// from an empty one.
std::optional<std::int64_t> balanceIn(const std::string& text) {
    return parseNumber(text) ? std::optional(integerIn(text)) : std::nullopt;
}

// An index past the end counts as a missing balance; a negative one is not allowed.
std::optional<std::int64_t> balanceAt(const WireList<std::string>& texts, int index) {
    return index < texts.size() ? balanceIn(texts[index]) : std::nullopt;
}

// ---- What only the server sends ----

std::vector<BuildingRecord> buildingdata_ProtoToJson(const WireList<wire::BuildingData>& buildings) {
    std::vector<BuildingRecord> records;
    for (const wire::BuildingData& building : buildings)
        records.push_back(BuildingRecord::fromWire(building));
    // A list without a command centre gets one at a fixed place, with the id 0, so the result is
    // never without it. BASE::GetDroneCount, for one, would otherwise grant no drones.
    if (std::ranges::count(records, BuildingType::CommandCentre, &BuildingRecord::t) == 0)
        records.push_back({.t = BuildingType::CommandCentre, .id = 0, .X = -95, .Y = 15});
    return records;
}

std::vector<ArmyRecord> army_ProtoToJson(const WireList<wire::Army>& army) {
    std::vector<ArmyRecord> records;
    for (const wire::Army& unit : army) {
        if (unit.type() != droppedUnitType)
            records.push_back({unit.type(), double(unit.x()), double(unit.y()), double(unit.angle()),
                               double(unit.health()), unit.stance(), unit.id()});
    }
    return records;
}

std::map<int, Academy::Research> academy_ProtoToJson(const WireList<wire::Academy>& academy) {
    std::map<int, Academy::Research> byUnitType;
    for (const wire::Academy& research : academy) {
        // Only keys that begin with "u" are unit types: "u7" is stored under 7, others are passed
        // over. If a type comes twice, the later entry replaces the earlier.
        if (research.type().starts_with('u'))
            byUnitType[int(integerIn(research.type().substr(1)))] = {soundCount(research.l()),
                                                                     soundCount(research.t())};
    }
    return byUnitType;
}

std::vector<Attacker> attacksProtoToJson(const WireList<wire::UserLoginReport>& attacks) {
    std::vector<Attacker> attackers;
    // The count is left at its default of 1 for each report; reports of the same user are added up
    // only when the base is loaded.
    for (const wire::UserLoginReport& attack : attacks)
        attackers.push_back({.userid = attack.userid(),
                             .name = attack.name(),
                             .pic = attack.picsquare(),
                             .lastTime = attack.starttime(),
                             .loot = {attack.r1(), attack.r2()},
                             .isStrike = attack.isstrike()});
    return attackers;
}

std::vector<WorldMapBase> wmStatus_ProtoToJson(const WireList<wire::WmStatus>& bases) {
    std::vector<WorldMapBase> rows;
    for (const wire::WmStatus& base : bases)
        rows.push_back({base.baseid(), base.level(), base.destroyed(), base.factionid()});
    return rows;
}

BaseObject playerBase_ProtoToJson(const wire::PlayerBase& base) {
    return {.baseid = base.baseid(),
            .userid = base.userid(),
            .basename = base.basename(),
            .pic = base.pic(),
            .level = base.level(),
            .attacktime = base.attacktime(),
            .attackpermitted = base.attackpermitted(),
            .retaliatecount = base.retaliatecount(),
            .fightPoint = base.combatpowervalue(),
            .online = base.online(),
            .isFriend = base.friend_(),
            .isenemy = base.isenemy()};
}

Json effects_ProtoToJson(const std::string& text) {
    Json effects = parseJson(text);
    // The text may be JSON that was wrapped in a JSON string. The first parse then yields only
    // that string, and its content needs a second one.
    if (effects.is_string())
        effects = parseJson(effects.get<std::string>());
    // Whatever is still no object, a list or a bare number for instance, becomes an empty object,
    // so callers can look up keys without a check.
    return effects.is_object() ? effects : Json::object();
}

Json mushrooms_ProtoToJson(const wire::Mushroom& heaps) {
    Json list = Json::array();
    // Each heap becomes a list of four values that are told apart by position alone, so their
    // order must not change.
    for (const wire::Loot& heap : heaps.l())
        list.push_back({heap.x(), heap.y(), heap.f(), heap.st()});
    return {{"s", heaps.s()}, {"l", std::move(list)}};
}

std::vector<Json> updates_ProtoToJson(const WireList<std::string>& texts) {
    std::vector<Json> records;
    for (const std::string& text : texts) {
        // A bad text costs only its own entry; the remaining updates are kept in their order.
        if (Json record = parseJson(text); record.is_object())
            records.push_back(std::move(record));
        else
            warn("A timed update is no JSON record and is skipped");
    }
    return records;
}

// These are fixed values; nothing from the server goes into them.
Json flags_ProtoToJson() {
    return {{"savedelay", 3},
            {"pageinterval", 25},
            {"attacking", 1},
            {"maproom", 1},
            {"maproom2", 1},
            {"gamestats", 0},
            {"gamestatsb", 1},
            {"logfps", 0},
            {"templog", 0},
            {"split", 0},
            {"messaging", 1},
            {"splituserid", 8418400},
            {"efl", 200},
            {"sal", 0},
            {"sroverlay", 0},
            {"mushrooms", 1},
            {"fanfriendbookmarkquests", 1},
            {"ticker", 0},
            {"saveicon", 1},
            {"radio", 0},
            {"plinko", 0},
            {"updating", 0},
            {"gamedebug", 1}};
}

// ---- What travels both ways ----

wire::BuildingData buildingdata_JsonToProto(const BuildingRecord& building) {
    // The layout of a building is known to BuildingRecord alone, whose fromWire is used for the
    // way in.
    wire::BuildingData record;
    building.toWire(record);
    return record;
}

QuestRecord quests_ProtoToJson(const wire::Quest& quests) {
    QuestRecord record;
    // Without counters in the message the map stays empty, rather than being filled with zeros.
    if (quests.has_g())
        record.g = numbersOf(quests.g());
    for (const std::string& entry : quests.c()) {
        // "Q5:2" is split into the key "Q5" and the state 2. The first colon counts, so a key must
        // not contain one itself, and an entry without a colon is skipped.
        if (const std::size_t colon = entry.find(':'); colon != std::string::npos)
            record.c[entry.substr(0, colon)] = MissionState(integerIn(entry.substr(colon + 1)));
    }
    return record;
}

wire::Quest quests_JsonToProto(const QuestRecord& quests) {
    wire::Quest record;
    // A counter that the game does not hold is sent as 0, and a key for which the message has no
    // field is not sent at all.
    fillNumbers(*record.mutable_g(),
                [&](const std::string& key) { return quests.g.contains(key) ? quests.g.at(key) : 0; });
    for (const auto& [key, state] : quests.c)
        record.add_c(key + ":" + std::to_string(static_cast<int>(state)));
    return record;
}

StatsRecord stats_ProtoToJson(const wire::Stats& stats) {
    StatsRecord record{stats.updateid(), numbersOf(stats)};
    // numbersOf has collected the update id with the other numbers. It has a member of its own, so
    // it is taken out here to exist only once.
    record.other.erase("updateid");
    return record;
}

wire::Stats stats_JsonToProto(const StatsRecord& stats) {
    wire::Stats record;
    fillNumbers(record, [&](const std::string& key) {
        return stats.other.contains(key) ? toInt32(numberIn(stats.other[key])) : 0;
    });
    // Has to follow fillNumbers, which finds no such key among the other numbers and has just set
    // the field to 0.
    record.set_updateid(stats.updateid);
    return record;
}

RaidHistory aiattacks_ProtoToJson(const wire::AiAttack& raids) {
    // Caps what one row may bring: a count of 250 is taken as 100.
    constexpr int largestWave = 100;
    RaidHistory history{
        .currentid = raids.currentid(), .nextAttack = raids.nextattack(), .lastattack = raids.lastattack()};
    // With no raid in the queue the optional stays empty, which is not the same as a queued raid
    // without waves.
    if (!raids.has_queued())
        return history;
    history.queued = {.warned = raids.queued().warned(), .startUnits = raids.queued().startunits()};
    for (const wire::AiAttackQueuedArmyInfo& row : raids.queued().attack())
        history.queued->attack.push_back({row.time(), row.type(), std::min(row.count(), largestWave), row.area()});
    return history;
}

wire::AiAttack aiattacks_JsonToProto(const RaidHistory& raids) {
    wire::AiAttack record;
    record.set_currentid(raids.currentid);
    // The wire has only 32 bits for these two times, so the wider values of the game are narrowed
    // here.
    record.set_nextattack(static_cast<std::int32_t>(raids.nextAttack));
    record.set_lastattack(static_cast<std::int32_t>(raids.lastattack));
    if (!raids.queued)
        return record;
    // Asking for the mutable part creates it, so even a raid without waves is still found as
    // queued when the record is read again.
    wire::AiAttackQueued& queued = *record.mutable_queued();
    queued.set_warned(raids.queued->warned);
    queued.set_startunits(raids.queued->startUnits);
    for (const RaidHistory::Wave& wave : raids.queued->attack) {
        wire::AiAttackQueuedArmyInfo& row = *queued.add_attack();
        row.set_time(wave.time);
        row.set_type(wave.type);
        row.set_count(wave.count);
        row.set_area(wave.area);
    }
    return record;
}

DrillRecord monsterbaiter_ProtoToJson(const wire::Monsterbaiter& drill) {
    DrillRecord record{.musk = soundCount(drill.musk()), .angle = drill.angle()};
    // The queue is a flat list of type and count in turn: 3, 5, 7, 2 means five of type 3 and two
    // of type 7. A type at the end without a count is left out, and a type that is repeated keeps
    // its last count.
    for (int i = 0; i + 1 < drill.queue_size(); i += 2)
        record.queue[drill.queue(i)] = soundCount(drill.queue(i + 1));
    return record;
}

wire::Monsterbaiter monsterbaiter_JsonToProto(const DrillRecord& drill) {
    wire::Monsterbaiter record;
    // Type and count must be added as a pair and in this order, as the reader takes them two at a
    // time.
    for (const auto& [type, count] : drill.queue) {
        record.add_queue(type);
        record.add_queue(count);
    }
    record.set_musk(drill.musk);
    record.set_angle(drill.angle);
    return record;
}

wire::SaveBases saveBases_JsonToProto(const SaveRecord::OwnBase& base) {
    wire::SaveBases record;
    // Parts that the save does not hold are left unset in the message instead of being sent as
    // zeros; the drill is always sent.
    if (base.stats)
        *record.mutable_stats() = stats_JsonToProto(*base.stats);
    // Points and value travel as decimal text, not as numbers.
    record.set_points(std::to_string(base.points));
    record.set_basevalue(std::to_string(base.basevalue));
    if (base.aiattacks)
        *record.mutable_aiattacks() = aiattacks_JsonToProto(*base.aiattacks);
    *record.mutable_monsterbaiter() = monsterbaiter_JsonToProto(base.monsterbaiter);
    return record;
}
