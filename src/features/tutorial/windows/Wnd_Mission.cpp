/*
 * Lists up to three uncollected missions as rows and lets the player collect those that are
 * completed. listMissions rebuilds the list from the first mission number, while addNextRow goes
 * on from `_lastListed`, so a row that leaves can be replaced without touching the others.
 * Collecting sends the request and starts the row's shrinking at once; closeGapOf then brings in
 * the next row. The movements belong to `_rowsAsTheyAre`, whose lifetime has to end before the
 * rows are thrown away. In the tutorial a timer also watches for the result.
 */
#include "features/tutorial/windows/Wnd_Mission.h"

#include "base.pb.h"
#include "base/QUESTS.h"
#include "base/yard/BaseExchanges.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/tutorial/QuestData.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Artwork.h"
#include "platform/layout/Controls.h"
#include "platform/time/Clock.h"
#include "platform/time/Tween.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

constexpr int missionRows = 3, missionPictures = 6, rewardsInARow = 4;

struct MissionReward {
    const char* glyph;
    const char* nameKey;
    std::int64_t amount = 0;
};

/// Those that are more than nothing.
std::vector<MissionReward> rewardsOf(const Mission& mission) {
    // The order is that of `rewardRes`, which is matched by place. Amounts of 500, 0 and 20 leave
    // 500 metal and 20 credits; places that the mission doesn't fill stay 0 and drop out too.
    // Erasing has to wait until all the amounts are in, since it shifts the places.
    std::vector<MissionReward> rewards{{"metal", "metal_label"},
                                       {"oil", "oil_label"},
                                       {"credits", "credits_label"},
                                       {"medal", "exploit_label"},
                                       {"star", "reputation"}};
    for (std::size_t place = 0; place < std::min(rewards.size(), mission.rewardRes.size()); ++place)
        rewards[place].amount = mission.rewardRes[place];
    std::erase_if(rewards, [](const MissionReward& reward) { return reward.amount <= 0; });
    return rewards;
}

// Below 100,000 the number is written in full, so 99,999 stays whole, while 150,000 is divided to
// 150 and gets a K.
std::string missionAmountText(std::int64_t amount) {
    constexpr std::int64_t tooLong = 100'000;
    return amount < tooLong ? GLOBAL::FormatNumber(double(amount)) : toText(double(amount) / 1000) + "K";
}

/// What finds no slot is only told of when it is collected.
void showMissionRewards(MovieClip& row, const std::vector<MissionReward>& rewards) {
    for (int place = 0; place < rewardsInARow; ++place) {
        auto& slot = row.get<Sprite>("reward" + std::to_string(place));
        slot.setVisible(place < std::ssize(rewards));
        if (!slot.visible())
            continue;
        slot.get<Icon>("icon").setGlyph(rewards[place].glyph);
        slot.get<TextField>("amount").setText(missionAmountText(rewards[place].amount));
    }
}

void announceRewardOf(const Mission& mission) {
    std::vector<std::string> parts;
    for (const MissionReward& reward : rewardsOf(mission))
        parts.push_back(Locales::Get(reward.nameKey) + Locales::joint("+") +
                        GLOBAL::FormatNumber(double(reward.amount)));
    TextTipManager::getInstance().addTip(join(parts, "  "));
}

} // namespace

void Wnd_Mission::excuteBeforeOpen() {
    listMissions();
    if (TUTORIAL::_completed)
        GLOBAL::_render = false;
}

// Ending the lifetime drops movements and delayed calls that still refer to the rows and to this
// window, so none of them fires after closing.
void Wnd_Mission::closeWindow() {
    QUESTS::updateMissionData();
    _rowsAsTheyAre.endLifetime();
    Wnd_Base::closeWindow();
}

// ---- The rows ----

void Wnd_Mission::listMissions() {
    _rowsAsTheyAre.endLifetime();
    _list.removeChildren();
    _lastListed = 0;
    while (_list.numChildren() < missionRows && addNextRow()) {
    }
    part("empty").setVisible(_list.numChildren() == 0);
    // collect blocks the mouse, and the delayed call that would free it again may just have been
    // dropped with the lifetime above.
    material().setMouseChildren(true);
}

