/*
 * Sends what the player orders for mines, prism towers and mortars, and applies each answer when
 * it arrives. A mine request is described by a `MineOrder`: `requestMineModify` turns it into a
 * message, and `completeMineOrder` then runs either its `accepted` or its `takeBack` step. Light
 * power and the remake fill in their pending records themselves, with the tower as owner. Time
 * passes between request and answer, so what an answer needs is captured at sending, and a mine is
 * held weakly and tested again before it is touched.
 */
#include "base/defences/MineAndTowerExchanges.h"

#include "base/BuildingInfo.h"
#include "base/defences/AigoChangeManager.h"
#include "base/defences/MineFactory.h"
#include "base/defences/rules/Mines.h"
#include "base/defences/windows/Wnd_LightTower.h"
#include "base/yard/Balances.h"
#include "battle/paths/PathCosts.h"
#include "buildings.pb.h"
#include "buildings/kinds/BuildingTrap.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Switches.h"
#include "core/text/RefusalText.h"
#include "features/store/BUY.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "net/CommunicateTypeList.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/foundation/Numbers.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

// ---- Mines ----

namespace {

using enum CommunicateTypeList::MineModify;

// Copied whole into the callback for the answer, so it must own all that it refers to. Both steps
// may be empty and are tested before they are called.
struct MineOrder {
    CommunicateTypeList::MineModify code;
    // Compared with the answer only if it is positive; 0 stands for an order that concerns the
    // factory and no single mine.
    int id = 0;
    Point place;
    int credit = 0;
    std::int64_t time = 0; ///< the seconds, or the metal and oil, that the credits stand for
    std::function<void(const wire::RseMineModify&)> accepted;
    Action takeBack;
};

// Applies the server's decision. The accepted step comes before the update, so that the counts and
// the open mine window already show the changed mine.
void completeMineOrder(const MineOrder& order, const wire::RseMineModify& answer) {
    if (answer.error() == 0) {
        // The answer may come when the player is no longer at home. The step that changes the base
        // is then left out, but the totals are still taken over.
        if (order.accepted && isHome())
            order.accepted(answer);
        takeTotals(answer.resources(), answer.credit());
        return MineFactory::Update();
    }
    // A refusal undoes what the player already sees on the map, before any dialog comes up.
    if (order.takeBack)
        order.takeBack();
    // Only a lack of credits is told from here; after any other error the order just ends.
    if (answer.error() == CommunicateTypeList::ERROR_NO_CREDITS)
        BUY::creditIsNotEnought();
}

void requestMineModify(const MineOrder& order) {
    wire::RceMineModify request;
    request.set_type(order.code);
    request.set_id(order.id);
    // Grid points are not whole numbers by type, so the fraction is cut off for the message.
    request.set_x(wholePartInt(order.place.x));
    request.set_y(wholePartInt(order.place.y));
    request.set_credit(order.credit);
    // The field has 32 bits. The largest sum of metal and oil in the mine table is 250'000 +
    // 250'000, and the other values start as `int`, so nothing is lost.
    request.set_time(static_cast<std::int32_t>(order.time));

    // Picks the answer to this very order, since all mine orders share one answer type. An order
    // for mine 7 takes an answer of its code that names mine 7 or no building, and leaves one for
    // mine 9. Without a positive id the code alone decides.
    const auto fits = [code = order.code, id = order.id](const wire::RseMineModify& answer) {
        return answer.type() == code && (id <= 0 || !answer.has_building() || answer.building().id() == id);
    };
    // If the request itself fails, no answer will run `completeMineOrder`, so the undo step has to
    // be started here as well.
    const auto giveUp = [takeBack = order.takeBack](PendingRequests::Failure) {
        if (takeBack)
            takeBack();
    };
    PendingRequests::order<wire::RseMineModify>(request, {.wait = &WaitIndicator::none,
                                                          .fits = fits,
                                                          .then = std::bind_front(completeMineOrder, order),
                                                          .otherwise = giveUp});
}

// For orders about one existing mine. The id is read at once, so the mine must be alive at the
// call; it may be gone by the time of the answer, and then `apply` is skipped.
void requestForMine(CommunicateTypeList::MineModify code, Weak<BuildingTrap> mine, void (*apply)(BuildingTrap&)) {
    requestMineModify({.code = code, .id = mine->_id, .accepted = [mine, apply](const auto&) {
                           if (mine)
                               apply(*mine);
                       }});
}

/// The item is made before the request is sent, so it buys what was asked for and nothing later.
void buyAtMineFactory(CommunicateTypeList::MineModify code, const StoreItemMd& item, std::int64_t time) {
    // The same copy of the item gives the price in the request and is booked once the server has
    // accepted, so both agree even if the countdown has moved on in between.
    requestMineModify({.code = code, .credit = item.cost(), .time = time, .accepted = [item](const auto&) {
                           STORE::Purchase(item, {}, STORE::Check::No);
                       }});
}

/// The orders complete themselves; that an upgrade is called off comes unasked.
void rseMineModify_hd(const wire::RseMineModify& answer) {
    // Everything but a granted cancel is passed over, so an answer of another type changes nothing
    // here.
    if (answer.type() != MINEMODIFY_UPGRADE_CANCEL || answer.error() != 0)
        return;
    MineFactory::StopMineUpgrading();
    takeTotals(answer.resources(), answer.credit());
}

// Undoes a move that was refused or has failed.
void putMineBack(BuildingBase& mine, Point place) {
    if (GLOBAL::_selectedBuilding == &mine) // the player has taken it up again: that move decides
        return;
    // The order matters: the ground is freed while the mine still has the refused place, then
    // taken at the old one. Setting the point first would leave the refused place occupied. The
    // path costs are reset last, when the ground is final.
    mine.GridCost(BuildingBase::Ground::Free);
    mine.setGridPoint(place);
    mine.GridCost();
    PATHING::ResetCosts();
}

} // namespace

