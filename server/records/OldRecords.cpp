#include "server/records/OldRecords.h"

#include "platform/storage/Files.h"
#include "server/accounts/Accounts.h"
#include "server/players/Players.h"
#include "server/prepared/Newcomer.h"
#include "server/records/OpenRecords.h"

#include <google/protobuf/text_format.h>

using namespace platform;

namespace server {
namespace {

namespace fs = std::filesystem;

/// A text that was cut off between two fields would read well. So one that has the first line must have the last.
bool isWhole(const std::string& text) {
    return !text.starts_with("# The record of a ") || text.ends_with("# End of the record\n");
}

/// Fields that no version of the server knows any more are passed over.
template <class Record>
std::optional<Record> parse(const std::string& text) {
    google::protobuf::TextFormat::Parser parser;
    parser.AllowUnknownField(true);
    Record record;
    return isWhole(text) && parser.ParseFromString(text, &record) ? std::optional(std::move(record)) : std::nullopt;
}

/// Adds the files of one kind: "players/10000000001.player" becomes the record "players/10000000001". `bytesOf` turns
/// id and text into its bytes, or into nothing if they are damaged.
void addFiles(Records::Rows& rows, const fs::path& folder, const std::string& kind, const auto& bytesOf) {
    if (!fs::exists(folder / (kind + "s")))
        return;
    for (const fs::path& file : fs::directory_iterator(folder / (kind + "s"))) {
        if (file.extension() != "." + kind)
            continue;
        const std::string id = file.stem();
        const std::optional<std::string> bytes = bytesOf(id, Files::read(file).value_or(""));
        if (!bytes)
            throw RecordsUnavailable("cannot take over the record in " + file.string(), "start_old_record", file);
        rows[kind + "s/" + id] = *bytes;
    }
}

} // namespace

Records::Rows readOldRecords(const fs::path& folder) {
    Records::Rows rows;
    addFiles(rows, folder, "player", [](const std::string& id, const std::string& text) -> std::optional<std::string> {
        auto player = parse<Player>(text);
        if (!player || std::to_string(player->id()) != id)
            return std::nullopt;
        if (!player->has_base())
            makeNewcomer(*player);
        return player->SerializePartialAsString();
    });
    addFiles(rows, folder, "guild", [](const std::string& id, const std::string& text) -> std::optional<std::string> {
        const auto guild = parse<Guild>(text);
        return guild && std::to_string(guild->id()) == id ? std::optional(guild->SerializePartialAsString())
                                                          : std::nullopt;
    });
    addFiles(
        rows, folder, "account", [&](const std::string& id, const std::string& text) -> std::optional<std::string> {
            const std::optional<Account> account = readAccount(text);
            const auto isThere = [&](const auto& player) { return rows.contains(Players::recordName(player.second)); };
            const bool isSound = account && account->id == id && std::ranges::all_of(account->players, isThere);
            return isSound ? std::optional(text) : std::nullopt;
        });
    return rows;
}

} // namespace server
