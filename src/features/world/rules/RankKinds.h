#pragma once

#include <string_view>

/// In the order of the window's tabs.
enum class RankKind { FightPoint, BattleGenerals, GeneralPoints, GuildHonor, PersonalHonor };

struct RankKindNames {
    RankKind kind;
    std::string_view name; ///< the stem of its texts
    const char* member;    ///< in the request to the web service, and in the reply
};

constexpr RankKindNames rankKinds[] = {
    {RankKind::FightPoint, "FightPointRank", "fight"},
    {RankKind::BattleGenerals, "BattleGenerals", "admiral_user"},
    {RankKind::GeneralPoints, "GeneralPointsRank", "user_admiral"},
    {RankKind::GuildHonor, "GuildHonorRank", "honorGuild"},
    {RankKind::PersonalHonor, "PersonalHonorRank", "honorUser"},
};

constexpr const RankKindNames& namesOf(RankKind kind) {
    return rankKinds[static_cast<int>(kind)];
}
