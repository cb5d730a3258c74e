#pragma once

#include "features/world/rules/RankKinds.h"
#include "platform/foundation/Json.h"

#include <optional>
#include <string>
#include <vector>

/// Every rank list exists twice.
enum class RankChannel { OwnServer = 1, AllServers = 2 };

/// One row of a rank list, of whatever kind.
struct RankRecord {
    /// Nothing if the row is broken.
    static std::optional<RankRecord> read(RankKind kind, const platform::Json& row);

    /// The cells in the order of the columns.
    std::vector<std::string> getRanklistShowData(RankChannel channel) const;
    /// Whether the cells are markup.
    bool needHtmlText() const { return kind == RankKind::GeneralPoints; }
    /// Whether it stands for a player whose posted generals can be looked at.
    bool offersCheck() const { return kind != RankKind::FightPoint && kind != RankKind::GuildHonor; }

    RankKind kind = RankKind::FightPoint;
    int top = 0; ///< the place, from 1
    std::string uid;
    std::string userName; ///< of a guild, its leader's
    std::string serverName;
    int score = 0; ///< what is ranked: combat power, a score of generals, or honour
    int generalBattleNum = 0;
    std::string generalName; ///< markup
    int generalLevel = 0;
    std::string guildName;
};

/// The lines beneath "your place" in this list, from what the game knows of the player at this moment. They are markup.
std::vector<std::string> ownRankValues(RankKind kind, int top, const std::vector<RankRecord>& list);
