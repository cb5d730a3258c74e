// Defence drawings: fitting one to a tower, taking it off, and raising it.

#include "base.pb.h"
#include "defence.pb.h"
#include "server/Chance.h"
#include "server/answers/Answers.h"
#include "server/base/Buildings.h"
#include "server/defence/Drawings.h"
#include "server/line/Session.h"
#include "server/players/Goods.h"
#include "server/store/Bag.h"
#include "server/weapons/FightPoints.h"

#include <algorithm>

namespace server {
namespace {

using DrawingRequest = wire::RceDefenceDrawingOp;

// ---- What a player has ----

wire::BuildingDefDrawingInfo describeDrawings(const Player& player, int towerId) {
    wire::BuildingDefDrawingInfo record;
    // The tower's id is set even when it has no drawings. An empty record is how the client learns
    // that the last one was taken off.
    record.set_buildingid(towerId);
    // Drawings of the whole base share one list, and the building id on each ties it to its tower.
    for (const TowerDrawing& drawing : player.drawings().fitted()) {
        if (drawing.building() != towerId)
            continue;
        wire::DefDrawingInfo& info = *record.add_defdrawinginfo();
        info.set_defdrawingid(drawing.id());
        info.set_defdrawingitemid(drawing.item());
        info.set_position(drawing.position());
    }
    return record;
}

/// Null if the slot that the request names is empty.
TowerDrawing* drawingInSlot(Player& player, const DrawingRequest& request) {
    for (TowerDrawing& drawing : *player.mutable_drawings()->mutable_fitted()) {
        // The pointer leads into the player's own list and is good only until that element is
        // erased.
        if (drawing.building() == request.buildingid() && drawing.position() == request.position())
            return &drawing;
    }
    return nullptr;
}

/// Null unless that record of the bag holds a drawing.
const DefenceDrawingCfg* drawingInBag(const Player& player, int recordId) {
    // The id is that of the bag record, not of the item in it, so the item id has to be read from
    // the record before the table can be asked.
    const auto record = std::ranges::find(player.bag().items(), recordId, &wire::BagItem::id);
    return record == player.bag().items().end() ? nullptr : drawingTables().getDefenceDrawingCfgById(record->itemid());
}

void putIntoSlot(Player& player, int towerId, int position, int item) {
    Drawings& drawings = *player.mutable_drawings();
    // Ids come from a counter that is not lowered when a drawing is taken off, so an old id does
    // not come to mean a new drawing.
    drawings.set_last_id(drawings.last_id() + 1);
    TowerDrawing& drawing = *drawings.add_fitted();
    drawing.set_id(drawings.last_id());
    drawing.set_building(towerId);
    drawing.set_position(position);
    drawing.set_item(item);
}

// ---- The three operations ----

DrawingResult fitDrawing(Session& session, const Building& tower, const DrawingRequest& request) {
    Player& player = session.player();
    const int slots = drawingTables().getGridNumByBuildingType(typeOf(tower));
    // Positions run from 0 to slots - 1. An occupied slot gets the same refusal as one outside the
    // range: a drawing must be taken off before another is fitted.
    if (request.position() < 0 || request.position() >= slots || drawingInSlot(player, request))
        return DrawingResult::NoSuchSlot;
    // When fitting, defdrawingid names a record of the bag. For the two other operations it names
    // a drawing already fitted.
    const DefenceDrawingCfg* card = drawingInBag(player, request.defdrawingid());
    if (!card)
        return DrawingResult::NoSuchCard;
    // The verdict takes in the drawings the tower already has, along with its type and level.
    if (const auto verdict = drawingSetOf(player, tower.id()).canEquip(*card, typeOf(tower), tower.level());
        verdict != DrawingResult::Done)
        return verdict;
    // The card leaves the bag before the drawing is placed, so a failed charge leaves the tower as
    // it was.
    if (charge(session, {.items = {{card->id, 1}}}) != Lack::Nothing)
        return DrawingResult::NoSuchCard;
    putIntoSlot(player, tower.id(), request.position(), card->id);
    return DrawingResult::Done;
}

DrawingResult takeOffDrawing(Session& session, TowerDrawing drawing) {
    // The drawing comes by value because erase destroys the list element the caller points to,
    // while its item id is still needed for the grant. Room is checked before the erase, or a full
    // bag would cost the player the drawing.
    if (roomFor(session.player(), drawing.item()) < 1)
        return DrawingResult::BagFull;
    auto& fitted = *session.player().mutable_drawings()->mutable_fitted();
    // The element is found again by id, as the copy says nothing of its place in the list.
    fitted.erase(std::ranges::find(fitted, drawing.id(), &TowerDrawing::id));
    grant(session, {.items = {{drawing.item(), 1}}});
    return DrawingResult::Done;
}

/// Takes the price and the material.
DrawingResult chargeForRaising(Session& session, const DefenceDrawingCfg& drawing, const DefenceDrawingCfg& material,
                               const DrawingRequest& request) {
    const LevelupCostCfg* cost = drawingTables().getDrawingLevelupCost(drawing);
    const DrawingPayment payment{request.costtype()};
    const bool isInExploit = payment == DrawingPayment::ExploitLevelUp;
    // Exploit counts only where the cost entry takes it, and otherwise the payment must be
    // MedalLevelUp. A missing cost entry or another payment kind leaves this false.
    const bool isTaken = cost && (isInExploit ? cost->takesExploit() : payment == DrawingPayment::MedalLevelUp);
    // The client states the price it showed, and it must equal the table's. The test of isTaken
    // comes first, so a null cost is not read.
    if (!isTaken || request.costval() != cost->priceIn(payment))
        return DrawingResult::OtherPrice;

    // Material and payment go into one charge. raiseDrawing has already found the material in the
    // bag, so a failure is reported as a lack of the currency.
    Goods price{.items = {{material.id, 1}}};
    (isInExploit ? price.exploit : price.credits) = request.costval();
    if (charge(session, price) != Lack::Nothing)
        return isInExploit ? DrawingResult::TooLittleExploit : DrawingResult::TooFewCredits;
    return DrawingResult::Done;
}

DrawingResult raiseDrawing(Session& session, const Building& tower, TowerDrawing& fitted,
                           const DrawingRequest& request) {
    const DefenceDrawingCfg* drawing = drawingTables().getDefenceDrawingCfgById(fitted.item());
    const DefenceDrawingCfg* next = drawing ? drawingTables().getNextLevelDrawing(*drawing) : nullptr;
    // A drawing missing from the table and a drawing with no next level both end here.
    if (!next)
        return DrawingResult::TopLevel;
    if (const DrawingResult verdict = drawings::canRaise(*drawing, tower.level()); verdict != DrawingResult::Done)
        return verdict;
    // Exactly one material must be named. None or several give null, which is refused below as
    // unfit.
    const DefenceDrawingCfg* material =
        request.costdefdrawingid_size() == 1 ? drawingInBag(session.player(), request.costdefdrawingid(0)) : nullptr;
    if (!material || !drawings::servesAsMaterial(*material, *drawing, typeOf(tower)))
        return DrawingResult::UnfitMaterial;
    // Payment is the last step before the draw, so requests refused above cost nothing.
    if (const DrawingResult paid = chargeForRaising(session, *drawing, *material, request); paid != DrawingResult::Done)
        return paid;

    // A failed draw leaves the drawing at its level, but the price and the material are already
    // gone.
    if (!happens(drawings::computeLevelUpRate(*drawing, *material)))
        return DrawingResult::Failed;
    // Raising swaps the item only. The drawing keeps its id and its slot.
    fitted.set_item(next->id);
    return DrawingResult::Done;
}

DrawingResult carryOutOnTower(Session& session, const DrawingRequest& request) {
    const Building* tower = findBuilding(session.player(), request.buildingid());
    if (!tower || isBeingBuilt(*tower) || !session.isAtHome())
        return DrawingResult::BadRequest;
    const DrawingOperation operation{request.optype()};
    // Fitting is split off first because it needs an empty slot, while the operations below need a
    // filled one.
    if (operation == DrawingOperation::OPT_EQUIPT)
        return fitDrawing(session, *tower, request);

    TowerDrawing* fitted = drawingInSlot(session.player(), request);
    // Slot and id must both match. A request made before the slot's drawing was changed does not
    // touch the new one.
    if (!fitted || fitted->id() != request.defdrawingid())
        return DrawingResult::NoSuchCard;
    if (operation == DrawingOperation::OPT_UNLOAD)
        return takeOffDrawing(session, *fitted);
    return operation == DrawingOperation::OPT_LEVELUP ? raiseDrawing(session, *tower, *fitted, request)
                                                      : DrawingResult::BadRequest;
}

void answerDrawing(Session& session, const DrawingRequest& request) {
    const DrawingResult result = carryOutOnTower(session, request);
    // The tower's full list goes out ahead of the answer, and fight points are told anew. A failed
    // raise skips this, as the fitted drawings have not changed.
    if (result == DrawingResult::Done) {
        wire::RseBuildingDefDrawingInfo push;
        *push.mutable_allinfo()->add_info() = describeDrawings(session.player(), request.buildingid());
        session.send(push);
        tellFightPoints(session);
    }
    wire::RseDefenceDrawingOp answer;
    answer.set_optype(request.optype());
    answer.set_ret(static_cast<int>(result));
    session.send(answer);
}

void loadDrawings(const Load& load, wire::RseLoad& answer) {
    for (const int tower : towersWithDrawings(load.owner))
        *answer.mutable_allbddefdrawinginfo()->add_info() = describeDrawings(load.owner, tower);
}

// ---- The prepared ----

void fitLastTower(Player& player, BuildingType type, const std::vector<int>& items) {
    const auto& buildings = player.base().buildings();
    // Searching from the end picks the building of that type that stands last in the list.
    const auto tower =
        std::find_if(buildings.rbegin(), buildings.rend(), [&](const Building& one) { return typeOf(one) == type; });
    // If there is no such building, the loop does not run and nothing is fitted. Items take slots
    // 0, 1, 2 in the order given.
    for (int position = 0; tower != buildings.rend() && position < std::ssize(items); ++position)
        putIntoSlot(player, tower->id(), position, items[position]);
}

} // namespace

void addDrawingAnswers(Answers& answers) {
    answers.add(answerDrawing);
    answers.hook({.load = loadDrawings});
}

/// One suit is complete, and the bag holds what completes another.
void giveVeteranDrawings(Player& player) {
    // These go straight into the slots, without the checks and the charge of fitDrawing, so the
    // items must suit the tower and its number of slots.
    fitLastTower(player, BuildingType::GunTurret, {61003, 61102, 61202});
    fitLastTower(player, BuildingType::Mortar, {60403, 60502});
    fitLastTower(player, BuildingType::GoldenGun, {61702, 60903});
    fitLastTower(player, BuildingType::PrismTower, {62002, 61901});

    constexpr Counted spare[] = {{60101, 4}, {60201, 3}, {60401, 2}, {60501, 2}, {60601, 2}, {60801, 1}, {61101, 1}};
    player.mutable_bag()->set_level(player.bag().level() + 1); // room for the cards
    for (const Counted& cards : spare)
        putIntoBag(player, cards);
}

void giveCommanderDrawings(Player& commander) {
    constexpr int levelOfFirst = 20, levelOfSuit = 32;
    // Clearing first means that a second call does not stack drawings in the same slots.
    commander.clear_drawings();
    // A commander of level 32 or more gets both fittings, one of level 20 to 31 only the gun
    // turret's, and one below 20 none.
    if (commander.level() >= levelOfSuit)
        fitLastTower(commander, BuildingType::Mortar, {60401, 60501, 60601});
    if (commander.level() >= levelOfFirst)
        fitLastTower(commander, BuildingType::GunTurret, {60401});
}

} // namespace server
