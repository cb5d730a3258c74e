/*
 * Plays a wheel of sixteen rewards, of which up to eight are won and moved to a row. The wheel's
 * contents live in `IALuckyDialData`, outside the panel; answers and finished spins lead to a
 * redraw from there. A spin goes from wheeling to finding to stopping to dropping, driven by the
 * frame clock, while the server's answer only supplies the cell to stop on. During a spin the ring
 * is not redrawn, because cells hidden as won decide where the light may go.
 */
#include "features/activities/windows/DreamWheelPanel.h"

#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/store/BagInfo.h"
#include "features/store/ItemNames.h"
#include "features/store/rules/Items.h"
#include "launcher/operator/TalkingDataManager.h"
#include "social.pb.h"
#include "ui/TextTipManager.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

// The light moves every 100 ms at first and every 500 ms for the last four moves, so it slows down
// for about two seconds before the drop.
constexpr Duration shortestSpin = 3s, fastMove = 100ms, slowMove = 500ms, dropTime = 1s;
constexpr int slowMoves = 4;

std::optional<wire::LuckyDialInfo>& keptWheel() {
    return IALuckyDialData::getInstance().info;
}

int ticketsHeld() {
    return BagInfo::getInstance().countOf(ItemId::wheelDrawCard);
}

} // namespace

DreamWheelPanel::DreamWheelPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_WHEELING, "IAActivityDreamWheelPanel") {}

void DreamWheelPanel::initActivityOther() {
    // The handlers keep references to the cells, so the two rows must not be refilled or resized
    // while the panel lives.
    for (const auto* cells : {&_ring, &_won})
        for (const RewardCell& cell : *cells)
            addTargetEvent(cell.artwork(), MouseEvent::click, [this, &cell] { isPlaying() ? void() : cell.showTip(); });
    onClick("helpBtn", [this] {
        if (!isPlaying())
            showTipAt(part("helpBtn"), Locales::Get("qv_activity8_desc_tf"));
    });
    onClick("playBtn", &DreamWheelPanel::playEffect);
    onClick("resetBtn", &DreamWheelPanel::onClickReset);
    addTargetEvent(Clock::events(), Clock::frame, &DreamWheelPanel::onFrame);
    ScrollSet::Init(part("broadcasts"));
    showWhetherOpen();
}

// Draws what is kept first, and asks the server only if nothing is, so reopening the panel during
// the period needs no new request.
void DreamWheelPanel::requestActivityInfo() {
    updatePanelWithCache();
    if (!keptWheel() && activityIsRunning())
        CommunicateWatcher::requestLuckyDailGetInfo(CommunicateWatcher::Refresh::No);
}

void DreamWheelPanel::onActivityBegin() {
    showWhetherOpen();
    requestActivityInfo();
}

/// A reward that is already on its way to the row is still announced.
void DreamWheelPanel::onActivityEnd() {
    showWhetherOpen();
    // At rest, the redraw empties the wheel, whose kept state has just been cleared. A spin that
    // is still turning can't finish without it and ends in the message that the activity is over.
    if (_curState == State::STATE_NORMAL)
        updatePanelWithCache();
    else if (_curState != State::STATE_DROPING)
        InnerActivitySystem::showErrMsg(GlobalConsts::ERROR_OVERDUE);
}

/// What was kept of the wheel does not outlast its period.
void DreamWheelPanel::showWhetherOpen() {
    if (!activityIsRunning())
        IALuckyDialData::getInstance().clear();
    enable("resetBtn", activityIsRunning());
    part("activityDate_tf").setVisible(activityIsRunning());
    showBroadcasts();
}

void DreamWheelPanel::updatePanel(const wire::Message& answer) {
    // Broadcasts may come at any time, even during a spin, since they don't touch the ring.
    if (as<wire::RseBroadcast>(answer))
        return showBroadcasts();
    const auto* wheel = as<wire::RseLuckyDialGetInfo>(answer);
    // A good answer during a spin is not drawn now; `stopSpin` redraws from the kept wheel anyway.
    if (wheel && wheel->succ() != 0)
        InnerActivitySystem::showErrMsg(wheel->succ());
    else if (wheel && !isPlaying())
        updatePanelWithCache();
}

