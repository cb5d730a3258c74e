#pragma once

#include "features/guild/rules/GuildOperation.h"

#include <cstdint>
#include <string>
#include <string_view>

constexpr int guildsPerPage = 5;
constexpr int guildFlagCount = 3;
constexpr int mostApplications = 3; ///< of one player at a time
constexpr int longestGuildName = 6;
constexpr int longestAnnouncement = 80; ///< as `weightOfLine` counts

/// `status` of an officer slot.
enum class SlotStatus { Locked = 0, Unlockable = 1, Unlocking = 2, Vacant = 3, Held = 4 };

std::string withoutWhiteSpace(std::string_view text);
/// Of a name without white space.
GuildError whyNotGuildName(std::string_view name);

// ---- Donations ----

/// `type` of a donation.
enum class Donated { Metal = 1, Oil = 2, Credits = 3 };
constexpr Donated allDonations[] = {Donated::Metal, Donated::Oil, Donated::Credits};

/// What a donation or a fight brings a member and the guild.
struct GuildPoints {
    std::int64_t honor = 0, contribution = 0;
    std::int64_t guildHonor = 0, guildContribution = 0;

    bool operator==(const GuildPoints&) const = default;
};

/// The terms on which a guild takes one resource.
struct DonationTerms {
    static constexpr int kBaseNum = 100;

    std::int64_t limit = 0; ///< of a day
    /// How much of the resource earns `kBaseNum` points of each kind; 0 earns nothing.
    GuildPoints rates;

    GuildPoints gainsOf(std::int64_t amount) const;
    /// Down to the worth of a whole number of honour points.
    std::int64_t rounded(std::int64_t amount) const;
};
