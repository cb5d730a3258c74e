/*
 * Runs the activity hub: a sideways menu of the activities on offer and one panel for the activity
 * chosen. The chosen type is kept in InnerActivitySystem::currentActivityType, not in the window,
 * so opening shows whatever type was set there beforehand. The menu has to be built before
 * updateWindow runs, which marks the chosen tab through _menuItems. A click goes through choose,
 * which may refuse it, and then updateWindow swaps the panel; server answers reach the current
 * panel through updateCenterPanel.
 */
#include "features/activities/windows/Wnd_InnerActivity.h"

#include "core/functions/Enabling.h"
#include "features/activities/windows/DailyLoginPanel.h"
#include "features/activities/windows/DreamWheelPanel.h"
#include "features/activities/windows/FirstPayPanel.h"
#include "features/activities/windows/KnockEggPanel.h"
#include "features/activities/windows/LotteryPanel.h"
#include "features/activities/windows/MagicBoxPanel.h"
#include "features/activities/windows/MonthCardPanel.h"
#include "features/activities/windows/MonthSignPanel.h"
#include "features/activities/windows/ResTurnCardPanel.h"
#include "features/activities/windows/RollNumberPanel.h"
#include "features/activities/windows/TurnCardPanel.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "ui/ToolTips.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

namespace {

template <class Panel>
std::unique_ptr<ActivityPanel> makePanel() {
    return std::make_unique<Panel>();
}

// A type missing here is still listed in the menu if it has a name and is on offer, but choosing
// it leaves _innerPanel null. The makers are plain functions, so a panel is constructed only when
// its type is shown.
const std::map<ActivityType, std::unique_ptr<ActivityPanel> (*)()> panelMakers{
    {ActivityType::ACTIVITY_TYPE_LUCKY, makePanel<RollNumberPanel>},
    {ActivityType::ACTIVITY_TYPE_CARD, makePanel<TurnCardPanel>},
    {ActivityType::ACTIVITY_TYPE_LOGIN, makePanel<DailyLoginPanel>},
    {ActivityType::ACTIVITY_TYPE_RES_CARD, makePanel<ResTurnCardPanel>},
    {ActivityType::ACTIVITY_TYPE_MONTH_SIGNED, makePanel<MonthSignPanel>},
    {ActivityType::ACTIVITY_TYPE_KNOCK_EGG, makePanel<KnockEggPanel>},
    {ActivityType::ACTIVITY_TYPE_WHEELING, makePanel<DreamWheelPanel>},
    {ActivityType::ACTIVITY_TYPE_MAGIC_BOX, makePanel<MagicBoxPanel>},
    {ActivityType::ACTIVITY_TYPE_FIRST_PAY, makePanel<FirstPayPanel>},
    {ActivityType::ACTIVITY_TYPE_LOTTERY, makePanel<LotteryPanel>},
    {ActivityType::ACTIVITY_TYPE_MONTHCARD, makePanel<MonthCardPanel>},
};

} // namespace

Wnd_InnerActivity::Wnd_InnerActivity() : Wnd_Base({.windowClassName = "IAMainDialog"}) {}

// Defined here because the header only declares ActivityPanel, and unique_ptr needs the complete
// type to delete it.
Wnd_InnerActivity::~Wnd_InnerActivity() = default;

void Wnd_InnerActivity::excuteBeforeOpen() {
    buildMenu();
    updateWindow(InnerActivitySystem::currentActivityType);
}

void Wnd_InnerActivity::excuteBeforeClose() {
    if (_innerPanel)
        _innerPanel->clearPanel();
    GLOBAL::RemoveToolTips(Fade::No);
}

void Wnd_InnerActivity::buildMenu() {
    constexpr double gap = 10;
    const bool isLocked = arguments<InnerActivitySystem::Locked>() == InnerActivitySystem::Locked::Yes;
    ScrollSet& menu = ScrollSet::Init(part("zhezhao"), Axis::Horizontal);
    menu.setItemMargin(gap);
    int chosen = 0;
    for (const ActivityType type : InnerActivitySystem::activitysArray()) {
        const std::string name = activityName(type);
        if (name.empty() || !InnerActivitySystem::isOffered(type))
            continue;
        const std::shared_ptr<MovieClip> item = Layouts::make("IAChooseActivityMenuItem");
        item->setName("activity" + std::to_string(static_cast<int>(type)));
        item->get<TextField>("tab.content").setText(name);
        addTargetEvent(*item, MouseEvent::click, [this, type] { choose(type); });
        // The count is read before this item is added, so it is the item's own index from zero:
        // with two items already in the menu, chosen becomes 2. In a locked hub the items of the
        // other types are disabled.
        if (type == InnerActivitySystem::currentActivityType)
            chosen = menu.itemsCount();
        else if (isLocked)
            GlobalFunction::disableClip(item.get());
        menu.setItemWidth(item->width());
        menu.addItem(item);
        // A raw pointer into the item, good only as long as the item lives.
        _menuItems.push_back({type, &item->get<MovieClip>("tab")});
    }
    // The position is a share of the menu: item 2 of 5 scrolls to 0.4. If the current type is not
    // listed, chosen stays 0 and the menu rests at its start. The check also keeps an empty menu
    // from dividing by zero.
    if (!_menuItems.empty())
        menu.ScrollTo(double(chosen) / menu.itemsCount());
}

void Wnd_InnerActivity::choose(ActivityType type) {
    constexpr int firstTapCode = 50;
    // Changing activity destroys the panel, so a click is ignored while the panel waits on a play
    // in progress, and a click on the current tab does not rebuild it.
    if (type == InnerActivitySystem::currentActivityType || (_innerPanel && _innerPanel->isPlaying()))
        return;
    PlayerGuideLog::getInstance().saveOperateLog(std::to_string(firstTapCode + static_cast<int>(type)));
    updateWindow(type);
}

void Wnd_InnerActivity::updateCenterPanel(const wire::Message& answer) const {
    if (_innerPanel)
        _innerPanel->updatePanel(answer);
}

void Wnd_InnerActivity::updateWindow(ActivityType type) {
    InnerActivitySystem::currentActivityType = type;
    for (const MenuItem& item : _menuItems)
        item.artwork->gotoAndStop(item.itemIndex == type ? 2 : 1);
    if (_innerPanel)
        _innerPanel->clearPanel();
    const auto maker = panelMakers.find(type);
    // The new panel is constructed first, and the assignment then destroys the old one, which must
    // have been cleared by now.
    _innerPanel = maker == panelMakers.end() ? nullptr : maker->second();
    if (_innerPanel)
        _innerPanel->initPanel(part<Sprite>("centerPanelPos"));
}
