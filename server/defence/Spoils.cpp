/*
 * Pays out what the defence event gives and sells. An operation takes a DefenceOrder, checks the
 * request against the tables and today's run, and returns an error before the run is changed;
 * otherwise it marks the run, grants the goods through the session and fills the answer. The marks
 * for opened boxes, bought packages and paid gifts belong to today's run, so they start afresh
 * when a new day is opened.
 */
#include "server/defence/Spoils.h"

#include "defence.pb.h"
#include "features/defence/rules/DefenceTables.h"
#include "features/defence/rules/DrawingTables.h"
#include "platform/foundation/Random.h"
#include "server/Chance.h"
#include "server/Tables.h"
#include "server/line/Session.h"
#include "server/players/GotItems.h"

#include <algorithm>

namespace server {
namespace {

/// The columns of the waves' rewards that the client does not read.
struct WaveItems {
    int wave = 0;
    Goods items;
    int drawingChance = 0; ///< percent
    int drawingQuality = 0;

    // This is the same table that DefencePassGiftData names, so both row types are views of the
    // same rows, joined by passNum.
    static constexpr std::string_view table = DefencePassGiftData::table;
    static Columns<WaveItems> columns() {
        return {{"passNum", &WaveItems::wave},
                {"items", &WaveItems::items},
                {"drawingChance", &WaveItems::drawingChance},
                {"drawingQuality", &WaveItems::drawingQuality}};
    }
};

struct WaveBox {
    int gate = 0;
    // Sent to the client as boxid, but requests and the record of opened boxes go by gate.
    int picture = 0;
    Goods items;
    // Added only if the run has enough stars at the moment the box is opened.
    Goods extra;

    static constexpr std::string_view table = "DefenceBoxes";
    static Columns<WaveBox> columns() {
        return {{"gate", &WaveBox::gate},
                {"boxid", &WaveBox::picture},
                {"items", &WaveBox::items},
                {"extra", &WaveBox::extra}};
    }
};

struct WavePackage {
    int gate = 0;
    int timesADay = 0;
    // Only shown to the client; the sale charges price.
    int listPrice = 0;
    int price = 0;
    Goods items;

