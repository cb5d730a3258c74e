#pragma once

// Rank skills and marshal skills, and what it costs to roll them.

#include "features/ranks/rules/RankBuff.h"

#include <functional>

/// Rank skills have the slots from 1 on. The marshal skill has the one after them.
constexpr int rankSkillSlots = 5;
constexpr int marshalSlot = 6;
constexpr int rankOfMarshalSlot = 20;
/// Exploit, by the slot's number.
constexpr int OPEN_SKILL_CONST_EXPLOIT[] = {0, 100, 5'000, 50'000, 200'000, 1'000'000};
/// The most skills that a pool offers.
constexpr int skillsInAPool = 14;

/// `opid` of a pool's request, `flag` and `subflag` of a roll's.
enum class PoolOrder { Fetch = 1, Reset = 2 };
enum class RollOrder { Roll = 1, Take = 2 };
enum class RankCurrency { Exploit = 0, Credits = 1 };

/// `err` of the marshal answers. Only the first three have a text.
enum class MarshalRefusal { None = 0, NoExploit = 4, NoCredits = 5, RankTooLow = 18, BadRequest = 1 };

struct RankSkillRow {
    int id = 0;
    std::string url;
    int quality = 0;     ///< 1 is the best, 5 the commonest
    int level_limit = 0; ///< from this rank on, pools may hold it
    RankBuff buff;

    static constexpr std::string_view table = "MilitaryRankSkillData";
    static Columns<RankSkillRow> columns() {
        return withBuffColumns<RankSkillRow>({{"id", &RankSkillRow::id},
                                              {"url", &RankSkillRow::url},
                                              {"quality", &RankSkillRow::quality},
                                              {"level_limit", &RankSkillRow::level_limit}});
    }
};

struct MarshalSkillRow {
    int id = 0;
    std::string url;
    RankBuff buff;

    static constexpr std::string_view table = "MarshalSkillData";
    static Columns<MarshalSkillRow> columns() {
        return withBuffColumns<MarshalSkillRow>({{"id", &MarshalSkillRow::id}, {"url", &MarshalSkillRow::url}});
    }
};

/// Comes with a marshal skill, and counts while both of its generals are posted.
struct CombinationRow {
    int id = 0;
    int admiral1 = 0;
    int admiral2 = 0;
    RankBuff buff;

    static constexpr std::string_view table = "CombinationEffectData";
    static Columns<CombinationRow> columns() {
        return withBuffColumns<CombinationRow>({{"id", &CombinationRow::id},
                                                {"admiral1", &CombinationRow::admiral1},
                                                {"admiral2", &CombinationRow::admiral2}});
    }
};

/// The value with the marshal skill, and then with its combination effect. Either may be null.
double raisedByMarshal(const MarshalSkillRow* skill, const CombinationRow* combination, const BonusQuery& query,
                       double value, const std::function<bool(int general)>& isPosted);

// ---- Prices that rise with each roll and each new pool ----

struct RankPrice {
    RankCurrency currency = RankCurrency::Credits;
    int amount = 0;
};

/// One rung of a ladder of prices.
struct PriceRung {
    int ordinal = 0; ///< of the roll or the reset that it prices
    int exploit = 0; ///< without it the credits hold
    int credits = 0;
};

/// Beyond the ladder's end its highest rung; null if it has none.
template <std::derived_from<PriceRung> Rung>
const Rung* rungOf(std::int64_t ordinal, const Table<Rung>& ladder) {
    const std::vector<Rung>& rungs = ladder.rows();
    auto rung = std::ranges::find(rungs, ordinal, &PriceRung::ordinal);
    if (rung == rungs.end())
        rung = std::ranges::max_element(rungs, {}, &PriceRung::ordinal);
    return rung == rungs.end() ? nullptr : &*rung;
}

/// What comes after that many times so far. An empty ladder asks for nothing.
template <std::derived_from<PriceRung> Rung>
RankPrice priceAfter(int timesSoFar, const Table<Rung>& ladder) {
    const Rung* rung = rungOf(std::int64_t{timesSoFar} + 1, ladder);
    if (!rung)
        return {};
    return rung->exploit > 0 ? RankPrice{RankCurrency::Exploit, rung->exploit}
                             : RankPrice{RankCurrency::Credits, rung->credits};
}

/// The names under which a ladder's table lists the three members. One that is empty is not read.
template <class Rung>
Columns<Rung> rungColumns(std::string_view ordinal, std::string_view exploit, std::string_view credits) {
    using Member = int Rung::*;
    Columns<Rung> columns{{ordinal, Member{&Rung::ordinal}}, {credits, Member{&Rung::credits}}};
    if (!exploit.empty())
        columns.emplace_back(exploit, Member{&Rung::exploit});
    return columns;
}

struct SkillRollPrice : PriceRung {
    static constexpr std::string_view table = "MilitaryRankSkillRefreshCostData";
    static auto columns() { return rungColumns<SkillRollPrice>("resetCount", "exploit_cost", "credit_cost"); }
};

struct SkillPoolPrice : PriceRung {
    static constexpr std::string_view table = "MilitaryRankSkillResetCostData";
    static auto columns() { return rungColumns<SkillPoolPrice>("resetCount", "exploit_cost", "credit_cost"); }
};

struct MarshalRollPrice : PriceRung {
    static constexpr std::string_view table = "Extractl_Reset_Money";
    static auto columns() { return rungColumns<MarshalRollPrice>("id", "extractJungongCost", "extractXunzhangCost"); }
};

struct MarshalPoolPrice : PriceRung {
    static constexpr std::string_view table = MarshalRollPrice::table;
    static auto columns() { return rungColumns<MarshalPoolPrice>("id", {}, "resetCost"); }
};

inline const SkillPoolPrice* getResetDataByCount(int count, const Table<SkillPoolPrice>& ladder) {
    return rungOf(count, ladder);
}
inline const SkillRollPrice* getRefreshDataByCount(int count, const Table<SkillRollPrice>& ladder) {
    return rungOf(count, ladder);
}
inline const MarshalRollPrice* getCostNumByid(int count, const Table<MarshalRollPrice>& ladder) {
    return rungOf(count, ladder);
}
