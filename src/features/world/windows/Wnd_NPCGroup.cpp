/*
 * Shows a group of stages that are fought in order, the progress through them, and the way into
 * the next one. Opening copies the stages, the cleared count and the opening hours from
 * NPCGroupSystem, and the drawing methods and click handlers then read those copies. A stage's
 * state follows from comparing its customOrder with the cleared count. Clicking a stage shows its
 * reward and moves the one attack button under it, and that button hands the stages back to
 * NPCGroupSystem before the attack request goes out.
 */
#include "features/world/windows/Wnd_NPCGroup.h"

#include "core/global/GameClock.h"
#include "core/global/TutorialProgress.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/store/ItemNames.h"
#include "features/world/NPCGroupSystem.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

// The values are frame numbers in the slot's artwork, counted from 1, so reordering them changes
// which picture a stage shows.
enum class StageFrame { NextWithGold = 1, NextWithSilver, NextWithBronze, Next, Later, Cleared };

// With 4 cleared, stage 5 is next and its award picks the frame, stages up to 4 are Cleared, and
// stage 6 onwards is Later.
StageFrame frameOf(const NPCGroupCustomData& stage, int cleared) {
    constexpr int bronzeChest = 10013, silverChest = 10014, goldChest = 10015;
    if (stage.customOrder != cleared + 1)
        return stage.customOrder <= cleared ? StageFrame::Cleared : StageFrame::Later;
    switch (stage.awardID) {
    case goldChest:
        return StageFrame::NextWithGold;
    case silverChest:
        return StageFrame::NextWithSilver;
    case bronzeChest:
        return StageFrame::NextWithBronze;
    default:
        return StageFrame::Next;
    }
}

// Dividing by a double keeps the fraction, so 25,000 metal is passed on as 2.5. An award without a
// card name adds nothing after the amounts.
std::string rewardOf(const NPCGroupCustomData& stage) {
    constexpr double tenThousand = 10'000;
    const std::string item = GlobalFunction::getCardNameByID(stage.awardID);
    return Locales::Get("npcGroup_reward", positional(stage.metal / tenThousand, stage.oil / tenThousand)) +
           (item.empty() ? "" : "+ " + item);
}

} // namespace

Wnd_NPCGroup::Wnd_NPCGroup() : Wnd_Base({.windowClassName = "npcGroupWindow", .isNeedBlock = true}) {}

void Wnd_NPCGroup::closeByPlayer() {
    // During the tutorial the flag stays as it was, though the window closes all the same.
    if (TUTORIAL::_completed)
        NPCGroupSystem::InNPCGroup = false;
    Wnd_Base::closeByPlayer();
}

void Wnd_NPCGroup::excuteBeforeOpen() {
    npcCustomArr = NPCGroupSystem::stages();
    _cleared = NPCGroupSystem::custom;
    _hours = NPCGroupSystem::hours;
    showTimeLine();
    showGroup();
    showStages();
    showMilestones();

    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, &Wnd_NPCGroup::showTimeLine);
    onClick("attackBtn", [this] { attackNextStage(); });
    onClick("bangzhu_bt", [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("npcGroup_title"), Locales::Get("npcGroup_info"));
    });
}

void Wnd_NPCGroup::showTimeLine() {
    // An empty reason means open, and the time left is shown; otherwise the reason itself takes
    // its place. The tick repeats this each second.
    const std::string closed = _hours.whyClosed();
    field("time").setHtmlText(
        closed.empty() ? Locales::Get("npcGroup_overTime", positional(briefTimeUntil(_hours.timeOver))) : closed);
}

void Wnd_NPCGroup::showGroup() {
    field("progress").setHtmlText(Locales::Get("npcGroup_process", positional(_cleared, stagesOfAGroup)));
    // The cast matters: integer division would keep the bar at 0 until the last stage. With ten
    // stages, 4 cleared give 0.4.
    part<Bar>("progressBar").setValue(double(_cleared) / stagesOfAGroup);
    part("endMark").setVisible(_cleared == stagesOfAGroup);
    const auto* group = getNpcGroupSetDataById(AssetManager::table<NPCGroupSetData>(), NPCGroupSystem::groupID);
    // The progress is already drawn here; a group without a table entry just leaves emblem, name
    // and description untouched.
    if (!group)
        return;
    RemotePicture::show(part<Holder>("emblem"), group->emblem());
    field("groupName").setHtmlText(Locales::Get("npcGroup_name" + std::to_string(group->id)));
    field("description").setHtmlText(Locales::Get("npcGroup_desc" + std::to_string(group->id)));
}

void Wnd_NPCGroup::showStages() {
    for (int index = 0; index < stagesOfAGroup; ++index) {
        // A list shorter than a full group hides the spare slots, and skipping them keeps the
        // index below within npcCustomArr.
        slot(index).setVisible(index < std::ssize(npcCustomArr));
        if (!slot(index).visible())
            continue;
        const NPCGroupCustomData& stage = npcCustomArr[index];
        slot(index).gotoAndStop(static_cast<int>(frameOf(stage, _cleared)));
        slot(index).get<TextField>("number").setText(std::to_string(stage.customOrder));
        addTargetEvent(slot(index), MouseEvent::click, [this, index] { select(index); });
    }
}

void Wnd_NPCGroup::showMilestones() {
    constexpr int milestones[] = {3, 6, 9}, ahead = 2, reached = 3;
    // The counter names both the part and its text, from 0. With 6 cleared, reward_0 and reward_1
    // show the reached frame and reward_2 the one ahead.
    for (int number = 0; const int stage : milestones) {
        const std::string suffix = std::to_string(number++);
        MovieClip& icon = part<MovieClip>("reward_" + suffix);
        icon.gotoAndStop(_cleared >= stage ? reached : ahead);
        addTargetEvent(icon, MouseEvent::mouseUp, [&icon, suffix] {
            showTipAt(icon, Locales::Get("npcGroup_reward" + suffix), TipPlace::AtPart);
        });
    }
}

// Scaling all slots on each click returns the earlier choice to normal size. The index must lie
// within npcCustomArr, which holds for clicks on visible slots.
void Wnd_NPCGroup::select(int index) {
    constexpr double enlarged = 1.2, gapBelow = 3;
    for (int other = 0; other < stagesOfAGroup; ++other)
        slot(other).setScale(other == index ? enlarged : 1);
    field("reward").setHtmlText(rewardOf(npcCustomArr[index]));

    DisplayObject& button = part("attackBtn");
    button.setVisible(npcCustomArr[index].customOrder == _cleared + 1);
    // The slot's origin counts as its centre: for a slot at x 200, a button 80 wide goes to x 160,
    // just below the slot's lower edge.
    button.setPosition({slot(index).x() - button.width() / 2, slot(index).y() + slot(index).height() / 2 + gapBelow});
}

void Wnd_NPCGroup::attackNextStage() const {
    // Asked again at the click, since the hours may have run out while the window stood open.
    if (!_hours.whyClosed().empty())
        return TextTipManager::getInstance().addTip(Locales::Get("npcGroup_notOpen"));
    if (NPCGroupSystem::setGroupCustomData(npcCustomArr, _cleared + 1))
        NPCGroupSystem::sendAttackerRequset();
}

MovieClip& Wnd_NPCGroup::slot(int index) const {
    return part<MovieClip>("item_" + std::to_string(index));
}
