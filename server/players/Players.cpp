#include "server/players/Players.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Files.h"
#include "server/Time.h"

#include <google/protobuf/text_format.h>

using namespace platform;
using google::protobuf::TextFormat;

namespace server {
namespace {

constexpr const char* fileEnding = ".player";

std::string asText(const Player& player) {
    TextFormat::Printer printer;
    printer.SetUseUtf8StringEscaping(true);
    std::string text;
    printer.PrintToString(player, &text);
    return text;
}

} // namespace

Players::Players(std::filesystem::path folder) : _folder(std::move(folder)) {
    std::error_code noFolderYet;
    for (const auto& entry : std::filesystem::directory_iterator(_folder, noFolderYet)) {
        if (entry.path().extension() == fileEnding)
            load(entry.path());
    }
}

Player& Players::create(const std::string& name) {
    Player& player = _players[++_lastId];
    player.set_id(_lastId);
    player.set_name(name);
    player.set_created(unixTime());
    save(player);
    return player;
}

Player* Players::find(std::int64_t id) {
    const auto found = _players.find(id);
    return found == _players.end() ? nullptr : &found->second;
}

void Players::save(const Player& player) {
    std::string text = asText(player);
    if (text != _onDisk[player.id()] && Files::write(_folder / (std::to_string(player.id()) + fileEnding), text))
        _onDisk[player.id()] = std::move(text);
}

void Players::load(const std::filesystem::path& file) {
    const std::int64_t id = parseInteger(file.stem().string()).value_or(0);
    _lastId = std::max(_lastId, id); // also of a damaged record, so that no newcomer overwrites it

    std::string text = Files::read(file).value_or("");
    Player player;
    if (!TextFormat::ParseFromString(text, &player) || !player.has_id() || player.id() != id)
        return warn("server: cannot read the player in " + file.string());
    _players[id] = std::move(player);
    _onDisk[id] = std::move(text);
}

} // namespace server
