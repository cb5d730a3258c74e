/*
 * Lets the player choose a giver and a receiver, previews the experience and level that come of
 * it, and sends the transfer. Either side can be picked first; each pick is checked before it is
 * stored, and setShow() redraws everything from the two stored sides.
 */
#include "features/generals/windows/roster/GeneralTeachPanel.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/rules/AdmiralRules.h"
#include "features/generals/windows/Wnd_GeneralSelect.h"
#include "platform/layout/Controls.h"

using namespace platform;

namespace {

/// The name belongs to the result, which there is once both sides are chosen.
void showTransferSide(Sprite& head, const std::optional<AdmiralOptData>& general, bool hasBoth) {
    // hasBoth must imply that this side is set, since the name dereferences it unchecked; the
    // portrait takes null for an empty side.
    AdmiralResLogic::showPortrait(head.get<Holder>("imgContainer"), general ? &*general : nullptr);
    head.get<TextField>("name_txt").setHtmlText(hasBoth ? AdmiralResLogic::getNameDesc(*general) : "");
}

} // namespace

void GeneralTeachPanel::registerEvent() {
    onClick("headMain", [this] { pickFor(&GeneralTeachPanel::offerGiver); });
    onClick("headOther", [this] { pickFor(&GeneralTeachPanel::offerReceiver); });
    onClick("teachbtn", &GeneralTeachPanel::transfer);
}

void GeneralTeachPanel::setShow() {
    const bool hasBoth = _giver && _receiver;
    showTransferSide(part<Sprite>("headMain"), _giver, hasBoth);
    showTransferSide(part<Sprite>("headOther"), _receiver, hasBoth);
    // With 800 experience on the receiver and 300 passed on, the next level is the one reached
    // with 1100. Until both sides are set, all three numbers are 0.
    const int passed = hasBoth ? experiencePassedOn(*_giver->dataBase, _giver->exp()) : 0;
    GlobalFunction::setTextByKey(&field("exp_tf"), "general_txt_18", passed);
    field("lvPre_tf").setText(std::to_string(hasBoth ? _receiver->level() : 0));
    field("lvNext_tf")
        .setText(std::to_string(hasBoth ? admiralTables().levelReachedWith(_receiver->exp() + passed) : 0));
}

// One function serves both sides through the member pointer. The weak handle covers an answer that
// comes after the panel is gone.
void GeneralTeachPanel::pickFor(void (GeneralTeachPanel::*offer)(const AdmiralOptData&)) {
    Wnd_GeneralSelect::offer(AdmiralSystem::getAdmiralList(),
                             [panel = Weak(this), offer](const AdmiralOptData& general) {
                                 if (panel)
                                     (panel.get()->*offer)(general);
                             });
}

// A refused general leaves the earlier giver in place.
void GeneralTeachPanel::offerGiver(const AdmiralOptData& general) {
    if (_receiver && _receiver->id() == general.id())
        return generals::tip("general_err_14");
    if (const GiverRefusal refusal = whyNotGive(*general.serverData); refusal != GiverRefusal::None)
        return generals::tip(refusal == GiverRefusal::IsPosted ? "general_err_12" : "general_err_13");
    _giver = general;
    setShow();
}

// Only the giver has to pass whyNotGive(); a receiver is refused just for being the giver.
void GeneralTeachPanel::offerReceiver(const AdmiralOptData& general) {
    if (_giver && _giver->id() == general.id())
        return generals::tip("general_err_14");
    _receiver = general;
    setShow();
}

void GeneralTeachPanel::transfer() {
    if (!_giver || !_receiver)
        return;
    AdmiralSystem::transAdniral(*_giver, *_receiver);
    // Cleared after the call, which is handed the stored generals; a second tap then stops at the
    // check above.
    _giver = _receiver = std::nullopt;
    setShow();
}
