/*
 * Answers a request to recruit: it takes the price, draws a general, puts them on the staff and
 * sends one answer that also carries the state of the visits. For the free visits of a scene only
 * one moment is stored, the one at which the last of them is back; how many are used and when the
 * next returns is computed from it. Visits paid with credits are counted by day, for today and
 * yesterday. Both ways of recruiting settle the payment before they draw, and both hand the drawn
 * general to `receiveGeneral`.
 */
#include "server/generals/Visits.h"

#include "server/Chance.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/generals/Staff.h"
#include "server/players/Goods.h"
#include "server/social/Channels.h"

namespace server {
namespace {

// ---- Free and paid visits ----

/// Seconds until the last of the scene's free visits is back. They come back one after the other.
std::int64_t waitForAllVisits(const Player& player, int scene) {
    // A scene without an entry has no visit to wait for, and a moment that has passed counts as 0,
    // not as a negative wait.
    const auto& moments = player.staff().visits().all_free_at();
    return moments.contains(scene) ? std::max<std::int64_t>(moments.at(scene) - unixTime(), 0) : 0;
}

// Rounds up, since a visit that is partly recovered is still used. With 600 seconds for each, a
// wait of 601 gives (601 + 599) / 600 = 2 used visits, 600 gives 1 and 0 gives none.
int usedVisits(const Player& player, int scene, const AdmiralVisitData& row) {
    return static_cast<int>((waitForAllVisits(player, scene) + row.collingtime - 1) / row.collingtime);
}

int paidVisitsOn(const Player& player, std::int64_t day) {
    const auto& paid = player.staff().visits().paid();
    return paid.contains(day) ? paid.at(day) : 0;
}

void countPaidVisit(Player& player) {
    const std::int64_t today = dayOf(unixTime());
    // Both counts must be read before the map is cleared. Clearing it drops the older days, so it
    // holds two entries afterwards.
    const int yesterdays = paidVisitsOn(player, today - 1), todays = paidVisitsOn(player, today);
    auto& paid = *player.mutable_staff()->mutable_visits()->mutable_paid();
    paid.clear();
    paid[today - 1] = yesterdays;
    paid[today] = todays + 1;
}

void writeVisits(const Player& player, auto& answer) {
    for (int scene = 0; const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene); ++scene) {
        const int used = usedVisits(player, scene, *row);
        // The wait for the next visit is what remains once the full periods of the others are
        // taken off. With 600 seconds each and 1500 to go, 3 visits are used and the next is back
        // in 1500 - 2 * 600 = 300. With none used the wait is 0 and the moment sent is now.
        const std::int64_t wait =
            waitForAllVisits(player, scene) - std::int64_t{std::max(used - 1, 0)} * row->collingtime;
        answer.add_freevisitcnt(row->visitcnt - used);
        answer.add_finishvisittime(static_cast<std::int32_t>(unixTime() + wait));
    }
    answer.set_hascreditvisit(player.staff().visits().has_paid_in_last_scene());
    answer.set_todayvisittimes(paidVisitsOn(player, dayOf(unixTime())));
    answer.set_yesterdayvisittimes(paidVisitsOn(player, dayOf(unixTime()) - 1));
}

// ---- The draw ----

constexpr int newsOfALegend = 400;

// The list must not be empty, which is why `exchangeSoul` refuses before it gets here with no
// candidates.
const AdmiralRow& oneOf(const std::vector<const AdmiralRow*>& rows) {
    return *rows.at(platform::Random::shared().below(static_cast<int>(rows.size())));
}

void receiveGeneral(Session& session, const AdmiralRow& row, wire::RseAdmiralVisit& answer) {
    Player& player = session.player();
    // This comes first so that the description shows the general as they are afterwards. Whatever
    // the arrival, the general now serves, so `findGeneral` has a record to give.
    const Arrival arrival = welcome(player, row);
    answer.set_gettype(static_cast<int>(arrival));
    *answer.mutable_admiral() = describe(player, *findGeneral(player, row.id));
    if (arrival == Arrival::Joined && row.quality == GeneralQuality::orange)
        broadcast(session.server(), player, newsOfALegend, {player.name(), std::to_string(row.id)});
    if (arrival == Arrival::Trained)
        answer.set_trainexp(1);
    if (arrival != Arrival::BecameSoul)
        return;

    Goods instead{.soul = row.soul};
    // A row without an item still pays its soul, and the answer then carries an item count of 0.
    if (row.itemCnt > 0)
        instead.items.push_back({row.item, row.itemCnt});
    grant(session, instead, Tell::InAnswer);
    answer.set_soulcnt(row.soul);
    answer.set_itemid(row.item);
    answer.set_itemcnt(row.itemCnt);
}

/// A free visit that has come due is taken first, then the ticket, then the credits.
VisitResult visitScene(Session& session, const wire::RceAdmiralVisit& request, wire::RseAdmiralVisit& answer) {
    Player& player = session.player();
    const int scene = request.type();
    const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene);
    if (!row)
        return VisitResult::NotOnOffer;

