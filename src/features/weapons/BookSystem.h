#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace wire {
class RseWPCBookLst;
class RseWPCBookOpen;
class RseWPCBookOpt;
class WeaponBookInuse;
} // namespace wire

/// What weapon books do for a player's generals.
class BookSystem {
public:
    static void processEmblemInUse(const wire::WeaponBookInuse& lineUp, const std::string& playerId);
    /// Its tab has been chosen.
    static void openBook();
    static void processBookOpen(const wire::RseWPCBookOpen& answer);
    static void processBookBagList(const wire::RseWPCBookLst& bag);
    static void processEmblemOpt(const wire::RseWPCBookOpt& answer);

    /// Works out anew what that player's line-up does.
    static void calcuBookInUse(const std::string& playerId);
    /// What each posted general gains in attack, critical hits, defence and health. Without an id, the own generals.
    static std::array<std::int64_t, 4> getAbilityAdd(const std::string& playerId = {});
};
