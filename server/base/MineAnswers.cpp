// Mines: laying and moving them, arming them one at a time, and the mine level.

#include "base.pb.h"
#include "base/defences/rules/Mines.h"
#include "server/Server.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"

namespace server {
namespace {

// Holds references only, so it must not outlive the call of answerMineModify that makes it.
struct MineRequest {
    Session& session;
    Player& player;
    const wire::RceMineModify& request;
    wire::RseMineModify& answer;

    Base& base() const { return *player.mutable_base(); }
    TimeOffer offer() const { return {request.time(), request.credit()}; }
    platform::Point place() const { return {double(request.x()), double(request.y())}; }
};

Goods asGoods(MetalAndOil cost) {
    return {.metal = cost.r1, .oil = cost.r2};
}

// A mine is empty if it is spent with no arming time, on order if it is spent with arming time
// left, and ready if neither is set. Both fields therefore have to go together.
void armMine(Building& mine) {
    mine.clear_is_spent();
    mine.clear_arming_left();
}

void raiseMineLevel(Base& base) {
    base.set_mine_level(mines::within(base.mine_level() + 1));
    // Left standing, the remaining time would make runMineFactory raise the level a second time.
    base.clear_mine_upgrade_left();
}

// ---- One mine ----

Refusal layMine(const MineRequest& asked) {
    // Null also while the first factory is still being built, so no mine can be laid before it is
    // finished.
    const Building* factory = findBuilding(asked.player, BuildingType::MineFactory);
    if (!factory || countIn(yardOf(asked.player), BuildingType::Mine) >= mines::limitAt(factory->level()))
        return Refusal::NotPermitted;
    if (!Ground(asked.player).hasRoomFor(BuildingType::Mine, asked.place()))
        return Refusal::NoRoom;
    Building& mine = addBuilding(asked.player, BuildingType::Mine, asked.place(), 1);
    // Level 1 keeps the mine from counting as a building site, but it has no charge until one is
    // ordered.
    mine.set_is_spent(true);
    *asked.answer.mutable_building() = describe(asked.player, mine);
    return Refusal::None;
}

Refusal moveMine(const MineRequest& asked, Building& mine) {
    // The mine's own tiles would block any move shorter than its size. Its address tells it from
    // the rest, as both references lead into the same player's list.
    const Ground ground(asked.player, [&](const Building& other) { return &other == &mine; });
    if (!ground.hasRoomFor(BuildingType::Mine, asked.place()))
        return Refusal::NoRoom;
    mine.set_x(asked.request.x());
    mine.set_y(asked.request.y());
    return Refusal::None;
}

Refusal orderCharge(const MineRequest& asked, Building& mine) {
    if (!mine.is_spent() || mine.arming_left() > 0 || !findBuilding(asked.player, BuildingType::MineFactory))
        return Refusal::NotNow;
    const int level = asked.base().mine_level();
    // Payment comes before any change, so a refusal leaves the mine as it was.
    if (const Refusal refusal = pay(asked.session, asGoods(mines::kindAt(level).cost)); isRefused(refusal))
        return refusal;
    // The mine keeps the level at which it was ordered, so a later upgrade does not alter what
    // clearMine pays back. It stays spent until armMine.
    mine.set_level(level);
    mine.set_arming_left(mines::PRODUCTIONTIME);
    return Refusal::None;
}

/// An order is paid back; a charge that was made is lost.
Refusal clearMine(const MineRequest& asked, Building& mine) {
    // The price is that of the mine's own level, and what the storages have no room for is lost.
    if (mine.arming_left() > 0)
        grant(asked.session, whatFits(asked.player, asGoods(mines::kindAt(mine.level()).cost)), Tell::InAnswer);
    mine.set_is_spent(true);
    mine.clear_arming_left();
    return Refusal::None;
}

Refusal withNamedMine(const MineRequest& asked, Refusal (*carryOut)(const MineRequest&, Building&)) {
    Building* mine = findBuilding(asked.player, asked.request.id());
    // The id comes from the client and may name any building, so the type is checked before a
    // mine's fields are changed.
    if (!mine || typeOf(*mine) != BuildingType::Mine)
        return Refusal::NoSuchThing;
    // The mine is described after the attempt, also after a refusal, so the client gets its state
    // as the server has it.
    const Refusal refusal = carryOut(asked, *mine);
    *asked.answer.mutable_building() = describe(asked.player, *mine);
    return refusal;
}

// ---- The factory ----

Refusal finishCharges(const MineRequest& asked) {
    // Mines are armed one after another, so their times add up: 100 seconds left on one and 600 on
    // each of two more make 1300 to pay for.
    std::int64_t secondsLeft = 0;
    for (const Building& mine : asked.base().buildings())
        secondsLeft += mine.arming_left();
    if (secondsLeft == 0)
        return Refusal::NotNow;
    if (const Refusal refusal = payForTime(asked.session, asked.offer(), secondsLeft); isRefused(refusal))
        return refusal;
    for (Building& mine : *asked.base().mutable_buildings())
        if (mine.arming_left() > 0)
            armMine(mine);
    return Refusal::None;
}

// Both ways to upgrade ask this first, so the level after the present one exists when they look up
// its price.
bool mayUpgradeMines(const Player& player) {
    return findBuilding(player, BuildingType::MineFactory) && player.base().mine_level() < mines::topLevel &&
           player.base().mine_upgrade_left() == 0;
}

Refusal startMineUpgrade(const MineRequest& asked) {
    if (!mayUpgradeMines(asked.player))
        return Refusal::NotNow;
    // Cost and duration are those of the level to be reached, not of the present one.
    const mines::Kind& next = mines::kindAt(asked.base().mine_level() + 1);
    if (const Refusal refusal = pay(asked.session, asGoods(next.upgradeCost)); isRefused(refusal))
        return refusal;
    asked.base().set_mine_upgrade_left(next.upgradeSeconds);
    return Refusal::None;
}

Refusal upgradeMinesAtOnce(const MineRequest& asked) {
    if (!mayUpgradeMines(asked.player))
        return Refusal::NotNow;
    const int price = mines::instantUpgradePrice(asked.base().mine_level() + 1, creditTermsOf(asked.player));
    if (const Refusal refusal = payCredits(asked.session, asked.request.credit(), price); isRefused(refusal))
        return refusal;
    raiseMineLevel(asked.base());
    return Refusal::None;
}

Refusal finishMineUpgrade(const MineRequest& asked) {
    const int secondsLeft = asked.base().mine_upgrade_left();
    if (secondsLeft == 0)
        return Refusal::NotNow;
    if (const Refusal refusal = payForTime(asked.session, asked.offer(), secondsLeft); isRefused(refusal))
        return refusal;
    raiseMineLevel(asked.base());
    return Refusal::None;
}

Refusal carryOutMineRequest(const MineRequest& asked) {
    using enum CommunicateTypeList::MineModify;
    switch (asked.request.type()) {
    case MINEMODIFY_SET_FLAG:
        // A negative id stands for a mine that has no record yet.
        return asked.request.id() < 0 ? layMine(asked) : withNamedMine(asked, moveMine);
    case MINEMODIFY_PRODUCE:
        return withNamedMine(asked, orderCharge);
    case MINEMODIFY_PRODUCE_CANCEL:
        return withNamedMine(asked, clearMine);
    case MINEMODIFY_PRODUCE_CREDIT:
        return finishCharges(asked);
    case MINEMODIFY_UPGRADE:
        return startMineUpgrade(asked);
    case MINEMODIFY_UPGRADE_CREDIT:
        return upgradeMinesAtOnce(asked);
    case MINEMODIFY_UPGRADE_ACC_CREDIT:
        return finishMineUpgrade(asked);
    default:
        return Refusal::UnknownCode;
    }
}

void answerMineModify(Session& session, const wire::RceMineModify& request) {
    wire::RseMineModify answer;
    answer.set_type(request.type());
    // A refused request is answered too. The totals are set after this step, so that they show
    // what it cost.
    answer.set_error(static_cast<int>(carryOutMineRequest({session, session.player(), request, answer})));
    setTotals(answer, session.player());
    session.send(answer);
}

void describeMineLevel(const Load& load, wire::RseLoad& answer) {
    answer.mutable_mineex()->set_level(load.owner.base().mine_level());
    answer.mutable_mineex()->set_lefttime(load.owner.base().mine_upgrade_left());
}

// ---- Time ----

/// The record lists buildings by ascending id.
Building* mineInProduction(Base& base) {
    // While no mine is chosen, 0 stands in for its time. A mine without an order must not win
    // against that, or makeCharges would never end.
    Building* next = nullptr;
    for (Building& mine : *base.mutable_buildings())
        if (mines::goesBefore(mine.arming_left(), next ? next->arming_left() : 0))
            next = &mine;
    return next;
}

void makeCharges(Server& server, Player& player, std::int64_t seconds) {
    // With 900 seconds and orders of 100, 600 and 600 left, the first two mines are armed and the
    // third has 400 to go. Time that one mine does not use passes on to the next.
    while (Building* mine = mineInProduction(*player.mutable_base())) {
        if (seconds < mine->arming_left())
            return mine->set_arming_left(static_cast<int>(mine->arming_left() - seconds));
        seconds -= mine->arming_left();
        // Has to come before the mine is described, or the update would show it as still unarmed.
        armMine(*mine);
        wire::RseBuildingUpdate update;
        update.set_type(CommunicateTypeList::BUILDINGUPDATE_MINE_ARMED);
        *update.mutable_building() = describe(player, *mine);
        pushUpdate(server, player, std::move(update));
    }
}

void runMineFactory(Server& server, Player& player, std::int64_t seconds) {
    const Building* factory = findBuilding(player, BuildingType::MineFactory);
    // Without a working factory both the charges and the mine upgrade stand still, and these
    // seconds are not made up later.
    if (!factory || isBeingUpgraded(*factory) || factory->is_repairing())
        return;
    makeCharges(server, player, seconds);
    // Charges and upgrade run side by side, each with the whole stretch. An upgrade with exactly
    // that many seconds left is finished.
    if (Base& base = *player.mutable_base(); base.mine_upgrade_left() > seconds)
        base.set_mine_upgrade_left(static_cast<int>(base.mine_upgrade_left() - seconds));
    else if (base.mine_upgrade_left() > 0)
        raiseMineLevel(base);
}

} // namespace

void addMineAnswers(Answers& answers) {
    answers.add(answerMineModify);
    // There is no nextChange here: a stretch may cover several charges, and makeCharges works
    // through them in turn.
    answers.hook({.load = describeMineLevel, .passTime = runMineFactory});
}

} // namespace server
