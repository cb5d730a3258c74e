// The snowman's tab of the festival window.
#include "features/festivals/windows/Wnd_FestivalActivityWindow.h"

#include "core/text/Locales.h"
#include "features/festivals/FestivalActivitySystem.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/festivals/FestivalItems.h"
#include "platform/layout/Controls.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

using namespace platform;

void Wnd_FestivalActivityWindow::bindSnowPanel() {
    onClick("snowManPanel.giveSnow_btn", &Wnd_FestivalActivityWindow::confirmTurnIn);
    onClick("snowManPanel.rewardBtn", [] { CommunicateWatcher::requestSnowmanRewards(); });
    onClick("snowManPanel.rankBtn", [] { CommunicateWatcher::requestSnowballRanking(); });
    bindHelp("snowManPanel.help_bt", "festival_snowMan_helpTile", "festival_snowMan_helpInfo");
}

/// Two answers carry the same state.
void Wnd_FestivalActivityWindow::showSnowman(const auto& state) {
    // Kept for confirmTurnIn, which names the number of snowballs and the items in its question.
    snowBallData = {state.snowballcntcanturnin(), festivalItemsText(state.items())};

    // Stage 0 is drawn as stage 1, but the turn-in button below tests the raw value and stays
    // disabled for it.
    const int stage = std::max(state.stage(), 1);
    auto& snowman = part<MovieClip>("snowManPanel.snowman");
    // Once all stages are complete the stage number no longer counts: the last frame is shown, and
    // the text is the one numbered 0.
    snowman.gotoAndStop(state.allstagecomplete() ? snowman.totalFrames() : stage);
    field("snowManPanel.stage")
        .setText(Locales::Get("festival_exSnowMan_stageNum" + std::to_string(state.allstagecomplete() ? 0 : stage)));

    const int done = state.currtotalcnt(), needed = state.completecnt();
    field("snowManPanel.progressTxt").setText(std::to_string(done) + "/" + std::to_string(needed));
    // A need of 0 leaves the bar empty instead of dividing by zero; 30 of 40 fills it to 0.75.
    part<Bar>("snowManPanel.progress").setValue(needed == 0 ? 0 : static_cast<double>(done) / needed);
    field("snowManPanel.held").setText(std::to_string(state.cnt()));

    setsnowGetReward(state.hasreward());
    // Three things must hold: there are snowballs to turn in, a stage has begun, and the
    // festival's period is running at the moment of drawing.
    part<Button>("snowManPanel.giveSnow_btn")
        .setEnabled(snowBallData->snowballs > 0 && state.stage() != 0 && FestivalActivitySystem::getSnowState());
}

void Wnd_FestivalActivityWindow::setSnowPanelData(const wire::RseCollSnowBallOpen& answer) {
    showSnowman(answer);
}

void Wnd_FestivalActivityWindow::refreshSnowPanelData(const wire::RseCollSnowBallTurnIn& answer) {
    showSnowman(answer);
}

// Apart from showSnowman, the answer to a reward claim calls this too, as it brings only the flag
// and not the whole state.
void Wnd_FestivalActivityWindow::setsnowGetReward(bool hasReward) {
    part<Button>("snowManPanel.rewardBtn").setEnabled(hasReward);
}

void Wnd_FestivalActivityWindow::confirmTurnIn() {
    // Until the first answer has come there are no numbers to ask about, so the click does
    // nothing.
    if (!snowBallData)
        return;
    // The request is sent only when the player confirms, and the popup queue then moves on without
    // waiting for the answer.
    const auto turnIn = [] {
        CommunicateWatcher::requestSnowballTurnIn();
        POPUPS::Next();
    };
    POPUPS::DisplayZerlbot(
        Locales::Get("festival_exSnowMan_giveSnowTile"),
        Locales::Get("festival_exSnowMan_giveSnowcontent", positional(snowBallData->snowballs, snowBallData->items)),
        {.button = Locales::Get("btn_ok"), .action = turnIn});
}