void CommunicateWatcher::requestMinePlace(BuildingBase& building, std::optional<Point> movedFrom) {
    // Not positive, so the answer is matched by its code alone: a new mine's real id is known only
    // from the answer.
    constexpr int idOfNewMine = -1;
    const Weak<BuildingBase> mine = &building;
    // A new mine gets its record, and with it its id, from the answer. A moved one already lies
    // where it should, so nothing is left to do.
    const auto accepted = [mine](const wire::RseMineModify& answer) {
        if (mine && !mine->isPlaced())
            mine->processBuildingPlace(BuildingRecord::fromWire(answer.building()));
    };
    // `movedFrom` tells the two cases apart: with it the mine returns to that point, without it
    // the mine was new and is withdrawn.
    const auto takeBack = [mine, movedFrom] {
        if (mine)
            movedFrom ? putMineBack(*mine, *movedFrom) : mine->withdraw();
    };
    // Whether the mine is placed, its id and its point are all read now, as the player has just
    // left them.
    requestMineModify({.code = MINEMODIFY_SET_FLAG,
                       .id = mine->isPlaced() ? mine->_id : idOfNewMine,
                       .place = mine->gridPoint(),
                       .accepted = accepted,
                       .takeBack = takeBack});
}

void CommunicateWatcher::requestMineProduce(BuildingTrap& mine) {
    requestForMine(MINEMODIFY_PRODUCE, &mine, MineFactory::processProduceMine);
}

void CommunicateWatcher::requestMineClear(BuildingTrap& mine) {
    requestForMine(MINEMODIFY_PRODUCE_CANCEL, &mine, MineFactory::processClearMine);
}

void CommunicateWatcher::requestMineUpgrade() {
    // The level is fixed at sending. If level 3 was asked for and has been reached before the
    // answer, `processMineUpgrade(3)` starts no countdown.
    requestMineModify({.code = MINEMODIFY_UPGRADE, .accepted = [level = MineFactory::_mineLevel + 1](const auto&) {
                           MineFactory::processMineUpgrade(level);
                       }});
}

void CommunicateWatcher::requestMinesAtOnce() {
    // The time is the sum over all orders as of the last `MineFactory::ListFlags`: mines with 300
    // and 1200 seconds left give 1500.
    buyAtMineFactory(MINEMODIFY_PRODUCE_CREDIT, StoreItemMd::CreateMineFactoryFinishProduce(), MineFactory::_totalTime);
}

