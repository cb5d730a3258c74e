/*
 * Finds a table among those embedded in the program and gives back its text. `read` sorts out the
 * tables without a usable copy, returns plain ones as they are and hands the others to `decipher`;
 * each failure ends in a warning and an empty result. `serverNameOf` works apart from this and
 * only translates names.
 */
#include "core/rules/EmbeddedTables.h"

#include "net/Rc4.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"

#include <algorithm>
#include <map>

using namespace platform;

namespace {

const std::map<std::string_view, std::string_view> FILE_NAME_TRANSFER{
    {"freshtarget", "fresh_target"},
    {"AdmiralBaseData", "AdmiralData"},
    {"AdmiralCountData", "AdmiralCount"},
    {"AdmiralTrainUpgradeData", "AdmiralTrainUpgrade"},
    {"AdmiralUpgradeData", "AdmiralUpgrade"},
    {"AdmiralVisitData", "AdmiralVisit"},
    {"SkillInfoData", "SkillInfo"},
    {"VelmarRewardData", "VelmarReward"},
    {"NPCGroupCustomData", "ArmyGroupCustom"},
    {"NPCGroupSetData", "ArmyGroupSet"},
};

} // namespace

std::optional<std::string> EmbeddedTables::read(std::string_view name) {
    const auto nothing = [name](const char* reason) {
        warn("the table \"" + std::string(name) + "\" " + reason);
        return std::nullopt;
    };
    const auto table = std::ranges::find(all(), name, &Table::name);
    if (table == all().end())
        return nothing("is not one that the game knows");
    // This is asked before the copy is looked at, so such a table is reported as the server's and
    // not as a missing file.
    if (table->form == Form::OnlyFromServer)
        return nothing("comes only from the server");
    if (!table->copy)
        return nothing("has no file in assets/tables");
    if (table->form == Form::Plain)
        return std::string(*table->copy);
    if (auto text = decipher(*table->copy))
        return text;
    return nothing("is damaged");
}

std::optional<std::string> EmbeddedTables::decipher(std::string_view copy) {
    constexpr std::size_t digestLength = 32;
    // `substr` would throw if it began beyond the end of a shorter copy. Exactly 32 bytes pass and
    // stand for an empty text.
    if (copy.size() < digestLength)
        return std::nullopt;
    const std::string_view digest = copy.substr(0, digestLength);
    std::string text(copy.substr(digestLength));
    // RC4 is its own inverse: applying the same key stream again brings back the plain text.
    Rc4(digest).apply(text);
    // The digest serves as key and as check, so a copy with a changed byte does not pass for a
    // table.
    return md5(text) == digest ? std::optional(text) : std::nullopt;
}

std::string_view EmbeddedTables::serverNameOf(std::string_view name) {
    const auto other = FILE_NAME_TRANSFER.find(name);
    // A name that is not listed comes back as the caller's own view, valid only as long as the
    // text behind it.
    return other == FILE_NAME_TRANSFER.end() ? name : other->second;
}
