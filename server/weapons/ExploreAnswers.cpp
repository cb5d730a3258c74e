// The explorations of the weapon centre: free ones that come back with time, and those for credits or cards.

#include "server/Chance.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/social/Channels.h"
#include "server/store/Bag.h"
#include "server/weapons/Arsenal.h"
#include "weapons.pb.h"

namespace server {
namespace {

using ExploreScene = WeaponSearchSceneData;

/// With so many of a kind in the bag, nobody explores. The list of a bag must fit a frame.
constexpr int fullWeaponBag = 450;
/// The broadcast for a component; those for a signet and a book follow it.
constexpr int firstFindBroadcast = 501;

// ---- Counts ----

std::int64_t secondsUntilAllAreFree(const Player& player, const ExploreScene& scene) {
    // One moment is stored for each scene: when its last missing free exploration is back. A scene
    // without an entry, or whose moment has passed, has 0 seconds to wait.
    const auto& moments = player.arsenal().free_again_at();
    return moments.contains(scene.id) ? std::max<std::int64_t>(moments.at(scene.id) - unixTime(), 0) : 0;
}

// With nothing missing, secondsToNext stays 0.
struct FreeCount {
    int left = 0;
    int secondsToNext = 0;
};

// Derives both numbers from the one stored moment, so nothing has to run while time passes. With
// maxCount 5, reloadTime 600 and 1500 seconds to go, 3 are missing, 2 are left, and the next one
// comes in 1500 - 2 * 600 = 300 seconds.
FreeCount freeCountOf(const Player& player, const ExploreScene& scene) {
    const auto seconds = static_cast<int>(secondsUntilAllAreFree(player, scene));
    // This also keeps a reloadTime of 0 away from the division below.
    if (seconds == 0 || scene.reloadTime <= 0)
        return {.left = scene.maxCount};
    // Rounds up, because an exploration that is partly reloaded is still missing.
    const int missing = (seconds + scene.reloadTime - 1) / scene.reloadTime;
    return {std::max(scene.maxCount - missing, 0), seconds - (missing - 1) * scene.reloadTime};
}

// Rolls the two daily totals over when the day has changed, so whoever reads or raises them must
// come through here first. If 7 explorations were made on day 100, then on day 101 they become
// those of the day before; if the next call comes on day 103, that total is 0.
Arsenal& withTodaysTotals(Arsenal& arsenal) {
    const std::int64_t today = dayOf(unixTime());
    if (arsenal.explored_on() != today) {
        // Must come before the two steps below, which overwrite the count and the day that it
        // reads.
        arsenal.set_explored_the_day_before(arsenal.explored_on() == today - 1 ? arsenal.explored_that_day() : 0);
        arsenal.set_explored_that_day(0);
        arsenal.set_explored_on(today);
    }
    return arsenal;
}

// Takes a player that it can change, because describing the totals may roll them over to a new
// day.
void describeExploreTotals(Player& player, auto& answer) {
    const Arsenal& arsenal = withTodaysTotals(*player.mutable_arsenal());
    answer.set_todayexploretimes(arsenal.explored_that_day());
    answer.set_yesterdayexploretimes(arsenal.explored_the_day_before());
}

// The three lists of the answer run in parallel: each scene adds one entry to each of them, even
// if it is 0.
void describeScenes(Session& session, const wire::RceWPCBaseOpen&) {
    wire::RseWPCBaseOpen answer;
    for (const ExploreScene& scene : weaponTables().scenes()) {
        const FreeCount free = freeCountOf(session.player(), scene);
        answer.add_sceneid(scene.id);
        answer.add_leftfreecnt(free.left);
        answer.add_lefttime(free.secondsToNext);
    }
    describeExploreTotals(session.player(), answer);
    session.send(answer);
}

// ---- Paying ----

ExploreResult useFreeExploration(Player& player, const ExploreScene& scene) {
    if (freeCountOf(player, scene).left < 1)
        return ExploreResult::NoFreeLeft;
    // Using one moves the moment back by one reload, counted from now if all were there. In the
    // example of freeCountOf, 1500 seconds become 2100: 4 are missing instead of 3, and the next
    // still comes in 300 seconds, so a wait that has begun is not started again.
    const std::int64_t allBackAt = unixTime() + secondsUntilAllAreFree(player, scene) + scene.reloadTime;
    (*player.mutable_arsenal()->mutable_free_again_at())[scene.id] = allBackAt;
    return ExploreResult::Done;
}

// The count must be one that the scene offers, and the price is worked out here. What the client
// says it will pay is only compared with that, so that nobody is charged a sum other than the one
// shown to him.
ExploreResult payForExploring(Session& session, const ExploreScene& scene, const wire::RceWPCExplore& request) {
    const auto option = std::ranges::find(scene.options, request.explorecnt(), &ExploreScene::Option::count);
    if (option == scene.options.end() || option->count <= 0)
        return ExploreResult::NotOffered;
    // Cards count only if the request names the card of this scene. Otherwise the price is worked
    // out as if the player had none.
    const int cardsHeld = request.useitemid() == scene.useItem ? itemCount(session.player(), scene.useItem) : 0;
    const ExplorePrice price = scene.priceOf(static_cast<int>(option - scene.options.begin()), cardsHeld);
    if (request.credit() != price.credits || request.useitemcnt() != price.cards)
        return ExploreResult::OtherPrice;

    Goods due{.credits = price.credits};
    if (price.cards > 0)
        due.items = {{scene.useItem, price.cards}};
    // Credits and cards are charged together, and a lack of either is answered as too few credits.
    return charge(session, due) == Lack::Nothing ? ExploreResult::Done : ExploreResult::TooFewCredits;
}

// ---- Finding ----

/// Any of the same kind and grade as the one that the scene shows.
const WeaponRow& drawLike(const WeaponRow& example) {
    // The list holds pointers into the shared tables, so erasing from it leaves the tables as they
    // are.
    std::vector<const WeaponRow*> alike = weaponTables().rowsOf(example.kind);
    std::erase_if(alike,
                  [&](const WeaponRow* row) { return row->quality != example.quality || row->level != example.level; });
    return *alike[platform::Random::shared().below(static_cast<int>(alike.size()))];
}

// Keeps one entry for each id: if the same row is found three times, the haul has it once with a
// count of 3. An id of 0 or a count of 0, as in a bundle with fewer things, adds nothing.
void addCounted(std::vector<Counted>& list, Counted things) {
    if (things.id == 0 || things.count <= 0)
        return;
    if (const auto same = std::ranges::find(list, things.id, &Counted::id); same != list.end())
        same->count += things.count;
    else
        list.push_back(things);
}

void unpack(const WeaponDropData& bundle, Goods& haul) {
    haul.metal += bundle.metel;
    haul.oil += bundle.oil;
    haul.credits += bundle.credit;
    haul.exploit += bundle.exploit;
    addCounted(haul.troops, {bundle.army1, bundle.count1});
    addCounted(haul.troops, {bundle.army2, bundle.count2});
    addCounted(haul.items, {bundle.item1, bundle.itemcount1});
    addCounted(haul.items, {bundle.item2, bundle.itemcount2});
}

/// Gives the id of what was found.
int drawFind(Session& session, const ExploreScene& scene, ExploreType type, Goods& haul) {
    // Free and paid explorations draw from the same list of drops, but each by its own column of
    // weights.
    const auto weight = type == ExploreType::Free ? &WeaponDropConfigData::freechance : &WeaponDropConfigData::chance;
    const WeaponDropConfigData& drop = scene.dropConfig[drawByWeight(scene.dropConfig, weight)];
    // A drop without a bundle must have an example, which is used below without a test.
    if (drop.bundle) {
        unpack(*drop.bundle, haul);
        return drop.bundle->id;
    }
    const WeaponRow& row = drawLike(*drop.example);
    addCounted(haul.finds, {row.id, 1});
    // The number of the broadcast is the first one plus the value of the kind, so the order of
    // WeaponKind must match that of the broadcasts.
    if (drop.broadcast)
        broadcast(session.server(), session.player(), firstFindBroadcast + static_cast<int>(row.kind),
                  {session.player().name(), std::to_string(row.id)});
    return row.id;
}

// One full bag is enough to refuse, whatever its kind, since the kind of a find is not known
// before the draw.
bool hasFullWeaponBag(const Player& player) {
    return std::ranges::any_of(weaponKinds, [&](WeaponKind kind) {
        return std::ssize(weaponsAt(player, kind, WeaponPositions::POSITION_BAG)) >= fullWeaponBag;
    });
}

// All that can refuse comes before the draw, and paying is the last of it: a refusal costs
// nothing, and once it is paid the finds are given. The answer gets its finds and counts only on
// that path.
ExploreResult explore(Session& session, const wire::RceWPCExplore& request, wire::RseWPCExplore& answer) {
    Player& player = session.player();
    const ExploreScene* scene = weaponTables().getSceneDataBySceneId(request.sceneid());
    if (weaponCentreLevel(player) == 0)
        return ExploreResult::NoWeaponCentre;
    if (!scene || scene->dropConfig.empty())
        return ExploreResult::NotOffered;
    if (hasFullWeaponBag(player))
        return ExploreResult::BagFull;
    const bool isFree = request.exptype() == static_cast<int>(ExploreType::Free);
    const ExploreResult paid = isFree ? useFreeExploration(player, *scene) : payForExploring(session, *scene, request);
    if (paid != ExploreResult::Done)
        return paid;

    // A free exploration is a single one, whatever count the request has.
    const int count = isFree ? 1 : request.explorecnt();
    Goods haul;
    for (int round = 0; round < count; ++round)
        answer.add_itemid(drawFind(session, *scene, isFree ? ExploreType::Free : ExploreType::Paid, haul));
    // The extra item comes once for each paid exploration: a batch of 10 brings 10 of them.
    if (!isFree && request.needextrareward() && session.server().offers.bringExtras)
        addCounted(haul.items, {scene->buyItemID, count});
    // The rounds only gather their finds in the haul; all of it is given here in one go.
    grant(session, haul);

    Arsenal& arsenal = withTodaysTotals(*player.mutable_arsenal());
    arsenal.set_explored_that_day(arsenal.explored_that_day() + count);
    answer.set_explorecnt(count);
    // Counted after paying, so that a free exploration just used is already missing from it.
    answer.set_leftfreecnt(freeCountOf(player, *scene).left);
    answer.set_lefttime(freeCountOf(player, *scene).secondsToNext);
    describeExploreTotals(player, answer);
    return ExploreResult::Done;
}

// The scene and the result are sent in any case, so the client can tell which request was refused
// and why.
void answerExplore(Session& session, const wire::RceWPCExplore& request) {
    wire::RseWPCExplore answer;
    answer.set_sceneid(request.sceneid());
    answer.set_ret(static_cast<int>(explore(session, request, answer)));
    session.send(answer);
}

} // namespace

void addExploreAnswers(Answers& answers) {
    answers.add(describeScenes, answerExplore);
}

} // namespace server