    Visits& visits = *player.mutable_staff()->mutable_visits();
    int leastQuality = GeneralQuality::white;
    if (usedVisits(player, scene, *row) < row->visitcnt) {
        // A new period is queued behind those still running. With 300 seconds to wait and 600 for
        // each visit, the moment moves to 900 seconds from now, and the used visits go from 1 to
        // 2.
        const std::int64_t allFreeAt = unixTime() + waitForAllVisits(player, scene) + row->collingtime;
        (*visits.mutable_all_free_at())[scene] = allFreeAt;
    } else if (request.free()) {
        // Whoever asked for a free visit is refused here and not charged instead.
        return VisitResult::NoFreeVisit;
    } else if (request.credit() != row->costCredit) {
        // The price in the request must match the table, even if a ticket pays in the end.
        return VisitResult::NotOnOffer;
    } else if (request.itemid() != row->item || charge(session, {.items = {{row->item, 1}}}) != Lack::Nothing) {
        // Reached if the request does not name the scene's ticket or the ticket could not be
        // taken. A visit paid with a ticket skips this block and so is not counted as paid.
        if (charge(session, {.credits = row->costCredit}) != Lack::Nothing)
            return VisitResult::TooFewCredits;
        countPaidVisit(player);
        // The first visit paid with credits in the last scene brings violet or better. The flag is
        // stored, so this happens once.
        if (scene == AdmiralTypes::sceneCount - 1 && !visits.has_paid_in_last_scene()) {
            visits.set_has_paid_in_last_scene(true);
            leastQuality = GeneralQuality::violet;
        }
    }

    // The drawn index is added to white, so the odds are listed from white upwards. The lower
    // bound only lifts a poorer draw and leaves a better one alone.
    const int quality = std::max(GeneralQuality::white + drawByWeight(row->odds, std::identity()), leastQuality);
    receiveGeneral(session, oneOf(admiralTables().generalsOfQuality(quality)), answer);
    grant(session, {.soul = row->buyGeneralSoul}, Tell::InAnswer);
    answer.set_getsoul(row->buyGeneralSoul);
    return VisitResult::Done;
}

/// Nobody is drawn who would only turn back into soul. The client adds `soulCnt` to its total, so it carries the price.
VisitResult exchangeSoul(Session& session, const wire::RceAdmiralVisit& request, wire::RseAdmiralVisit& answer) {
    std::vector<const AdmiralRow*> candidates = admiralTables().generalsOfQuality(GeneralQuality::violet);
    std::erase_if(candidates, [&](const AdmiralRow* row) {
        const wire::AdmiralData* serving = findGeneral(session.player(), row->id);
        return serving && isFullyTrained(*serving);
    });
    if (request.credit() != soulForAGeneral)
        return VisitResult::NotOnOffer;
    if (candidates.empty())
        return VisitResult::NobodyCame;
    // The charge is the last check, as nothing after it refuses. A player for whom nobody is left
    // keeps the soul.
    if (charge(session, {.soul = soulForAGeneral}, Tell::InAnswer) != Lack::Nothing)
        return VisitResult::TooLittleSoul;
    receiveGeneral(session, oneOf(candidates), answer);
    // `receiveGeneral` uses the same field for soul that is due, but the candidates were filtered
    // so that this case cannot arise here.
    answer.set_soulcnt(-soulForAGeneral);
    return VisitResult::Done;
}

} // namespace

void answerGeneralVisit(Session& session, const wire::RceAdmiralVisit& request) {
    const auto recruit = request.type() == AdmiralTypes::soulExchange ? exchangeSoul : visitScene;
    const bool mayRecruit = session.player().level() >= AdmiralTypes::LEVEL_LIMIT;
    wire::RseAdmiralVisit answer;
    answer.set_type(request.type());
    // Below the level limit neither function is called, so nothing is charged or drawn.
    answer.set_ret(static_cast<int>(mayRecruit ? recruit(session, request, answer) : VisitResult::NotOnOffer));
    // Must follow the recruiting, because it reads the visits and counts that were just changed.
    // It also runs after a refusal, so the client gets the present state either way.
    writeVisits(session.player(), answer);
    session.send(answer);
}

void describeVisits(const Player& player, wire::RseAdmiralOpen& answer) {
    writeVisits(player, answer);
}

} // namespace server