    static constexpr std::string_view table = "DefenceDiscounts";
    static Columns<WavePackage> columns() {
        using Row = WavePackage;
        return {{"gate", &Row::gate},
                {"buytimes", &Row::timesADay},
                {"oldprice", &Row::listPrice},
                {"newprice", &Row::price},
                {"items", &Row::items}};
    }
};

/// Any drawing of the first level, up to that quality.
void addFoundDrawing(Goods& goods, int bestQuality) {
    // The matching ids are gathered first so that one draw can pick among them. If none match,
    // goods stays as it was, since there would be no index to draw.
    std::vector<int> items;
    for (const DefenceDrawingCfg& drawing : table<DefenceDrawingCfg>().rows()) {
        // The quality is an upper limit, not an exact match: with a best quality of 3, drawings of
        // quality 1, 2 and 3 are all in the pool.
        if (drawing.level == 1 && drawing.quality <= bestQuality)
            items.push_back(drawing.id);
    }
    if (!items.empty())
        goods.items.push_back({items[platform::Random::shared().below(int(items.size()))], 1});
}

bool isBoxOpened(const DefenceRun& run, int gate) {
    return std::ranges::count(run.opened_boxes(), gate) > 0;
}

int timesBought(const DefenceRun& run, int gate) {
    const auto bought = run.bought_packages().find(gate);
    // A gate without an entry counts as 0 purchases; looking it up with find also leaves the
    // read-only run untouched.
    return bought == run.bought_packages().end() ? 0 : bought->second;
}

DefenceError sellFindGift(const DefenceOrder& order) {
    const auto* gift = rowNumbered(table<DefenceFindGiftData>(), &DefenceFindGiftData::id, order.request.value());
    if (!gift)
        return DefenceError::BadChoice;
    // The charge comes before the grant, so a player who is short of credits gets nothing.
    if (charge(order.session, {.credits = gift->cost}) != Lack::Nothing)
        return DefenceError::TooFewCredits;
    grant(order.session, {.exploit = gift->military, .prestige = gift->prestige});
    order.answer.set_value(gift->id);
    return DefenceError::None;
}

} // namespace

// ---- Waves and places ----

void grantWaveReward(const DefenceOrder& order) {
    // The reward follows the wave stored in the run, so the run must be brought up to date before
    // this is called.
    const DefencePassGiftData gift = passGiftOf(table<DefencePassGiftData>(), order.run.wave());
    Goods reward;
    // The lookup uses the passNum of the row that was chosen, not the run's wave, so that items
    // and currencies come from the same row.
    if (const WaveItems* row = table<WaveItems>().find(&WaveItems::wave, gift.passNum)) {
        reward = row->items;
        if (happens(row->drawingChance))
            addFoundDrawing(reward, row->drawingQuality);
    }
    // Added rather than assigned, so that any such goods already in the items column are kept.
    reward.credits += gift.credit;
    reward.exploit += gift.military;
    reward.prestige += gift.prestige;
    grant(order.session, reward);
    // The two lists run in parallel, so an id and its count share an index. A found drawing is
    // among them because it was put into reward.items; credits, exploit and prestige are not
    // listed here.
    for (const auto& [id, count] : reward.items) {
        order.answer.add_itemid(id);
        order.answer.add_itemcnt(count);
    }
}

bool isRankGiftDue(Session& session) {
    // The paid flag is tested first because finding the place means building yesterday's whole
    // ranking.
    return !todaysRun(session.player()).is_rank_gift_paid() && yesterdaysPlace(session.server(), session.player()) > 0;
}

DefenceError payRankGift(const DefenceOrder& order) {
    if (order.run.is_rank_gift_paid())
        return DefenceError::AlreadyTaken;
    // The place is yesterday's, but the flag that stops a second payment is on today's run.
    const int place = yesterdaysPlace(order.session.server(), order.player);
    const auto* gift = rowNumbered(table<DefenceRankGiftData>(), &DefenceRankGiftData::id, place);
    if (!gift)
        return DefenceError::NotDue;
    order.run.set_is_rank_gift_paid(true);
    grant(order.session, {.exploit = gift->military, .prestige = gift->prestige});
    return DefenceError::None;
}

// ---- A missed day ----

DefenceError sellYesterday(const DefenceOrder& order) {
    const DefenceRun& yesterday = yesterdaysRun(order.player);
    // Wave 0 covers both a day without a run and a run that was opened without passing a wave;
    // either can be bought back.
    if (yesterday.wave() > 0)
        return DefenceError::TookPart;
    if (order.run.is_bought_back())
        return DefenceError::AlreadyTaken;
    const DefenceError error = sellFindGift(order);
    // The mark is set only after a successful sale, so a bad choice or a lack of credits leaves
    // the offer open for another try.
    if (error == DefenceError::None)
        order.run.set_is_bought_back(true);
    return error;
}

// ---- Boxes ----

void describeBoxes(const DefenceOrder& order) {
    for (const WaveBox& box : table<WaveBox>().rows()) {
        wire::DefenseActiveBoxInfo& info = *order.answer.add_boxinfo();
        info.set_gate(box.gate);
        info.set_boxid(box.picture);
        info.set_gotbox(isBoxOpened(order.run, box.gate));
        *info.mutable_iteminfo() = describeItems(box.items);
        *info.mutable_extraiteminfo() = describeItems(box.extra);
    }
}

DefenceError openWaveBox(const DefenceOrder& order) {
    constexpr int starsAWaveForExtra = 2;
    const WaveBox* box = table<WaveBox>().find(&WaveBox::gate, order.request.gate());
    if (!box)
        return DefenceError::BadChoice;
    if (order.run.wave() < box->gate)
        return DefenceError::WaveNotReached;
    if (isBoxOpened(order.run, box->gate))
        return DefenceError::AlreadyTaken;

    // The mark has to be set before describeBoxes runs below, or the list in the answer would
    // still show this box as unopened.
    order.run.add_opened_boxes(box->gate);
    grant(order.session, box->items);
    *order.answer.mutable_gotboxinfo()->mutable_item() = describeItems(box->items);
    // The test uses the whole run, not the gate of the box. At wave 20 the extra needs 40 stars,
    // even for the box of gate 10, and 39 are too few. The box is already marked, so an extra
    // missed now cannot be fetched by opening it again.
    if (order.run.stars() >= starsAWaveForExtra * order.run.wave()) {
        grant(order.session, box->extra);
        *order.answer.mutable_gotboxinfo()->mutable_extraitem() = describeItems(box->extra);
    }
    describeBoxes(order);
    return DefenceError::None;
}

// ---- Packages ----

DefenceError listPackages(const DefenceOrder& order) {
    // Packages of waves not yet reached are listed too; the wave is checked only on a sale.
    for (const WavePackage& package : table<WavePackage>().rows()) {
        wire::TimeLimitDiscountPackageDetails& details = *order.answer.add_timelimitdiscpackdetails();
        details.set_gate(package.gate);
        details.set_buytimes(package.timesADay);
        details.set_alreadybuytimes(timesBought(order.run, package.gate));
        details.set_oldprice(package.listPrice);
        details.set_newprice(package.price);
        *details.mutable_iteminfo() = describeItems(package.items);
    }
    return DefenceError::None;
}

DefenceError sellPackage(const DefenceOrder& order) {
    const WavePackage* package = table<WavePackage>().find(&WavePackage::gate, order.request.gate());
    if (!package)
        return DefenceError::BadChoice;
    if (order.run.wave() < package->gate)
        return DefenceError::WaveNotReached;
    // With a timesADay of 2, counts of 0 and 1 let the sale through and a count of 2 ends it.
    if (timesBought(order.run, package->gate) >= package->timesADay)
        return DefenceError::SoldOut;
    // Charging is the last of the checks, so nobody pays for a package that is then refused.
    if (charge(order.session, {.credits = package->price}) != Lack::Nothing)
        return DefenceError::TooFewCredits;

    // The map creates a count of 0 for a first purchase, which then becomes 1.
    ++(*order.run.mutable_bought_packages())[package->gate];
    grant(order.session, package->items);
    *order.answer.mutable_gottimelimitdiscpack() = describeItems(package->items);
    // Listing again after the count has gone up gives the client the new number of purchases in
    // the same answer.
    return listPackages(order);
}

} // namespace server
