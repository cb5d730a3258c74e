#include "server/answers/Answers.h"

#include "server/answers/Operations.h"
#include "server/base/Buildings.h"

namespace server {

void addOperationAnswers(Answers&);
void addSessionAnswers(Answers&);

namespace {

/// Hooks run in this order.
constexpr void (*features[])(Answers&) = {
    addSessionAnswers,
    addOperationAnswers,
};

} // namespace

Answers::Answers() {
    for (const auto addRows : features)
        addRows(*this);
}

void Answers::addOperation(Code code, Refusal (*carryOut)(const Operation&)) {
    _operations[code] = carryOut;
}

void Answers::addOperation(Code code, Refusal (*carryOut)(const Operation&, Building&)) {
    _operations[code] = [carryOut](const Operation& operation) {
        const int id = operation.request.id();
        Building* building = operation.request.has_id() ? findBuilding(operation.player, id) : nullptr;
        if (!building)
            return Refusal::NoSuchThing;
        const Refusal refusal = carryOut(operation, *building);
        if (const Building* afterwards = findBuilding(operation.player, id))
            *operation.answer.mutable_building() = describe(operation.player, *afterwards);
        return refusal;
    };
}

void Answers::addPurchase(const std::string& code, Refusal (*carryOut)(const Purchase&)) {
    _purchases[code] = carryOut;
}

void Answers::answer(Session& session, const wire::Message& request) const {
    if (const auto row = _rows.find(request.GetDescriptor()); row != _rows.end())
        row->second(session, request);
}

Refusal Answers::carryOut(const Operation& operation) const {
    const auto row = _operations.find(operation.request.type());
    return row == _operations.end() ? Refusal::UnknownCode : row->second(operation);
}

Refusal Answers::carryOut(const Purchase& purchase) const {
    const auto row = _purchases.find(purchase.request.type());
    return row == _purchases.end() ? Refusal::UnknownCode : row->second(purchase);
}

} // namespace server
