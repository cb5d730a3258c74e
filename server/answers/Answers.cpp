/*
 * Keeps the handlers for requests, operations and purchases in tables and finds the right one for
 * an incoming call. The constructor runs the functions listed in features, and these fill the
 * tables through the add functions. From then on answer looks up a handler by the type of the
 * message, while the two carryOut functions go by the code inside the request and return the
 * handler's refusal.
 */
#include "server/answers/Answers.h"

#include "platform/foundation/Log.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"

namespace server {

// addLotteryAnswers, for one, is defined beside the handlers it registers. A new function needs a
// declaration here and a place in features, since the constructor calls only what is listed there.
void addAccountAnswers(Answers&);
void addArenaAnswers(Answers&);
void addArenaFightAnswers(Answers&);
void addArmyAnswers(Answers&);
void addArmyGroupAnswers(Answers&);
void addAttackAnswers(Answers&);
void addBagAnswers(Answers&);
void addBaseAnswers(Answers&);
void addBossAnswers(Answers&);
void addBossFightAnswers(Answers&);
void addBuildingAnswers(Answers&);
void addChatAnswers(Answers&);
void addCalendarAnswers(Answers&);
void addDrawAnswers(Answers&);
void addDefenceEventAnswers(Answers&);
void addDrawingAnswers(Answers&);
void addDrillAnswers(Answers&);
void addExploreAnswers(Answers&);
void addFestivalAnswers(Answers&);
void addFightReportAnswers(Answers&);
void addGemAnswers(Answers&);
void addGemTrialAnswers(Answers&);
void addGuildAnswers(Answers&);
void addGeneralAnswers(Answers&);
void addHarvestAnswers(Answers&);
void addLampAnswers(Answers&);
void addLookupAnswers(Answers&);
void addLotteryAnswers(Answers&);
void addFriendAnswers(Answers&);
void addGiftAnswers(Answers&);
void addMembershipAnswers(Answers&);
void addMineAnswers(Answers&);
void addMissionAnswers(Answers&);
void addOfferAnswers(Answers&);
void addOperationAnswers(Answers&);
void addRaidAnswers(Answers&);
void addRankAnswers(Answers&);
void addRankSkillAnswers(Answers&);
void addRepairAnswers(Answers&);
void addResearchAnswers(Answers&);
void addSessionAnswers(Answers&);
void addShopAnswers(Answers&);
void addSnowmanAnswers(Answers&);
void addStoreAnswers(Answers&);
void addTaskAnswers(Answers&);
void addTechAnswers(Answers&);
void addTowerAnswers(Answers&);
void addTutorialAnswers(Answers&);
void addVipAnswers(Answers&);
void addWheelAnswers(Answers&);
void addWeaponAnswers(Answers&);
void addWorldAnswers(Answers&);

namespace {

/// Hooks run in this order. Buildings change late, so that a span of time finds them as they were while it passed, and
/// raids come at its end. The defence event hears of the fallen before the army forgets them.
constexpr void (*features[])(Answers&) = {
    // clang-format off
    addSessionAnswers,
    addAccountAnswers,
    addBaseAnswers,
    addLookupAnswers,
    addAttackAnswers,
    addFightReportAnswers,
    addGuildAnswers,
    addStoreAnswers,
    addBagAnswers,
    addShopAnswers,
    addVipAnswers,
    addCalendarAnswers,
    addDrawAnswers,
    addWheelAnswers,
    addLotteryAnswers,
    addOfferAnswers,
    addFestivalAnswers,
    addSnowmanAnswers,
    addLampAnswers,
    addGeneralAnswers,
    addChatAnswers,
    addFriendAnswers,
    addGiftAnswers,
    addMembershipAnswers,
    addRankAnswers,
    addRankSkillAnswers,
    addGemAnswers,
    addGemTrialAnswers,
    addWorldAnswers,
    addArenaAnswers,
    addArenaFightAnswers,
    addArmyGroupAnswers,
    addBossAnswers,
    addBossFightAnswers,
    addMissionAnswers,
    addTaskAnswers,
    addTutorialAnswers,
    addOperationAnswers,
    addHarvestAnswers,
    addResearchAnswers,
    addMineAnswers,
    addTowerAnswers,
    addExploreAnswers,
    addWeaponAnswers,
    addTechAnswers,
    addDrawingAnswers,
    addDefenceEventAnswers,
    addArmyAnswers,
    addDrillAnswers,
    addBuildingAnswers,
    addRepairAnswers,
    addRaidAnswers,
    // clang-format on
};

} // namespace

Answers::Answers() {
    for (const auto addRows : features)
        addRows(*this);
}

void Answers::addOperation(Code code, Refusal (*carryOut)(const Operation&)) {
    // If a code is added twice, the later function replaces the earlier one.
    _operations[code] = carryOut;
}

// For operations on a building. The lookup, the refusal for a missing building and the description
// in the answer are done here, so the function passed in can count on a building that exists.
void Answers::addOperation(Code code, Refusal (*carryOut)(const Operation&, Building&)) {
    // The lambda outlives this call, so it holds the function pointer by value.
    _operations[code] = [carryOut](const Operation& operation) {
        const int id = operation.request.id();
        // A request without an id is refused in the same way as one whose id is not found.
        Building* building = operation.request.has_id() ? findBuilding(operation.player, id) : nullptr;
        if (!building)
            return Refusal::NoSuchThing;
        const Refusal refusal = carryOut(operation, *building);
        // Looked up again by id, because the operation may have removed or moved the building and
        // left the old reference stale. If it is gone, the answer carries none. A refused
        // operation still reports the building as it stands.
        if (const Building* afterwards = findBuilding(operation.player, id))
            *operation.answer.mutable_building() = describe(operation.player, *afterwards);
        return refusal;
    };
}

void Answers::addPurchase(const std::string& code, Refusal (*carryOut)(const Purchase&)) {
    _purchases[code] = carryOut;
}

void Answers::answer(Session& session, const wire::Message& request) const {
    // Protobuf has one descriptor object for each generated message type, so its address serves as
    // the key. A request without a row is only logged, and nothing is sent back from here.
    if (const auto row = _rows.find(request.GetDescriptor()); row != _rows.end())
        row->second(session, request);
    else
        platform::warn("the server has no answer to " + std::string(request.GetDescriptor()->name()));
}

Refusal Answers::carryOut(const Operation& operation) const {
    const auto row = _operations.find(operation.request.type());
    // An unknown code is refused rather than logged, so the caller has a result to pass on.
    return row == _operations.end() ? Refusal::UnknownCode : row->second(operation);
}

Refusal Answers::carryOut(const Purchase& purchase) const {
    // Purchases have a table of their own, so their codes cannot clash with those of operations.
    const auto row = _purchases.find(purchase.request.type());
    return row == _purchases.end() ? Refusal::UnknownCode : row->second(purchase);
}

} // namespace server
