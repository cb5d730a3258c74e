#pragma once

#include "core/rules/Table.h"
#include "features/guild/rules/GuildStakes.h"

#include <optional>

/// A lower number is a higher position: 1 leads, 2 to 7 are officers, 8 is everybody else.
constexpr int LeaderPositionId = 1, MaxPosLv = 7, NormalPosition = 8;

/// A level of a guild: what reaching it takes, and what it allows.
struct QVGuildCfgItem {
    int levelUpNeedHonor = 0;
    int levelUpNeedContri = 0;
    int levelUpNeedTime = 0;
    int levelUpNeedRank = 0; ///< military rank of the member who gives the order
    int memberSize = 0;
    int s1 = 0, s2 = 0, s3 = 0, s4 = 0, s5 = 0, s6 = 0, s7 = 0;
    int fightTimesPerDay = 0;
    int honorbase = 0, contribase = 0; ///< at stake in a fight against one of its members

    /// The slots that a position has at this level.
    int seatsOf(int position) const;

    static constexpr std::string_view table = "Guild";
    static Columns<QVGuildCfgItem> columns();
};

/// What it takes to found a guild.
struct GuildCreateLimitCfg {
    int needVipLv = 0;
    int needPositionLv = 0; ///< military rank
    int needMedal = 0;      ///< credits
    int needLv = 0;         ///< below this base level a player has nothing to do with guilds

    static constexpr std::string_view table = "GuildCreateLimit";
    static Columns<GuildCreateLimitCfg> columns();
};

/// A position: what a slot of it costs the guild, who may hold it, and what its holder may do.
struct QVGuildPositionCfgItem {
    int unlockhonor = 0, unlockcontri = 0, unlocktime = 0;
    int needposlv = 0; ///< military rank
    int needhonor = 0;
    int giftchangetimes = 0;
    int guildHonor = 0, contri = 0, guildContri = 0; ///< percent more from a guild fight

    bool canAdminPosition = false;
    bool canAgree = false;
    bool canKick = false;
    bool canUpgrade = false;
    bool canAlterAnnouncement = false;
    bool canUnlockWelfare = false;
    bool canExit = false;

    bool admits(std::int64_t honor, int militaryRank) const { return honor >= needhonor && militaryRank >= needposlv; }

    static constexpr std::string_view table = "GuildPosition";
    static Columns<QVGuildPositionCfgItem> columns();
};

/// A welfare gift.
struct QVGuildWelfareCfgItem {
    struct Reward {
        int itemid = 0;
        int itemnum = 0;
    };

    int giftLv = 0;
    int price = 0; ///< in a member's own contribution
    int unlockTime = 0, unlockHonor = 0, unlockContri = 0;
    int openLv = 0; ///< of the guild
    std::vector<Reward> rewardsVec;

    static constexpr std::string_view table = "GuildWelfare";
    static Columns<QVGuildWelfareCfgItem> columns();
};

/// Who may buy fights beyond those of the day, and how many at a time.
struct GuildExtraFightCfg {
    int viplv = 0;
    int timesPerBuy = 0;

    static constexpr std::string_view table = "GuildExtraFight";
    static Columns<GuildExtraFightCfg> columns();
};

struct GuildExtraFightPriceCfgItem {
    int id = 0; ///< which purchase of the day, from 1
    int price = 0;

    static constexpr std::string_view table = "GuildExtraFightPrice";
    static Columns<GuildExtraFightPriceCfgItem> columns();
};

struct GuildCombatRewardPunishCfgItem : GuildCombatShares {
    int id = 0;         ///< a `damageBracket`
    int destroyPct = 0; ///< where it begins

    static constexpr std::string_view table = "GuildCombatRewardPunish";
    static Columns<GuildCombatRewardPunishCfgItem> columns();
};

// The readers of the tables. Row n is level, position or gift n; a lookup without a row gives null.

class QVGuildCfg {
public:
    struct Slot {
        int posLv = 0;
        int unLockLv = 0; ///< the guild level that adds it
        bool operator==(const Slot&) const = default;
    };

    int getMaxGuildLv() const { return static_cast<int>(_levels.rows().size()); }
    const QVGuildCfgItem* getGuildInfoByLv(int level) const;
    /// All noughts for a level without a row.
    QVGuildCfgItem levelOrNothing(int level) const;
    /// Every officer slot up to the top level, by position and then by the level that adds it.
    std::vector<Slot> getPosCfgArray() const;

protected:
    Table<QVGuildCfgItem> _levels;
};

class QVGuildPositionCfg {
public:
    int getPosCnt() const { return static_cast<int>(_positions.rows().size()); }
    const QVGuildPositionCfgItem* getPosition(int position) const;
    /// No right and no gift for a position without a row.
    QVGuildPositionCfgItem rightsOf(int position) const;
    int getLowPositionToUnlock() const;

protected:
    Table<QVGuildPositionCfgItem> _positions;
};

class QVGuildWelfareCfg {
public:
    const std::vector<QVGuildWelfareCfgItem>& gifts() const { return _gifts.rows(); }
    int getGiftsMaxLv() const { return static_cast<int>(gifts().size()); }
    const QVGuildWelfareCfgItem* getWelfareByLv(int giftLv) const;
    /// Those that open when the guild reaches the level.
    std::vector<QVGuildWelfareCfgItem> getGiftsByLv(int guildLevel) const;

protected:
    Table<QVGuildWelfareCfgItem> _gifts;
};

/// Of several rows with one id the first counts.
template <class Row>
struct GuildFightTable : Table<Row> {
    const Row* getItemById(int id) const { return this->find(&Row::id, id); }
    int getItemsCount() const {
        return static_cast<int>(
            std::ranges::count_if(this->rows(), [this](const Row& row) { return getItemById(row.id) == &row; }));
    }
};
using GuildExtraFightPriceCfg = GuildFightTable<GuildExtraFightPriceCfgItem>;
using GuildCombatRewardPunishCfg = GuildFightTable<GuildCombatRewardPunishCfgItem>;

/// The seven tables of the guilds.
class GuildTables : public QVGuildCfg, public QVGuildPositionCfg, public QVGuildWelfareCfg {
public:
    explicit GuildTables(const std::function<std::string(std::string_view table)>& textOf);

    GuildCreateLimitCfg createLimit() const;

    const GuildExtraFightCfg* extraFights() const;
    const GuildExtraFightPriceCfg& extraFightPrices() const { return _extraFightPrices; }
    /// Of the next purchase of the day. Those after the last row cost as much as it does.
    std::optional<int> extraFightPrice(int purchasesMade) const;
    const GuildCombatRewardPunishCfg& shares() const { return _shares; }
    GuildCombatShares sharesAt(int percentDamaged) const;

private:
    Table<GuildCreateLimitCfg> _createLimit;
    Table<GuildExtraFightCfg> _extraFights;
    GuildExtraFightPriceCfg _extraFightPrices;
    GuildCombatRewardPunishCfg _shares;
};