void DreamWheelPanel::updatePanelWithCache() {
    showCounts(0);
    const bool isKnown = keptWheel().has_value();
    const wire::LuckyDialInfo wheel = keptWheel().value_or(wire::LuckyDialInfo());
    // The ring has exactly sixteen cells, so a list of another length is not drawn. The won places
    // further down also rely on this check.
    if (isKnown && wheel.cards_size() != ActivitySize::wheelCells)
        return;
    const bool hasTickets = ticketsHeld() >= wheel.drawneed();
    enable("playBtn", isKnown && hasTickets && activityIsRunning());
    field("playBtn_tf")
        .setText(hasTickets ? Locales::Get("qv_playBtn_tf8") : Locales::Get("qv_IA_activity_cardmoney_not_enough"));

    // An unknown wheel gives no reward for any cell, so the loops below empty the ring and the
    // row.
    const auto rewardIn = [&](int cell) { return isKnown ? rewardAt(wheel.cards(), cell) : std::nullopt; };
    for (int cell = 0; cell < ActivitySize::wheelCells; ++cell) {
        _ring[cell].show(rewardIn(cell));
        // Every cell is made visible before the won ones are hidden again, or those won before a
        // reset would stay away.
        _ring[cell].artwork().setVisible(true);
    }
    for (int place = 0; place < ActivitySize::wheelDraws; ++place) {
        // `hadget` lists the won cells in order of the draws. With 5 and 2 in it, the row begins
        // with the rewards of cells 5 and 2, and these two vanish from the ring.
        const int cell = place < wheel.hadget_size() ? wheel.hadget(place) : -1;
        _won[place].show(rewardIn(cell));
        // A reward is found only for a cell from 0 to 15, so this also keeps -1 and other numbers
        // from being used as an index.
        if (_won[place].reward())
            _ring[cell].artwork().setVisible(false);
    }
}

// Counts a draw as spent before its answer is in. With 8 draws at most, 2 made and 1 under way, 5
// are left; with 10 tickets at 2 a draw, 8 show. Nothing goes below 0, and an unknown wheel leaves
// the fields empty.
void DreamWheelPanel::showCounts(int drawsUnderWay) {
    const wire::LuckyDialInfo wheel = keptWheel().value_or(wire::LuckyDialInfo());
    const auto write = [&](std::string_view name, std::int64_t count) {
        field(name).setText(keptWheel() ? std::to_string(std::max<std::int64_t>(count, 0)) : "");
    };
    write("lefttimes_tf", std::int64_t{wheel.maxtimes()} - wheel.hadget_size() - drawsUnderWay);
    write("costcards_tf", wheel.drawneed());
    write("leftcards_tf", ticketsHeld() - std::int64_t{wheel.drawneed()} * drawsUnderWay);
    field("costreset_tf").setText(keptWheel() ? Locales::Get("qv_costreset_tf", positional(wheel.refreshneed())) : "");
}

void DreamWheelPanel::showBroadcasts() {
    // A copy, which the filling function copies again, so that rows filled later don't depend on
    // the list as it is then.
    const auto wins = IALuckyDialData::getInstance().broadcasts;
    const auto fill = [wins](MovieClip& row, int index) {
        const IALuckyDialData::Win& win = wins[index];
        row.get<TextField>("line").setHtmlText(Locales::Get(
            "qv_broadcast_message", positional(GlobalFunction::getShortDate(win.arrival), PlayerName{win.player},
                                               GlobalFunction::getCardNameByID(win.itemId), PlayerName{win.count})));
    };
    part<ScrollSet>("broadcasts")
        .setCards({.symbol = "wheelBroadcastRow", .count = static_cast<int>(wins.size()), .gap = {0, 4}, .fill = fill});
    part("noBroadcasts").setVisible(wins.empty());
}

void DreamWheelPanel::onClickReset() {
    // No reset during a spin, which would bring back cells and change rewards under the moving
    // light. The balance is checked last, because that check may send the player to the top-up.
    if (isPlaying() || !keptWheel() || !checkCreditsOrLeaveHub(keptWheel()->refreshneed()))
        return;
    TalkingDataManager::getInstance().setPay("轮盘重置", 1, keptWheel()->refreshneed());
    CommunicateWatcher::requestLuckyDailGetInfo(CommunicateWatcher::Refresh::ForCredits);
}

// ---- A spin ----

void DreamWheelPanel::playEffect() {
    // The second check covers a draw sent by an earlier panel: its answer may still be due, and
    // this panel would take it for its own.
    if (isPlaying() || CommunicateWatcher::awaitsDraw(ActivityType::ACTIVITY_TYPE_WHEELING))
        return;
    _curState = State::STATE_WHEELING;
    _spinStart = Clock::now();
    // Forgets the last spin's cell; otherwise the light would head for it after three seconds,
    // before the new answer.
    _destinationCardId.reset();
    showCounts(1);
    CommunicateWatcher::requestLuckyDailDraw();
}

void DreamWheelPanel::showResult(const wire::Message& answer) {
    const auto* draw = as<wire::RseLuckyDialDraw>(answer);
    if (!draw)
        return;
    // The draw of an earlier panel has changed the wheel.
    if (!isPlaying())
        return updatePanelWithCache();
    // After a refusal the light runs on until the hub closes with its message.
    if (draw->has_cardid() && draw->succ() != 0)
        return InnerActivitySystem::showErrMsg(draw->succ());
    // An answer without a card becomes -1 and is turned down with the numbers beyond the ring. A
    // hidden cell is already won, and the light could never stop on it.
    const int cell = draw->has_cardid() ? draw->cardid() : -1;
    if (cell < 0 || cell >= ActivitySize::wheelCells || !_ring[cell].artwork().visible())
        return InnerActivitySystem::showErrMsg(GlobalConsts::ERROR_OVERDUE);
    // Once the light has begun to look for its cell, the destination stays fixed, since the place
    // to slow down was worked out from it.
    if (_curState == State::STATE_WHEELING)
        _destinationCardId = cell;
}

