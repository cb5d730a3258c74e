/*
 * Holds those who play and the prepared commanders in two maps, told apart by their ids. The
 * constructor fills both from the records; a commander without a record is made when someone first
 * asks for him, and then kept. Ids of newcomers are remembered until `confirmNewcomers`, so that
 * `newcomers` can hand out their records for writing.
 */
#include "server/players/Players.h"

#include "platform/foundation/Strings.h"
#include "server/Time.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Newcomer.h"

namespace server {
namespace {

Player madeCommander(std::int64_t id) {
    // The id must be set first: `restoreCommander` derives the level and the seed from it.
    Player commander = commanderWithoutBase(id);
    restoreCommander(commander);
    return commander;
}

} // namespace

Players::Players(const Records& records) : _records(records) {
    for (const auto& [name, bytes] : records.all("players/")) {
        Player player;
        player.ParsePartialFromString(bytes);
        const std::int64_t id = player.id();
        // Commanders must not raise `_lastId`, from which `create` counts on.
        if (!isCommander(id))
            _lastId = std::max(_lastId, id);
        (isCommander(id) ? _commanders : _players)[id] = std::move(player);
    }
}

Player& Players::create() {
    _newcomers.insert(++_lastId);
    return _players[_lastId] = newcomer(_lastId);
}

Player& Players::create(const std::string& name) {
    Player& player = create();
    player.set_name(name);
    return player;
}

Player Players::newcomer(std::int64_t id) {
    Player player;
    player.set_id(id);
    // Id 10000000007 gives "Commander 7".
    player.set_name("Commander " + std::to_string(id - idBeforeTheFirst));
    player.set_created(unixTime());
    player.set_clock(unixTime());
    makeNewcomer(player);
    return player;
}

const Player* Players::find(std::int64_t id) {
    // A commander counts as found even before he is made; `record` then makes him, which is why
    // this method is not const.
    return isCommander(id) || _players.contains(id) ? &record(id) : nullptr;
}

const Player* Players::named(std::string_view name) {
    const auto hasName = [name = platform::toLower(name)](const Player& player) {
        return platform::toLower(player.name()) == name;
    };
    const auto found = std::ranges::find_if(_players, hasName, &std::map<std::int64_t, Player>::value_type::second);
    if (found != _players.end())
        return &found->second;
    for (int number = 0; number < commanderCount; ++number) {
        // Names are compared on a commander without a base, which spares building all of them;
        // only the one that matches is made in full. Players were searched first, so a player of
        // the same name hides him.
        if (hasName(commanderWithoutBase(commanderId(number))))
            return &commander(commanderId(number));
    }
    return nullptr;
}

std::vector<const Player*> Players::everyone() {
    std::vector<const Player*> everyone;
    for (auto& [id, player] : _players)
        everyone.push_back(&player);
    for (int number = 0; number < commanderCount; ++number)
        everyone.push_back(&commander(commanderId(number)));
    return everyone;
}

Records::Rows Players::newcomers() const {
    Records::Rows rows;
    // `create` puts an id into both containers, so `at` finds it.
    for (const std::int64_t id : _newcomers)
        rows[recordName(id)] = _players.at(id).SerializePartialAsString();
    return rows;
}

// Overwrites the player in place, so references to him stay good. A newcomer without a record
// keeps his changes.
void Players::revert(Player& player) const {
    if (const auto bytes = _records.find(recordName(player.id())))
        player.ParsePartialFromString(*bytes);
    else if (isCommander(player.id()))
        player = madeCommander(player.id());
}

Player& Players::record(std::int64_t id) {
    return isCommander(id) ? commander(id) : _players.at(id);
}

Player& Players::commander(std::int64_t id) {
    const auto known = _commanders.find(id);
    return known == _commanders.end() ? _commanders[id] = madeCommander(id) : known->second;
}

} // namespace server