void CommunicateWatcher::requestMineUpgradeAtOnce() {
    const StoreItemMd upgrade = StoreItemMd::CreateMineFactoryUpgrade();
    // A running upgrade is shortened, and the credits stand for its remaining seconds. Otherwise
    // they stand for the resources of the next level: from level 1 that is 10'000 + 10'000 =
    // 20'000.
    if (MineFactory::_countdownUpgrade > 0)
        return buyAtMineFactory(MINEMODIFY_UPGRADE_ACC_CREDIT, upgrade, MineFactory::_countdownUpgrade);
    const MetalAndOil cost = mines::kindAt(MineFactory::_mineLevel + 1).upgradeCost;
    buyAtMineFactory(MINEMODIFY_UPGRADE_CREDIT, upgrade, cost.r1 + cost.r2);
}

// ---- Light power ----

namespace {

// Two numbers come back: `cnt` is set on the tower, while `totalcnt` is the stock that the window
// shows.
void lightPowerReactionSliceOp(Building46& tower, const wire::RseLightPowerReactionSliceOp& answer) {
    // A refusal carries no state to apply; the tower and the window stay as they are.
    if (LightPowerResult{answer.ret()} != LightPowerResult::Done) {
        TextTipManager::getInstance().addTip(refusalText("lightTower_err_msg", answer.ret()));
        return;
    }
    tower.setLightPowerNum(answer.cnt());
    BuildingInfo::setLightPowerNum();

    WindowManager& windows = WindowManager::getInstance();
    // An open window is refreshed by any granted operation. If there is none, only `Open` brings
    // it up, so the late answer to a feed does not reopen a window that the player has closed.
    if (auto* window = windows.getCurrentWindowOpened<Wnd_LightTower>(WindowManager::LightTowerWindow))
        window->setStock(answer.totalcnt());
    else if (LightPowerOp{answer.optype()} == LightPowerOp::Open)
        windows.openWindow(WindowManager::LightTowerWindow, LightTowerArguments{&tower, answer.totalcnt()});
}

} // namespace

void CommunicateWatcher::requestLightPower(Building46& tower, LightPowerOp operation) {
    wire::RceLightPowerReactionSliceOp request;
    request.set_optype(static_cast<int>(operation));
    request.set_buildingid(tower._id);
    if (operation == LightPowerOp::Feed)
        request.set_costcnt(LightPowerData::portion);
    // Answers are told apart by their operation. A failed query stays silent, while a failed
    // `Open` or `Feed` is told to the player, who asked for it.
    PendingRequests::Record<wire::RseLightPowerReactionSliceOp> record{
        .owner = &tower,
        .fits = [operation](const auto& answer) { return LightPowerOp{answer.optype()} == operation; },
        .then = [&tower](const auto& answer) { lightPowerReactionSliceOp(tower, answer); },
        .ofFailure = operation == LightPowerOp::Query ? PendingRequests::Tell::Nobody : PendingRequests::Tell::Player};
    if (operation == LightPowerOp::Feed)
        PendingRequests::order(request, std::move(record));
    else
        PendingRequests::send(request, std::move(record));
}

// ---- The remake ----

void CommunicateWatcher::requestRemake(Building20& tower, remake::Currency currency, const WaitIndicator* wait) {
    wire::RceBuildRemake request;
    request.set_buildid(tower._id);
    request.set_type(static_cast<int>(currency));
    if (GLOBAL::_drelkWenhuashu)
        request.set_bnewversion(true);

    const auto rseBuildRemake_hd = [&tower](const wire::RseBuildRemake& answer) {
        AigoChangeManager::getInstance().rseRseBuildRemakeHanler(tower, answer);
    };
    // Without an answer the repeat has nothing to go on, so a failure ends it; for a single
    // attempt this clears nothing.
    const auto giveUp = [](PendingRequests::Failure) { AigoChangeManager::getInstance().clearAutoChange(); };
    // An answer that names no building counts as the one to this request; one that names another
    // tower does not.
    PendingRequests::order<wire::RseBuildRemake>(
        request,
        {.owner = &tower,
         .wait = wait,
         .fits = [id = tower._id](const auto& answer) { return !answer.has_buildid() || answer.buildid() == id; },
         .then = rseBuildRemake_hd,
         .otherwise = giveUp});
}

// Asks by the type of the answer, so it is true while a remake of any tower is pending.
bool CommunicateWatcher::awaitsRemake() {
    return PendingRequests::awaits<wire::RseBuildRemake>();
}

// Only the unasked cancel needs a row here; the answers to orders are taken by their pending
// records.
void CommunicateWatcher::bindMineHandlers() {
    Transport::RegisterHandlers(rseMineModify_hd);
}
