#pragma once

// Gems, the slots on which they are mounted, the trial in which they are won, and the pieces of heroes.

#include "battle/rules/Bonus.h"
#include "buildings/rules/BuildingType.h"
#include "core/rules/Table.h"
#include "net/WireList.h"

#include <optional>

namespace wire {
class GemOp_MountGemDetail;
class GemOp_MountGemDetailInfo;
} // namespace wire

/// `opid` of a gem request.
enum class GemOperation { OpenTrial = 1, BuyStamina, OpenCompose, Compose, OpenInlay, Mount };
/// `ret` of the answer. Those from 2 to 12 are refusals with a text.
enum class GemResult {
    Done = 1,
    BadRequest,
    NoCredits,
    BoughtEnough,
    TooFewGems,
    TopLevel,
    NoMetal,
    NoSuchGem,
    SocketEmpty,
    TrialClosed,
    MountedAlready,
    LastRefusal
};

// ---- Gems ----

enum class GemType { Attack = 1, Health = 2, Range = 3 };
/// In the order in which lists show them.
constexpr GemType gemTypes[] = {GemType::Attack, GemType::Range, GemType::Health};
constexpr int topGemLevel = 10;

struct Gem {
    GemType type{};
    int level = 0;

    bool exists() const { return std::ranges::count(gemTypes, type) > 0 && level >= 1 && level <= topGemLevel; }
    Gem next() const { return {type, level + 1}; }
    /// Under which rewards and the item table name it.
    int itemId() const { return 70'000 + 100 * static_cast<int>(type) + level; }
    bool operator==(const Gem&) const = default;
};

/// What the gems of one level give.
struct GemBuffRow {
    int level = 0;
    int dps = 0;   ///< in hundredths of a percent
    int hp = 0;    ///< the same
    int range = 0; ///< is added

    int amountOf(GemType type) const { return type == GemType::Attack ? dps : type == GemType::Health ? hp : range; }

    static constexpr std::string_view table = "jewelBuff";
    static Columns<GemBuffRow> columns() {
        return {{"level", &GemBuffRow::level},
                {"dps", &GemBuffRow::dps},
                {"hp", &GemBuffRow::hp},
                {"range", &GemBuffRow::range}};
    }
};

/// `resType` of the price of composing.
enum class GemCost { Metal = 0, Credits = 1 };

/// One named number of the gem system.
struct GemSettingRow {
    std::string key;
    int val = 0;

    static constexpr std::string_view table = "GemUtilCfg";
    static Columns<GemSettingRow> columns() { return {{"key", &GemSettingRow::key}, {"val", &GemSettingRow::val}}; }
};

// ---- Slots: each serves a group of units or a type of tower, and has one socket for each type of gem ----

constexpr int gemSlotCount = 7;

struct GemSlot {
    int number = 0; ///< `mountType`
    int group = 0;  ///< as in a `BonusQuery`
    BuildingType tower = BuildingType::None;
};
extern const GemSlot gemSlots[gemSlotCount];

/// Null for a number that is no slot, and for a query that none serves.
const GemSlot* findGemSlot(int number);
const GemSlot* findGemSlot(const BonusQuery& query);
std::optional<GemType> gemTypeFor(Ability ability);

using MountedGems = WireList<wire::GemOp_MountGemDetailInfo>;
const MountedGems& gemsOn(const wire::GemOp_MountGemDetail& record, const GemSlot& slot);
MountedGems& gemsOn(wire::GemOp_MountGemDetail& record, const GemSlot& slot);
/// 0 for an empty socket. Of several gems of a type, the last counts.
int levelMounted(const MountedGems& gems, GemType type);
/// The value with the bonus of the mounted gem that serves it.
double raisedByGem(const wire::GemOp_MountGemDetail& mounted, const Table<GemBuffRow>& bonuses, const BonusQuery& query,
                   double value);

// ---- The trial ----

constexpr int trialDifficulties = 3;
/// The base of difficulty 0; the others follow.
constexpr int firstTrialBase = 5000;

constexpr bool isTrialBase(std::int64_t baseId) {
    return baseId >= firstTrialBase && baseId < firstTrialBase + trialDifficulties;
}

/// How much stronger than usual one kind of defender is in one trial.
struct TrialAmendmentRow {
    int NPCID = 0; ///< the trial's base
    int AmendmentType = 0;
    int BloodAmendment = 0;  ///< a factor
    int AttackAmendment = 0; ///< a percentage
    int RangeAmendment = 0;  ///< added

    static constexpr std::string_view table = "NPCAmendment";
    static Columns<TrialAmendmentRow> columns();
};

// ---- Heroes ----

constexpr int firstHero = UnitTypes::UNIT_SUPER_HERO_Strelbox;
constexpr int HERO_TOTLE_NUM = 11;

constexpr bool isHero(int unitType) {
    return unitType >= firstHero && unitType < firstHero + HERO_TOTLE_NUM;
}