// Numbers run from 1 to `maxQuestIndex`, and gaps and collected missions are skipped.
// `_lastListed` moves on even for those, so no mission is looked at twice until listMissions
// starts over.
bool Wnd_Mission::addNextRow() {
    while (_lastListed < QUESTS::maxQuestIndex) {
        const std::string key = missionKey(++_lastListed);
        if (!QUESTS::_quests.contains(key) || QUESTS::stateOf(key) == MissionState::Collected)
            continue;

        const auto row = Layouts::make("missionRow");
        row->setName(key);
        row->setY(placeOfRow(_list.numChildren()));
        fillRow(_list.addChild(row), QUESTS::_quests.at(key));
        return true;
    }
    return false;
}

void Wnd_Mission::fillRow(MovieClip& row, const Mission& mission) {
    row.get<TextField>("description").setText(QuestData::description(mission));
    row.get<TextField>("advice").setText(QuestData::rubi_pre(mission));
    // The pictures repeat: mission 8 shows number 2, as does mission 2.
    RemotePicture::show(row.get<Holder>("picture"),
                        "pictures/tutorial/mission" + std::to_string(mission.id % missionPictures) + ".jpg");
    showMissionRewards(row, rewardsOf(mission));

    const bool isReady = QUESTS::stateOf(row.name()) == MissionState::Completed;
    auto& button = row.get<Button>("collectBtn");
    button.setEnabled(isReady);
    row.get("done").setVisible(isReady);
    if (!isReady)
        return;

    // The mission is captured by value, so the handler doesn't depend on the entry in `_quests`.
    addTargetEvent(button, MouseEvent::mouseDown, [this, &row, mission] { collect(row, mission); });
    // The row is already in the list here, so a count of 1 means that it is the top one. The arrow
    // points there only if that mission is ready.
    const bool isFirst = _list.numChildren() == 1;
    if (!TUTORIAL::_completed && isFirst)
        GLOBAL::tutorialArrowTarget = &button;
}

// The height of a step is read from the layout: with `secondPlace` at 130 and the list at 50, rows
// lie 80 apart, at 0, 80 and 160.
double Wnd_Mission::placeOfRow(int index) const {
    return index * (part("secondPlace").y() - _list.y());
}

// ---- Collecting ----

void Wnd_Mission::collect(MovieClip& row, const Mission& mission) {
    const std::string key = missionKey(mission.id);
    shrinkAway(row);

    // The callback holds only its copy of the mission, not the window, so it doesn't matter to it
    // whether the window is still open.
    CommunicateWatcher::requestQuest(key, [mission] { announceRewardOf(mission); });

    if (TUTORIAL::_completed)
        return;
    // It goes on once the reward is there: without all of them, the promotion at its end could not be paid for. One
    // that was refused is listed again.
    GLOBAL::tutorialArrowTarget = {};
    // Each round tests for success first, then whether an answer is still due. Only when neither
    // holds has the request failed; the list is then rebuilt from the start, which brings the
    // mission back with its button.
    _tutorialGoesOn.every(2500ms, [this, key] {
        if (QUESTS::stateOf(key) == MissionState::Collected)
            return closeWindow();
        if (PendingRequests::awaits<wire::RseQuest>())
            return;
        _tutorialGoesOn.stop();
        listMissions();
    });
}

// The mouse stays blocked until closeGapOf has finished, so no second row can be collected while
// the places are changing.
void Wnd_Mission::shrinkAway(MovieClip& row) {
    material().setMouseChildren(false);
    Tween::to(&_rowsAsTheyAre, &row, 0.7s)
        .x(row.width() / 2)
        .y(row.height() / 2)
        .scale(0)
        .alpha(0)
        .ease(Ease::in(Ease::Back))
        .onComplete([this, &row] { closeGapOf(row); });
}

// The new row is added while the old one still counts, so of three rows it gets index 3, just
// below the visible ones. If the middle row leaves, those at 0, 2 and 3 then slide to 0, 1 and 2.
void Wnd_Mission::closeGapOf(MovieClip& row) {
    addNextRow();
    _list.removeChild(row);
    part("empty").setVisible(_list.numChildren() == 0);

    constexpr auto slide = 800ms;
    bool isAnyMoving = false;
    for (int index = 0; const DisplayObjectPtr& other : _list.children()) {
        // Has to be read before the tween starts. If the bottom row left and no other came,
        // nothing moves and the mouse is freed without the wait of 800 ms.
        isAnyMoving |= other->y() != placeOfRow(index);
        Tween::to(&_rowsAsTheyAre, other, slide).y(placeOfRow(index++));
    }
    Clock::after(isAnyMoving ? slide : 0ms, &_rowsAsTheyAre, [this] { material().setMouseChildren(true); });
}
