/*
 * Moves the account between the two world maps, when the war room reaches its second level or the
 * player recycles it. Tick compares the level with the stored map version, while Recycle asks the
 * player first. Both ways lead to requestMapVersion, and an answer without an error lets
 * takeMapVersion switch the map and the home base. While a request is under way, callPending keeps
 * Tick from sending another.
 */
#include "buildings/kinds/WarRoom.h"

#include "base/yard/Loading.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "core/global/Launch.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/Player.h"
#include "core/global/Settings.h"
#include "core/text/Locales.h"
#include "platform/network/Url.h"
#include "ui/Dialogs.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

/// The player's setting that says on which world map the account is.
const std::string mapVersionStat = "mrl";
constexpr int levelOfNewWorld = 2;

// A missing key, or an answer that is no object, gives a null value, which asText turns into the
// word "null".
Json memberOf(const Json& answer, const char* key) {
    return answer.is_object() ? answer.value(key, Json()) : Json();
}

std::string asText(const Json& value) {
    return value.is_string() ? value.get<std::string>() : value.dump();
}

std::optional<Point> asWorldPoint(const Json& pair) {
    if (!pair.is_array() || pair.size() != 2 || !pair[0].is_number() || !pair[1].is_number())
        return std::nullopt;
    return Point{pair[0].get<double>(), pair[1].get<double>()};
}

// A home at -1 or below on either axis is refused. The old outposts are dropped only once a new
// list has come, and entries that are no pair of numbers are passed over.
void takePlaceInNewWorld(const Json& answer) {
    BASE::_loadedBaseID = asText(memberOf(answer, "homebaseid"));
    const std::optional<Point> home = asWorldPoint(memberOf(answer, "homebase"));
    if (!home || home->x <= -1 || home->y <= -1)
        return GLOBAL::ErrorMessage("BUILDING11.NewWorldSuccess Invalid home base coordinate. " +
                                    asText(memberOf(answer, "homebase")));

    const Json outposts = memberOf(answer, "outposts");
    if (!outposts.is_array())
        return;
    GLOBAL::_mapOutpost.clear();
    for (const Json& outpost : outposts)
        if (const std::optional<Point> place = asWorldPoint(outpost))
            GLOBAL::_mapOutpost.push_back(*place);
}

} // namespace

void Building11::Tick() {
    const bool isOnNewMap = GLOBAL::StatGet(mapVersionStat) == NewMap;
    if (isHome() && _lvl < levelOfNewWorld && isOnNewMap)
        GLOBAL::StatSet(mapVersionStat, ClassicMap);
    // This holds on each tick until the version is switched, so a failed request is sent again. It
    // waits until the base is saved.
    if (isHome() && _lvl == levelOfNewWorld && !isOnNewMap && BASE::isSaved())
        NewWorld();
    BuildingBase::Tick();
}

void Building11::Upgraded(std::int64_t credits) {
    // The wait begins here already, because the request itself comes from a later Tick.
    PLEASEWAIT::Show(Locales::Get("newmap_entering"));
    BuildingBase::Upgraded(credits);
}

void Building11::NewWorld() {
    PLEASEWAIT::Show(Locales::Get("newmap_entering"));
    if (!callPending)
        requestMapVersion(NewMap);
}

void Building11::Recycle() {
    // The weak reference is tested because the room may be gone by the time the player presses the
    // button.
    const auto leave = [room = Weak(this)] {
        if (!room)
            return;
        room->requestMapVersion(ClassicMap);
        PLEASEWAIT::Show("");
    };
    GLOBAL::Message(GLOBAL::_advancedMap != 0 ? Locales::Get("newmap_recycle1") : Locales::Get("newmap_recycle2"),
                    {.button = Locales::Get("btn_recycle"), .action = leave});
}

void Building11::requestMapVersion(MapVersion version) {
    callPending = true;
    const auto endWait = [this] {
        callPending = false;
        PLEASEWAIT::Hide();
    };
    _web.load(
        GLOBAL::_mapURL + "setmapversion", {{"version", int(version)}},
        [this, version, endWait](const Json& answer) {
            endWait();
            takeMapVersion(version, answer);
        },
        [version, endWait] {
            endWait();
            GLOBAL::ErrorMessage(version == NewMap ? "BUILDING11.NewWorld HTTP" : "BUILDING11.Recycle HTTP");
        });
}

void Building11::takeMapVersion(MapVersion version, const Json& answer) {
    // The number 0 and the text "0" both pass. An answer without this member reads as "null" and
    // so counts as an error.
    if (const std::string error = asText(memberOf(answer, "error")); error != "0")
        return GLOBAL::ErrorMessage(error);

    GLOBAL::StatSet(mapVersionStat, version);
    GLOBAL::_advancedMap = version == NewMap ? 1 : 0;
    // Without a usable address in the answer, the present one stays.
    if (const std::string address = asText(memberOf(answer, "baseurl")); Url::isWeb(address))
        GLOBAL::_baseURL = address;
    BASE::_baseID = BASE::home;
    if (version == NewMap)
        return takePlaceInNewWorld(answer);

    // Read before RecycleB, so that the choice of message does not depend on what recycling does
    // to the level.
    const bool wasInNewWorld = _lvl == levelOfNewWorld;
    // The building goes only now, after the server has agreed; Recycle itself merely asks.
    RecycleB();
    if (wasInNewWorld)
        GLOBAL::Message(Locales::Get("newmap_return"));
}
