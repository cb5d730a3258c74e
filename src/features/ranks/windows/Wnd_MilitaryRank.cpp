/*
 * Shows the player's rank and progress, the strip of ranks reached, and the tabs for skills and
 * shop. updateRankPanel looks up the current and the next rank, which the other panels, the strip
 * and the promotion button then use, so it has to run before them. Promoting opens a separate
 * window. The celebration is started from outside through showRankUpEffect, which holds back the
 * given update until the effect is taken down.
 */
#include "features/ranks/windows/Wnd_MilitaryRank.h"

#include "core/ViewControl.h"
#include "core/global/Formats.h"
#include "core/global/LoggedIn.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/windows/RankParts.h"
#include "features/ranks/windows/Wnd_MilitaryRankLevelUp.h"
#include "features/tutorial/ArrowTarget.h"
#include "platform/layout/Controls.h"
#include "ranks.pb.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

// In the order of the tabs, as showRankPage finds a page by its position: tab 2 shows skillPage.
constexpr const char* rankPages[] = {"rankPage", "skillPage", "shopPage"};

void showRankPage(Sprite& window, int tab) {
    for (int number = 1; const char* page : rankPages)
        window.get(page).setVisible(number++ == tab);
}

/// The badge swells out of a turning halo.
void playPromotion(MovieClip& effect, Duration length) {
    DisplayObject& medal = effect.get("medal");
    medal.setScale(0.1);
    Tween::to(&effect, &medal, 0.7s).scale(1).ease(Ease::out(Ease::Back));
    Tween::to(&effect, &effect.get("halo"), length).rotation(60).ease(Ease::linear());
    // The fade takes the last 0.3 seconds. With a length of 2.4 seconds it starts at 2.1 and is
    // done when the timer removes the effect, so a length under 0.3 would give a negative delay.
    Tween::to(&effect, &effect, 0.3s).alpha(0).delay(length - 0.3s);
}

} // namespace

Wnd_MilitaryRank::Wnd_MilitaryRank()
    : Wnd_Base({.windowClassName = "MilitaryRankWindow", .isNeedBlock = true}),
      _tabs(material(), {"rankTab", "skillTab", "shopTab"}, [this](int tab) { showRankPage(material(), tab); }) {}

void Wnd_MilitaryRank::excuteBeforeOpen() {
    MilitaryRankManager::rankWindow = this;
    onClick("rankPage.promoteBtn", &Wnd_MilitaryRank::onPromote);
    onClick("rankPage.feastBtn", [] {
        if (TUTORIAL::_completed)
            WindowManager::getInstance().openWindow(WindowManager::MilitaryFeastWindow);
    });
    // Reputation and exploit come with the same push as the credits.
    addTargetEvent(ViewControl::getInstance(), ViewControl::CREDITCHANGE, [this] {
        updateRankPanel();
        updateShopPanel();
    });

    // Until the tutorial is completed the arrow points at the promotion button, and the other tabs
    // take no clicks, so the player stays on the page with the button.
    if (!TUTORIAL::_completed) {
        GLOBAL::tutorialArrowTarget = &part("rankPage.promoteBtn");
        for (const char* tab : {"skillTab", "shopTab"})
            part(tab).setMouseEnabled(false);
    }
    _tabs.choose(1);
    updatePanels();
}

void Wnd_MilitaryRank::excuteBeforeClose() {
    hideRankUpEffect();
}

// The rank panel goes first because it sets currentRankData, from which the other two draw.
void Wnd_MilitaryRank::updatePanels() {
    updateRankPanel();
    updateSkillPanel();
    updateShopPanel();
}

void Wnd_MilitaryRank::updateSkillPanel() {
    if (currentRankData)
        _skills.update(*currentRankData);
}

void Wnd_MilitaryRank::updataMarshalSkill() {
    if (currentRankData)
        _skills.showMarshalSlot(currentRankData->id);
}

void Wnd_MilitaryRank::updateShopPanel() {
    if (currentRankData)
        _shop.update(*currentRankData);
}

// ---- The rank ----

void Wnd_MilitaryRank::updateRankPanel() {
    // A player without a rank row is shown at the lowest rank. If even that row is missing, the
    // page is left as it is and the other panels skip their updates.
    currentRankData = MilitaryRankManager::playerRankData();
    if (!currentRankData)
        currentRankData = MilitaryRankData::getRankDataByLevel(lowestRank);
    if (!currentRankData)
        return;
    _nextRank = MilitaryRankData::getRankDataByLevel(currentRankData->id + 1);

    Sprite& page = part<Sprite>("rankPage");
    page.get<TextField>("rankName").setText(currentRankData->name);
    RemotePicture::show(page.get<Holder>("badge"), currentRankData->picture());
    page.get<TextField>("exploit").setText(GLOBAL::FormatNumber(MilitaryRankManager::exploit));

    // Held as a double so that the division for the bar keeps its fraction.
    const double reputation = MilitaryRankManager::reputation;
    const int needed = _nextRank ? _nextRank->reputation : 0;
    page.get<TextField>("reputation")
        .setText(GLOBAL::FormatNumber(reputation) + (_nextRank ? "/" + GLOBAL::FormatNumber(needed) : ""));
    // With 1500 of 2000 the bar stands at 0.75. At the top rank, or if the next one needs no
    // reputation, it is full, which also avoids dividing by zero.
    page.get<Bar>("reputationBar").setValue(needed > 0 ? std::clamp(reputation / needed, 0.0, 1.0) : 1);
    // The mark stands for a promotion paid with exploit; one that is possible with credits alone
    // does not light it.
    page.get("canUpgradeMark")
        .setVisible(_nextRank && whyNotPromote(*_nextRank, PromotionPayment::Exploit, ownPromotionMeans()) ==
                                     PromotionRefusal::None);
    showHistory();
}

