/*
 * Switches between two lists of bases and a page of battle reports in one window. Choosing a list
 * asks the server for it; the answer comes back through handleLoadSuccessful, is stored in the
 * player layer, and is then filtered into rows. Choosing the reports hands over to the report page
 * instead. During the tutorial just the list of everyone can be reached, and it is completed at
 * once without a request.
 */
#include "features/world/windows/Wnd_Spy.h"

#include "base/yard/BaseExchanges.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/functions/FieldTexts.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "features/world/BaseStatus.h"
#include "features/world/MAPROOM.h"
#include "features/world/WorldExchanges.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

#include <utility>

using namespace platform;

namespace {

int lastListType = 0; ///< of the list that came last, also in an earlier window

} // namespace

Wnd_Spy::Wnd_Spy() : Wnd_Base({.windowClassName = "spyWindow"}) {}

Wnd_Spy* Wnd_Spy::ifOpen() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_Spy>(WindowManager::SpyWindow);
}

void Wnd_Spy::excuteBeforeOpen() {
    field("title_tf").setText(Locales::getBuildingInfo("building11_name"));
    _reports->panelContainer()->setName("reportPage");
    material().addChild(_reports->panelContainer());
    onClick("everyoneTab", [this] { showView(VIEW_EVERYONE); });
    onClick("rivalsTab", [this] { showView(VIEW_RIVALS); });
    onClick("reportsTab", [this] { showView(VIEW_REPORT); });
    onClick("bases.filter", &Wnd_Spy::toggleAttackableOnly);
    // Raised by showRows with the number of rows left after filtering. It is connected before the
    // first showView, because in the tutorial that call reaches showRows directly.
    addTargetEvent(GlobalReference::dispatcher, GameEvent::EVENT_RIVALS_LOADED, [this](ValueEvent<int>& rows) {
        part("bases.empty").setVisible(_currentView == VIEW_RIVALS && rows.value == 0);
    });
    showView(VIEW_EVERYONE);
    SOUNDS::Play("ui_bd_s1");
}

void Wnd_Spy::excuteAfterClose() {
    SOUNDS::Play("ui_close");
}

void Wnd_Spy::showAgain() {
    // In the tutorial the list is built anew; afterwards the current view stays as it is and the
    // waiting sign is removed.
    if (!TUTORIAL::_completed)
        showView(VIEW_EVERYONE);
    GLOBAL::WaitHide();
}

// ---- The tabs and their lists ----

void Wnd_Spy::showView(ViewKind view) {
    if (view != VIEW_EVERYONE && !TUTORIAL::_completed)
        return;
    SOUNDS::Play("ui_click");
    _currentView = view;
    part<Tab>("everyoneTab").setChosen(view == VIEW_EVERYONE);
    part<Tab>("rivalsTab").setChosen(view == VIEW_RIVALS);
    part<Tab>("reportsTab").setChosen(view == VIEW_REPORT);
    part("bases").setVisible(view != VIEW_REPORT);
    _reports->panelContainer()->setVisible(view == VIEW_REPORT);
    if (view == VIEW_REPORT)
        _reports->ShowReport();
    else
        askForList();
}

// The note about an empty list is hidden first, so it cannot stand there while the answer is
// awaited.
void Wnd_Spy::askForList() {
    using enum CommunicateWatcher::Lookup;
    part("bases.empty").setVisible(false);
    if (!TUTORIAL::_completed)
        return completeList({});
    _players.clear();
    CommunicateWatcher::requestNeighbousGet(_currentView == VIEW_RIVALS ? Rivals : Everyone);
}

void Wnd_Spy::handleLoadSuccessful(int type, std::span<const BaseObject> players) {
    // The exchange stores the new type and yields the old one. If the last was 0, an answer of
    // type 1 clears the players, while a second answer of type 1 does not.
    if (std::exchange(lastListType, type) != type)
        _players.clear();
    completeList(players);
}