void DreamWheelPanel::abortPlay() {
    stopSpin();
    // Beyond the redraw in `stopSpin`, this asks for the wheel if none is kept.
    requestActivityInfo();
}

void DreamWheelPanel::stopSpin() {
    _curState = State::STATE_NORMAL;
    _ring[_lastHightLightGrid].artwork().get("light").setVisible(false);
    updatePanelWithCache();
}

// Moves the light when its time has come, then makes at most one step from state to state per
// frame.
void DreamWheelPanel::onFrame() {
    if (_curState == State::STATE_NORMAL || _curState == State::STATE_DROPING)
        return;
    const bool isSlow = _curState == State::STATE_STOPING;
    const bool moves = Clock::now() - _lastMove > (isSlow ? slowMove : fastMove);
    if (moves)
        highlight(nextVisible(_lastHightLightGrid, 1));

    // The drop needs a slow move that has just reached the cell, so it starts in the same frame in
    // which the cell lights up.
    if (isSlow && moves && _lastHightLightGrid == _destinationCardId) {
        drop();
    } else if (_curState == State::STATE_FINDING && _lastHightLightGrid == _findcardId) {
        // From here on the light takes the slow pace. No move is asked for, so this also holds if
        // the light already stands on the cell.
        _curState = State::STATE_STOPING;
    } else if (_curState == State::STATE_WHEELING && _destinationCardId && Clock::now() - _spinStart >= shortestSpin) {
        // Both the answer and the shortest spin of three seconds are needed, so a quick answer
        // does not cut the show short and a late one lets it run on.
        _curState = State::STATE_FINDING;
        _findcardId = *_destinationCardId;
        // Counts back over visible cells only. With destination 10 and all visible, slowing starts
        // at 6, and 7, 8, 9 and 10 follow slowly; if 8 is hidden, it starts at 5.
        for (int move = 0; move < slowMoves; ++move)
            _findcardId = nextVisible(_findcardId, -1);
    }
}

void DreamWheelPanel::drop() {
    const int draws = keptWheel() ? keptWheel()->hadget_size() : 0;
    // The kept wheel is taken to include this draw already: after the third, the reward flies to
    // the row's place 2. With no draws or more than eight, it goes to the last place.
    const Point target =
        _won[draws >= 1 && draws <= ActivitySize::wheelDraws ? draws - 1 : ActivitySize::wheelDraws - 1]
            .artwork()
            .position();
    const RewardCell& cell = _ring[*_destinationCardId];
    MovieClip* artwork = &cell.artwork();
    _curState = State::STATE_DROPING;
    // The last child is drawn on top, so the cell flies over its neighbours and not beneath them.
    artwork->parent()->setChildIndex(*artwork, artwork->parent()->numChildren() - 1);
    Tween::to(this, artwork, dropTime)
        .x(target.x)
        .y(target.y)
        .ease(Ease::in(Ease::Back))
        .onComplete([this, artwork, home = artwork->position()] {
            // The cell belongs to the ring and is used again after a reset, so it goes back to
            // where it stood before the flight. The redraw then hides it and shows the reward in
            // the row.
            artwork->setPosition(home);
            stopSpin();
        });
    // Without an owner the tip still appears if the panel closes during the flight. Its text is
    // made now, while the cell holds the reward.
    if (cell.reward())
        Clock::after(dropTime, Owner::none(), [tip = InnerActivitySystem::getRewardTip(*cell.reward())] {
            TextTipManager::getInstance().addTip(tip);
        });
}

/// At most eight of the sixteen are ever hidden.
int DreamWheelPanel::nextVisible(int cell, int direction) const {
    // Moves at least one cell, then passes over hidden ones. Adding 16 keeps the remainder from
    // going negative: one back from cell 0 is 15. At least one cell must be visible, or the loop
    // would not end.
    do
        cell = (cell + direction + ActivitySize::wheelCells) % ActivitySize::wheelCells;
    while (!_ring[cell].artwork().visible());
    return cell;
}

void DreamWheelPanel::highlight(int cell) {
    // The old light goes out before the new one comes on, so a cell that follows itself stays lit.
    _ring[std::exchange(_lastHightLightGrid, cell)].artwork().get("light").setVisible(false);
    _ring[cell].artwork().get("light").setVisible(true);
    _lastMove = Clock::now();
}