void Wnd_MilitaryRank::onPromote() {
    // During the tutorial the button works at one stage only, so a click at another stage cannot
    // open the promotion early.
    if (!TUTORIAL::_completed && !TUTORIAL::isAt(TutorialStage::openPromotion))
        return;
    if (!_nextRank)
        return tellInBox("military_rank_level_up", Locales::Get("military_rank_txt26"));
    WindowManager::getInstance().openWindow(WindowManager::MilitaryRankLevelUpWindow,
                                            PromotionArguments{currentRankData, _nextRank});
}

// ---- The ranks that were reached ----

void Wnd_MilitaryRank::showHistory() {
    // The lowest rank is put in by hand with time 0, so the strip has a start even if the history
    // is empty. Sorting the pairs orders them by rank first. Two recorded promotions and a next
    // rank thus make four cards.
    std::vector<std::pair<int, std::int64_t>> promotions{{lowestRank, 0}};
    for (const wire::PrestigeHistory& entry : MilitaryRankManager::getUserMilitaryData().history())
        promotions.emplace_back(entry.militaryrank(), entry.time());
    std::ranges::sort(promotions);

    _history.clear();
    for (const auto& [rank, time] : promotions)
        _history.push_back({MilitaryRankData::getRankDataByLevel(rank), time});
    if (_nextRank)
        _history.push_back({_nextRank, std::nullopt});

    const auto connect = [this](MovieClip& card, int index) {
        addTargetEvent(card, MouseEvent::click, [this, index] { chooseMilestone(index); });
    };
    _strip.setCards({.symbol = "rankItem",
                     .count = int(_history.size()),
                     .gap = {6, 0},
                     .fill = [this](MovieClip& card, int index) { fillMilestone(card, index); },
                     .connect = connect});
    // The current and the next rank are the last cards, so the strip is moved to where they are.
    _strip.showEnd();
}

void Wnd_MilitaryRank::fillMilestone(MovieClip& card, int index) const {
    const auto& [rank, reachedAt] = _history[index];
    // A history entry whose rank has no row keeps its hidden card, because card numbers must match
    // the indices of _history.
    card.setVisible(rank != nullptr);
    if (!rank)
        return;
    // The missing time is tested first, so the rank ahead cannot be drawn as chosen.
    card.gotoAndStop(!reachedAt ? "ahead" : index == _chosenMilestone ? "chosen" : "reached");
    card.get<TextField>("name").setText(rank->name);
    card.get("badge").setAlpha(reachedAt ? 1 : 0.45);
    RemotePicture::show(card.get<Holder>("badge"), rank->picture());
}

void Wnd_MilitaryRank::chooseMilestone(int index) {
    constexpr int secondsInAnHour = 3600, hoursInADay = 24;
    const auto& [rank, reachedAt] = _history[index];
    if (!reachedAt)
        return;
    _chosenMilestone = index;
    _strip.refresh();

    const std::int64_t start = MilitaryRankManager::getUserMilitaryData().starttime();
    // Time since the start of the player's record, in whole hours: 93600 seconds are 26 hours,
    // told as 1 day and 2 hours. The lowest rank has time 0, and its negative difference becomes
    // zero.
    const std::int64_t hours = std::max<std::int64_t>(*reachedAt - start, 0) / secondsInAnHour;
    TextValues values = positional(hours / hoursInADay, hours % hoursInADay);
    values.push_back({"fname", PlayerName{LOGIN::_playerName}});
    field("rankPage.story").setHtmlText(Locales::Get("military_rank_historyDesc_" + std::to_string(rank->id), values));
}

// ---- The promotion ----

void Wnd_MilitaryRank::showRankUpEffect(int rank, Action update) {
    constexpr auto length = 2400ms;
    // Ends an effect that is still running, which also runs its update. This must come before the
    // new update is stored, or the old one would be overwritten.
    hideRankUpEffect();
    _pendingUpdate = std::move(update);
    _effectEnd.once(length, [this] { hideRankUpEffect(); });
    // Keeps the player from clicking in the window during the effect; hideRankUpEffect gives the
    // mouse back.
    material().setMouseChildren(false);
    SOUNDS::Play("ui_promotion_drumroll");

    MovieClip& effect = part<Sprite>("effectPlace").addChild(Layouts::make("MilitaryRankUpEffect"));
    _effect = &effect;
    if (const MilitaryRankData* row = MilitaryRankData::getRankDataByLevel(rank)) {
        RemotePicture::show(effect.get<Holder>("medal.badge"), row->picture());
        effect.get<TextField>("newRank").setText(row->name);
    }
    playPromotion(effect, length);
}

// Reached from the timer, from closing the window and from a new effect. The first call clears
// _effect, so later ones return early and the update is not run twice.
void Wnd_MilitaryRank::hideRankUpEffect() {
    if (!_effect)
        return;
    _effectEnd.stop();
    _effect->removeFromParent();
    _effect = nullptr;
    material().setMouseChildren(true);
    // The update is taken out of the member before it runs, so if it starts another effect, the
    // update stored for that one is not lost.
    std::exchange(_pendingUpdate, {})();
}
