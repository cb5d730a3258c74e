#include "server/guilds/Guilds.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "server/guilds/Members.h"
#include "server/players/RecordText.h"
#include "server/prepared/PreparedGuilds.h"

using namespace platform;

namespace server {
namespace {

constexpr const char* guildFileEnding = ".guild";

const Guild* firstGuild(const std::map<int, Guild>& guilds, const auto& fits) {
    for (const auto& [id, guild] : guilds) {
        if (!guild.members().empty() && fits(guild))
            return &guild;
    }
    return nullptr;
}

} // namespace

Guilds::Guilds(std::filesystem::path folder) : _folder(std::move(folder)) {
    for (Guild& prepared : preparedGuilds()) {
        _lastId = prepared.id();
        _guilds[_lastId] = std::move(prepared);
    }
    std::error_code noFolderYet;
    for (const auto& entry : std::filesystem::directory_iterator(_folder, noFolderYet)) {
        const int id = static_cast<int>(parseInteger(entry.path().stem().string()).value_or(0));
        if (id <= 0 || entry.path().extension() != guildFileEnding)
            continue;
        _lastId = std::max(_lastId, id); // also of a damaged record, so that no new guild overwrites it
        if (!readRecord(Files::read(entry.path()).value_or(""), _guilds[id]) || _guilds[id].id() != id) {
            _guilds.erase(id);
            warn("server: cannot read the guild in " + entry.path().string());
        }
    }
}

std::vector<const Guild*> Guilds::all() const {
    std::vector<const Guild*> guilds;
    for (const auto& [id, guild] : _guilds) {
        if (!guild.members().empty())
            guilds.push_back(&guild);
    }
    std::ranges::stable_sort(guilds, std::greater(), &Guild::honor);
    return guilds;
}

const Guild* Guilds::find(int id) const {
    return firstGuild(_guilds, [id](const Guild& guild) { return guild.id() == id; });
}

const Guild* Guilds::named(std::string_view name) const {
    return firstGuild(_guilds, [name](const Guild& guild) { return toLower(guild.name()) == toLower(name); });
}

const Guild* Guilds::guildOf(std::int64_t playerId) const {
    return firstGuild(_guilds, [playerId](const Guild& guild) { return findMember(guild, playerId) != nullptr; });
}

std::vector<const Guild*> Guilds::appliedToBy(std::int64_t playerId) const {
    std::vector<const Guild*> guilds = all();
    std::erase_if(guilds, [playerId](const Guild* guild) { return !hasApplied(*guild, playerId); });
    return guilds;
}

Guild& Guilds::create() {
    Guild& guild = _guilds[++_lastId];
    guild.set_id(_lastId);
    return change(guild);
}

Guild& Guilds::change(const Guild& guild) {
    _beforeChanges.try_emplace(guild.id(), guild);
    return _guilds.at(guild.id());
}

bool Guilds::saveChanges() {
    if (!Files::writeTogether(changedFiles()))
        return false;
    confirmChanges();
    return true;
}

Files::Contents Guilds::changedFiles() const {
    Files::Contents files;
    for (const auto& [id, before] : _beforeChanges)
        files[fileOf(id)] = recordText(_guilds.at(id), "guild");
    return files;
}

void Guilds::revertChanges() {
    for (auto& [id, before] : std::exchange(_beforeChanges, {}))
        _guilds[id] = std::move(before);
}

std::filesystem::path Guilds::fileOf(int id) const {
    return _folder / (std::to_string(id) + guildFileEnding);
}

} // namespace server
