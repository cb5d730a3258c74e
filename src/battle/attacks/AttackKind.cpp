/*
 * Remembers which kind of fight the base on the map is for, and derives the rules of the battle
 * from it. `setOut` notes an intended fight, and `arrive` makes it the present one once the base
 * with that id has loaded. The other functions read the present fight only, so an announcement
 * changes nothing for them until then.
 */
#include "battle/attacks/AttackKind.h"

#include "base/yard/Loading.h"
#include "base/yard/Switching.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "features/ranks/rules/Gems.h"
#include "features/world/rules/PveKinds.h"
#include "features/world/rules/WorldBosses.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <utility>

namespace {

struct Fight {
    ATTACK::Kind kind = ATTACK::Kind::Player;
    std::string baseId, name;
    std::optional<int> ground;
};

// `announced` waits for its base to load; `present` belongs to the base that came last.
Fight announced, present;

std::int64_t numberOf(const std::string& baseId) {
    return platform::parseInteger(baseId).value_or(0);
}

/// For a base for which nobody has set out.
ATTACK::Kind usualKindOf(const std::string& baseId) {
    // The order matters: a boss or trial base is known by its id, and only the rest are judged by
    // the mode, which must therefore be set before `arrive`.
    if (findBoss(baseId))
        return ATTACK::Kind::WorldBoss;
    if (isTrialBase(numberOf(baseId)))
        return ATTACK::Kind::GemTrial;
    return isComputerBase(GLOBAL::_mode) ? ATTACK::Kind::Faction : ATTACK::Kind::Player;
}

} // namespace

ATTACK::Kind ATTACK::kind() {
    return present.kind;
}

const ATTACK::Terms& ATTACK::terms() {
    static constexpr Terms all[] = {
        {.kind = Kind::Player, .goal = Goal::HalfTheBase, .gain = Gain::Loot},
        {.kind = Kind::GuildWar, .goal = Goal::HalfTheBase, .gain = Gain::Contest, .startsWhole = true},
        {.kind = Kind::Arena, .goal = Goal::AsTheArenaAsks, .gain = Gain::Contest, .startsWhole = true},
        {.kind = Kind::Faction, .goal = Goal::CommandCentre, .gain = Gain::Loot},
        {.kind = Kind::Campaign, .goal = Goal::CommandCentre, .gain = Gain::Loot},
        {.kind = Kind::NpcGroup, .goal = Goal::WholeBase, .gain = Gain::FixedPrize},
        {.kind = Kind::WorldBoss, .goal = Goal::CommandCentre, .gain = Gain::Contest, .gunsShowLowPower = false},
        {.kind = Kind::GemTrial, .goal = Goal::WholeBase, .gain = Gain::FixedPrize, .gunsShowLowPower = false},
    };
    // The result is dereferenced unchecked, so each `Kind` must have a row in the table. A new one
    // needs its row at the same time.
    return *std::ranges::find(all, present.kind, &Terms::kind);
}

bool ATTACK::setOut(Kind kind, const std::string& baseId, const std::string& name, std::optional<int> ground) {
    // A refusal leaves an earlier announcement as it was.
    if (BASE::_loading || PendingRequests::isTooLate())
        return false;
    announced = {kind, baseId, name, ground};
    return true;
}

void ATTACK::arrive(const std::string& baseId) {
    // The announcement is used up even if another base came, so it cannot be applied to a later
    // load.
    const Fight expected = std::exchange(announced, {});
    if (expected.baseId == baseId) {
        present = expected;
        GLOBAL::nowZhanyiName = expected.name;
        // Without a ground of its own, the fight keeps the one that was set last.
        GLOBAL::pveGround = expected.ground.value_or(GLOBAL::pveGround);
    } else if (present.baseId != baseId) {
        present = {usualKindOf(baseId), baseId};
    }
}

GlobalReference::ArenaAttackInfo GlobalReference::arenaAttackInfo() {
    return isArenaAttack() ? ArenaAttackInfo{present.baseId, BASE::_baseName} : ArenaAttackInfo{};
}

int GLOBAL::jewelFlag() {
    // An id that is not a number gives 0, not the -1 of other fights.
    return present.kind == ATTACK::Kind::GemTrial ? int(numberOf(present.baseId)) : -1;
}

int GLOBAL::nowNPCType() {
    if (present.kind == ATTACK::Kind::Campaign)
        return campaignBattle;
    return present.kind == ATTACK::Kind::NpcGroup ? npcGroupBattle : 0;
}