void Wnd_Spy::completeList(std::span<const BaseObject> players) {
    GLOBAL::WaitHide();
    _players.Create(players);
    // The player may have gone to the reports before the answer came. The bases are still stored,
    // but no rows are drawn and the view is not recorded, so the value 3 of the reports reaches
    // neither record below.
    if (_currentView == VIEW_REPORT)
        return;
    showRows();
    GLOBAL::EnterBaseType_ = _currentView;
    MAPROOM::setLastView(_currentView);
}

void Wnd_Spy::toggleAttackableOnly() {
    _attackableOnly = !_attackableOnly;
    part<MovieClip>("bases.filter.check").gotoAndStop(_attackableOnly ? 1 : 2);
    // Goes through showView, so outside the tutorial a changed filter asks for the list again
    // instead of sifting the rows at hand.
    showView(_currentView);
}

// ---- The rows ----

/// The rows keep a copy of their bases, since they stay while the next list is under way.
void Wnd_Spy::showRows() {
    const auto shown = std::make_shared<std::vector<BaseObject>>(_players.baseData());
    // Erasing works on the copy, so the player layer keeps the bases that the filters hide.
    std::erase_if(*shown, [this](const BaseObject& base) { return !passesFilters(base); });
    _rows.setCards({.symbol = "spyWindow_item1",
                    .count = int(shown->size()),
                    .gap = {0, 6},
                    .fill = [this, shown](MovieClip& row, int index) { fillRow(row, shown->at(index)); },
                    .connect =
                        [this, shown](MovieClip& row, int index) {
                            addTargetEvent(row.get("scoutBtn"), MouseEvent::click,
                                           [this, base = shown->at(index)] { onView(base); });
                        }});
    _rows.ScrollTo(0);
    // Counts the shown rows, not the bases received: 20 bases of which none passes give 0, which
    // brings up the empty note among the rivals.
    GlobalReference::dispatcher.dispatchEvent(GameEvent::EVENT_RIVALS_LOADED, ValueEvent(int(shown->size())));
}

// The two filters add up: among the rivals with the check set, a base must be an enemy and
// attackable; among everyone, being attackable is enough.
bool Wnd_Spy::passesFilters(const BaseObject& base) const {
    return (_currentView != VIEW_RIVALS || base.isenemy) && (!_attackableOnly || BaseStatus::of(base).OKattack);
}

void Wnd_Spy::fillRow(MovieClip& row, const BaseObject& base) const {
    const BaseStatus status = BaseStatus::of(base);
    row.get<TextField>("level").setText(std::to_string(base.level));
    // "Rook's base" becomes "Rook". Where the ending is absent, find returns npos and the whole
    // name stays.
    row.get<TextField>("name").setText(base.basename.substr(0, base.basename.find("'s base")));
    row.get("scoutBtn").setVisible(status.OKview);
    row.get("player").setVisible(!base.wm);
    row.get("faction").setVisible(base.wm);
    // Bases with wm set use the faction part, and the player part is hidden, so filling it is
    // skipped.
    if (base.wm)
        return row.get("faction.info").setVisible(TUTORIAL::_completed);

    Sprite& player = row.get<Sprite>("player");
    player.get<MovieClip>("online").gotoAndStop(base.online ? 1 : 2);
    player.get<TextField>("relation").setText(status.relation);
    player.get<TextField>("info").setHtmlText("<font color=\"" + status.extraStatusColor + "\">" + status.extraStatus +
                                              "</font>");
    player.get("statusPlate").setVisible(!status.extraStatus.empty());
    GlobalFunction::setTextByKey(&player.get<TextField>("power"), "fightPoint_SpyWindow", base.fightPoint);
    GlobalFunction::setTextByKey(&player.get<TextField>("battles"), "bttles_amount_label", base.attacktime);
    // The count of battles is shown among the rivals alone; the text is set either way.
    player.get("battles").setVisible(_currentView == VIEW_RIVALS);
}

// The base lives in the click handler's capture, so closing the window comes last, after it has
// been used.
void Wnd_Spy::onView(const BaseObject& base) {
    MAPROOM::scout(base);
    SOUNDS::Play("click1");
    closeWindow();
}
