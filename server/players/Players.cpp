#include "server/players/Players.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Files.h"
#include "server/Time.h"
#include "server/players/RecordText.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Newcomer.h"

using namespace platform;

namespace server {
namespace {

constexpr const char* fileEnding = ".player";

std::optional<Player> fromText(const std::string& text) {
    Player player;
    return readRecord(text, player) ? std::optional(std::move(player)) : std::nullopt;
}

} // namespace

Players::Players(std::filesystem::path folder, std::int64_t highestTaken) : _folder(std::move(folder)) {
    _lastId = std::max(_lastId, highestTaken);
    std::error_code noFolderYet;
    for (const auto& entry : std::filesystem::directory_iterator(_folder, noFolderYet)) {
        const auto id = parseInteger(entry.path().stem().string());
        if (!id || entry.path().extension() != fileEnding || isCommander(*id))
            continue;
        _lastId = std::max(_lastId, *id); // also of a damaged record, so that no newcomer overwrites it
        if (!load(*id))
            warn("server: cannot read the player in " + entry.path().string());
    }
}

Player& Players::create(const std::string& name) {
    Player& player = _players[++_lastId];
    player.set_id(_lastId);
    player.set_name(name);
    player.set_created(unixTime());
    player.set_clock(unixTime());
    makeNewcomer(player);
    save(player);
    return player;
}

Player* Players::find(std::int64_t id) {
    if (isCommander(id))
        return &commander(id);
    const auto found = _players.find(id);
    return found == _players.end() ? load(id) : &found->second;
}

bool Players::isUnreadable(std::int64_t id) {
    std::error_code noSuchFile;
    return id == unknownId || (!find(id) && std::filesystem::exists(fileOf(id), noSuchFile));
}

std::vector<Player*> Players::everyone() {
    std::vector<Player*> everyone;
    for (auto& [id, player] : _players)
        everyone.push_back(&player);
    for (int number = 0; number < commanderCount; ++number)
        everyone.push_back(&commander(commanderId(number)));
    return everyone;
}

bool Players::saveTogether(const std::vector<const Player*>& players, Files::Contents otherFiles) {
    Files::Contents files = std::move(otherFiles);
    for (const Player* player : players) {
        if (std::string text = recordText(*player, "player"); text != _onDisk[player->id()])
            files[fileOf(player->id())] = std::move(text);
    }
    if (!Files::writeTogether(files))
        return false;
    for (const Player* player : players) {
        if (auto written = files.extract(fileOf(player->id())))
            _onDisk[player->id()] = std::move(written.mapped());
    }
    return true;
}

void Players::revert(Player& player) {
    if (auto saved = fromText(_onDisk[player.id()]); saved && saved->has_id())
        player = std::move(*saved);
}

std::filesystem::path Players::fileOf(std::int64_t id) const {
    return _folder / (std::to_string(id) + fileEnding);
}

Player* Players::load(std::int64_t id) {
    std::string text = Files::read(fileOf(id)).value_or("");
    auto player = fromText(text);
    if (!player || !player->has_id() || player->id() != id)
        return nullptr;
    if (!player->has_base())
        makeNewcomer(*player);
    _lastId = std::max(_lastId, id);
    _onDisk[id] = std::move(text);
    return &_players.insert_or_assign(id, std::move(*player)).first->second;
}

/// Nothing is lost with a commander's file that cannot be made again.
Player& Players::commander(std::int64_t id) {
    if (const auto known = _commanders.find(id); known != _commanders.end())
        return known->second;
    std::string text = Files::read(fileOf(id)).value_or("");
    std::optional<Player> commander = fromText(text);
    if (commander && commander->id() == id) {
        _onDisk[id] = std::move(text);
    } else {
        commander = commanderWithoutBase(id);
        restoreCommander(*commander);
    }
    return _commanders[id] = std::move(*commander);
}

} // namespace server
