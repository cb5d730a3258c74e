#pragma once

#include <array>
#include <cstdint>
#include <optional>

/// `type` of a `FestivalActivityInfo`.
enum class FestivalType { Icon = 1, RedPacket, WordExchange, Snowman };

/// In the server's Unix time. Both seconds belong to it.
struct FestivalPeriod {
    std::int64_t begin = 0;
    std::int64_t end = 0;

    bool isAnnounced() const { return begin != 0 && end != 0; }
    bool holds(std::int64_t moment) const { return begin <= moment && moment <= end; }
};

// ---- Words and snowballs ----

/// So many of each of the four words.
using WordCounts = std::array<int, 4>;

bool coversNeed(const WordCounts& held, const WordCounts& need);

/// The `ret` with which a turn-in or a claim of the snowman succeeds.
constexpr int snowballsDone = 1;
/// The place of who is not in the snowball ranking.
constexpr int notRanked = -1;

// ---- Lamps ----

constexpr int lampsInARow = 5;

/// `type` of `RceLightLamp`.
enum class Lighting { One = 1, Ten, Fifty };

struct LightingOffer {
    int lamps = 0;
    int credits = 0;
};

/// Of no lamps for a type that there is not.
LightingOffer offerOf(Lighting lighting);

/// `type` of a `StarInfo`.
enum class LampStar { Candy = 1, Sock };

/// `id` of `RceLampReward`. The daily rewards count from 1.
constexpr int candyRankReward = 100, sockRankReward = 101;

/// What a player has won in a ranking that is over.
struct RankClaim {
    int place = 0; ///< 0 for none that is rewarded
    bool isTaken = false;

    /// As `dailyrankindex` and `totalrankindex` carry it.
    int encoded() const;
    /// Nothing for a value that tells nothing.
    static std::optional<RankClaim> decode(int value);
};
