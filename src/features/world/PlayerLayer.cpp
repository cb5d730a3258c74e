/*
 * Merges faction bases and the server's players into one list in which a base id stands once. The
 * limits count what is already listed of each sort, so a further call to `Create` fills up the
 * free places and does not start anew.
 */
#include "features/world/PlayerLayer.h"

#include "base/yard/PlayerLevel.h"
#include "core/global/Names.h"
#include "core/global/TutorialProgress.h"
#include "features/world/WMBASE.h"

#include <algorithm>

namespace {

bool isWorthListing(const WorldMapBase& base) {
    constexpr int mostLevelsBelow = 10;
    // Faction ids count from 1, and this range check is what makes the index in `asFactionTarget`
    // valid.
    const bool hasFaction = base.factionid >= 1 && base.factionid <= std::ssize(GLOBAL::_factions);
    // At level 30 the bases from level 20 up are listed; there is no upper bound.
    return hasFaction && !base.destroyed && base.level >= BASE::_baseLevel - mostLevelsBelow;
}

BaseObject asFactionTarget(const WorldMapBase& base) {
    return {.baseid = base.baseid,
            .basename = GLOBAL::_factions[base.factionid - 1].name,
            .level = base.level,
            .attackpermitted = 1,
            .wm = true};
}

// Copies only the fields listed here; name, picture and level stay as first listed.
void bringUpToDate(BaseObject& listed, const BaseObject& newer) {
    if (listed.wm)
        return;
    listed.attackpermitted = newer.attackpermitted;
    listed.isFriend = newer.isFriend;
    listed.attacker = newer.attacker;
    listed.isenemy = newer.isenemy;
    listed.online = newer.online;
    listed.attacktime = newer.attacktime;
}

} // namespace

void PlayerLayer::Create(std::span<const BaseObject> players) {
    addFactionBases(TUTORIAL::_completed ? DEFAULT_DISPLAY_LIMIT_ROUGE_FACTIONS : 1);
    addPlayerBases(players, TUTORIAL::_completed ? DEFAULT_DISPLAY_LIMIT_PLAYERS : 0);
}

void PlayerLayer::addFactionBases(int limit) {
    for (const WorldMapBase& base : WMBASE::_bases) {
        const bool hasRoom = std::ranges::count(_baseData, true, &BaseObject::wm) < limit;
        if (hasRoom && isWorthListing(base) && !find(base.baseid))
            _baseData.push_back(asFactionTarget(base));
    }
}

void PlayerLayer::addPlayerBases(std::span<const BaseObject> players, int limit) {
    for (const BaseObject& base : players) {
        // Updating comes before the limit, so listed bases are refreshed even when the list is
        // full.
        if (BaseObject* listed = find(base.baseid))
            bringUpToDate(*listed, base);
        else if (std::ranges::count(_baseData, false, &BaseObject::wm) < limit)
            _baseData.push_back(base);
    }
}

// The pointer leads into the vector and must not be kept across a `push_back`.
BaseObject* PlayerLayer::find(const std::string& baseid) {
    const auto listed = std::ranges::find(_baseData, baseid, &BaseObject::baseid);
    return listed == _baseData.end() ? nullptr : &*listed;
}
