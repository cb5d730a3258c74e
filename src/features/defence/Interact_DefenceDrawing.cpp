/*
 * Carries defence drawings between the server and DefenceDrawingInfoManager. A full load replaces
 * the records there, while pushes add to them. An order goes out through PendingRequests, and its
 * answer changes no record.
 */
#include "features/defence/Interact_DefenceDrawing.h"

#include "core/text/RefusalText.h"
#include "defence.pb.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/TextTipManager.h"

namespace {

void insertDrawingRecords(const wire::AllBuildingDefDrawingInfo& records) {
    for (const wire::BuildingDefDrawingInfo& record : records.info())
        DefenceDrawingInfoManager::getInstance().insertBuildingDrawingInfo(record);
}

// Does not clear first, so a push may hold just the records that changed.
void rseBuildingDefDrawingInfo_hd(const wire::RseBuildingDefDrawingInfo& push) {
    insertDrawingRecords(push.allinfo());
}

void rseDefenceDrawingOp_hd(const wire::RseDefenceDrawingOp& answer) {
    // Success stays silent here, as the new state arrives in a push of its own.
    if (DrawingResult{answer.ret()} != DrawingResult::Done)
        TextTipManager::getInstance().addTip(refusalText("drawingOptRet_", answer.ret()));
}

} // namespace

void Interact_DefenceDrawing::registerProtocol() {
    Transport::RegisterHandlers(rseBuildingDefDrawingInfo_hd, rseDefenceDrawingOp_hd);
}

void Interact_DefenceDrawing::loadBuildingDefInfo(const wire::AllBuildingDefDrawingInfo& records) {
    // Without this, records of the base shown before would remain among the new ones.
    DefenceDrawingInfoManager::getInstance().clear();
    insertDrawingRecords(records);
}

// The default price sends no cards, a payment type of 0 and an amount of 0.
void Interact_DefenceDrawing::SendDefenceDrawingOpt(const DrawingOrder& order, const DrawingPrice& price) {
    wire::RceDefenceDrawingOp request;
    request.set_optype(static_cast<int>(order.operation));
    request.set_buildingid(order.buildingId);
    request.set_defdrawingid(order.drawingId);
    request.set_position(order.position);
    request.mutable_costdefdrawingid()->Add(price.cards.begin(), price.cards.end());
    request.set_costtype(static_cast<int>(price.payment));
    request.set_costval(price.amount);
    PendingRequests::order<wire::RseDefenceDrawingOp>(request);
}
