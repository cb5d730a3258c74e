/*
 * Runs explorations in the weapon centre, from the request to the finds on show. exploreOpt prices
 * an exploration, turns away what cannot be paid for and sends the request; processExplore takes
 * the server's answer, renews the scene's free count and shows the finds. The free counts are kept
 * here by scene and are first filled by processBaseData, which can also open the window. The scene
 * in question is the one at currentSceneIndex. An answer may arrive while popups is null, and then
 * only the stored data changes.
 */
#include "features/weapons/WeaponExploring.h"

// The exploring side of the `WeaponCenterSystem`.

#include "core/functions/Calendar.h"
#include "core/global/Modes.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/store/BUY.h"
#include "features/store/BagInfo.h"
#include "features/store/ItemNames.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponTexts.h"
#include "features/weapons/windows/WeaponCenterPanel.h"
#include "features/weapons/windows/Wnd_WeaponAwardPanel.h"
#include "launcher/operator/TalkingDataManager.h"
#include "net/PendingRequests.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "weapons.pb.h"

namespace {

/// So many finds are carried from one answer to the next.
constexpr int ITEMMAX = 50;

// What the server last said about one scene. A scene without an entry counts as having nothing
// left and no wait.
struct FreeExplorations {
    int left = 0;
    std::int64_t nextAt = 0; ///< by the server's clock
};

std::map<int, FreeExplorations> exploreData;  ///< by scene
// Borrowed pointers, never null, since findsIn leaves out ids without a row. The same find may
// stand here more than once.
std::vector<const WeaponFind*> myGetItemList; ///< since the window opened, oldest first

FreeExplorations freeWith(int left, int secondsToNext) {
    // Turns a wait into a moment, so that no counter has to be lowered each second: 60 seconds
    // told at server second 1000 are kept as 1060.
    return {left, GlobalFunction::getServerSecond() + secondsToNext};
}

void takeExploreTotals(const auto& answer) {
    GLOBAL::yesterdayExploreNum = answer.yesterdayexploretimes();
    GLOBAL::todayExploreNum = answer.todayexploretimes();
    if (WeaponCenterSystem::popups)
        WeaponCenterSystem::popups->explorePanel().updateExploreCounts();
}

std::vector<const WeaponFind*> findsIn(const wire::RseWPCExplore& answer) {
    std::vector<const WeaponFind*> finds;
    for (const int id : answer.itemid()) {
        // An id that the client's table lacks is skipped, so the result can be shorter than the
        // answer. Order and repeats are kept.
        if (const WeaponFind* find = weaponTables().findDrop(id))
            finds.push_back(find);
    }
    return finds;
}

void showAwardWindow(const std::vector<const WeaponFind*>& finds) {
    WindowManager& windows = WindowManager::getInstance();
    // An award window that is already open takes the new finds instead of a second one being
    // opened. A new one opens only at home.
    if (auto* award = windows.getCurrentWindowOpened<Wnd_WeaponAwardPanel>(WindowManager::WeaponAwardWindow))
        award->setItems(finds);
    else if (isHome())
        windows.openWindow(WindowManager::WeaponAwardWindow, finds);
}

void tellWhatWasSpent(const ExplorePrice& price, int cardId) {
    const std::pair<std::string, int> means[] = {{Locales::Get("ui_xunzhang"), price.paidWithCredits()},
                                                 {GlobalFunction::getCardNameByID(cardId), price.cards}};
    for (const auto& [name, count] : means) {
        // Each means with a count other than 0 gets a tip of its own, so a mixed payment gives
        // two.
        if (count != 0)
            TextTipManager::getInstance().addTip(Locales::Get("weaponExporTip", positional(name, count)));
    }
}

} // namespace

// ---- Scenes ----

void WeaponCenterSystem::processBaseData(const wire::RseWPCBaseOpen& answer) {
    // The three lists run in parallel, one entry for each scene. The shortest length keeps the
    // index inside all of them: with 3, 3 and 2 entries, two scenes are stored.
    const int listed = std::min({answer.sceneid_size(), answer.leftfreecnt_size(), answer.lefttime_size()});
    for (int index = 0; index < listed; ++index)
        exploreData[answer.sceneid(index)] = freeWith(answer.leftfreecnt(index), answer.lefttime(index));
    takeExploreTotals(answer);
    // An answer that comes too late or away from home still renews the counts, but does not open
    // the window.
    if (isHome() && !PendingRequests::isTooLate()) {
        showWeaponCenterPanel();
        popups->changePanel(WeaponCenterPanel::Explore);
    }
    // Comes last, so that a window opened just above also gets the scene, with the new counts
    // already stored.
    changeSceneByIndex(currentSceneIndex);
}

/// The count of free explorations rises only with the server's answer.
void WeaponCenterSystem::tick() {
    if (popups && popups->explorePanel().material().visible())
        popups->explorePanel().updateFreeCountReloadTime();
}

void WeaponCenterSystem::changeSceneByIndex(int index) {
    // The index is kept even if the window is closed or the table has no such scene. The answers
    // call this with the index unchanged, just to refresh the panel.
    currentSceneIndex = index;
    if (popups && currentSceneData())
        popups->explorePanel().changeScene(*currentSceneData());
}

const WeaponSearchSceneData* WeaponCenterSystem::currentSceneData() {
    return weaponTables().getSceneDataByIndex(currentSceneIndex);
}

int WeaponCenterSystem::getSceneLeftExploreCount(int sceneId) {
    const auto free = exploreData.find(sceneId);
    return free == exploreData.end() ? 0 : free->second.left;
}

int WeaponCenterSystem::getCurrentSceneLeftExploreCount() {
    return currentSceneData() ? getSceneLeftExploreCount(currentSceneData()->id) : 0;
}

std::int64_t WeaponCenterSystem::getCurrentSceneFreeCountLeftTime() {
    return currentSceneData() ? secondsToNextFree(currentSceneData()->id) : 0;
}

std::int64_t WeaponCenterSystem::secondsToNextFree(int sceneId) {
    const auto free = exploreData.find(sceneId);
    // An unknown scene gets the moment 0, which is long past and so gives no wait. With 1060
    // stored, server second 1040 gives 20 and 1075 gives 0.
    const std::int64_t nextAt = free == exploreData.end() ? 0 : free->second.nextAt;
    return std::max<std::int64_t>(nextAt - GlobalFunction::getServerSecond(), 0);
}

// Points at the switch itself, so test for null before reading it. exploreOpt treats null and
// false alike: no cards are used.
const bool* WeaponCenterSystem::cardPreference() {
    const int sceneId = currentSceneData() ? currentSceneData()->id : 0;
    if (sceneId == WeaponSearchSceneData::Factory)
        return &isUseFactoryCardFirst;
    return sceneId == WeaponSearchSceneData::Laboratory ? &isUseLabelCardFirst : nullptr;
}

// ---- One exploration ----

void WeaponCenterSystem::exploreOpt(int option, ExploreType type) {
    const WeaponSearchSceneData* scene = currentSceneData();
    if (!scene)
        return;
    const bool cardsApply = cardPreference() && *cardPreference();
    const int cardsHeld = cardsApply ? BagInfo::getInstance().countOf(scene->useItem) : 0;
    // Only a paid exploration looks at the scene's offers. Other types fill in nothing but the
    // number of cards held.
    const ExplorePrice price =
        type == ExploreType::Paid ? scene->priceOf(option, cardsHeld) : ExplorePrice{.cards = cardsHeld};
    // The refusals stand before the request, so that a refused exploration is neither recorded as
    // a payment nor animated.
    if (type == ExploreType::Free && getSceneLeftExploreCount(scene->id) < 1)
        return WeaponTexts::tell("weaponExploreError1");
    if (!BUY::checkCredits(price.credits))
        return;
    // A payment that the cards cover in full is not recorded.
    if (type == ExploreType::Paid && (price.credits > 0 || !cardsApply))
        TalkingDataManager::getInstance().setPay("武器中心探索", 1, price.credits);

    const int cardId = cardsHeld > 0 ? scene->useItem : 0;
    // price, cardId and type are captured by value, because the action runs after this method has
    // returned. popups is not captured but read at that time, when the window may be gone.
    CommunicateWatcher::requestWCExplore(scene->id, type, price, cardId, [=] {
        if (popups && !GLOBAL::_drelkWenhuashu && type == ExploreType::Paid)
            tellWhatWasSpent(price, cardId);
    });
    if (popups)
        popups->explorePanel().playExploreAnimation();
}

void WeaponCenterSystem::processExplore(const wire::RseWPCExplore& answer) {
    // Too few credits has a message of its own; any other code but 0 picks its text by number.
    // Either way counts and finds stay as they were.
    if (answer.ret() == static_cast<int>(ExploreResult::TooFewCredits))
        return BUY::creditIsNotEnought();
    if (answer.ret() != 0)
        return WeaponTexts::tell(refusalKey("weaponExploreError", answer.ret()));

    // A scene that processBaseData has not stored is not added here.
    if (exploreData.contains(answer.sceneid()))
        exploreData[answer.sceneid()] = freeWith(answer.leftfreecnt(), answer.lefttime());
    takeExploreTotals(answer);
    changeSceneByIndex(currentSceneIndex);

    const std::vector<const WeaponFind*> finds = findsIn(answer);
    // With this flag set the finds go to the award window even if the weapon centre is closed, and
    // exploreOpt gives no tips about what was spent.
    if (GLOBAL::_drelkWenhuashu)
        showAwardWindow(finds);
    if (!popups)
        return;
    myGetItemList.insert(myGetItemList.end(), finds.begin(), finds.end());
    // The panel gets the list before it is cut, so that no find of this answer is missing from it:
    // 48 kept and 10 new are passed on as 58, and then the oldest 8 are dropped.
    popups->explorePanel().updateMyDropList(myGetItemList);
    if (std::ssize(myGetItemList) > ITEMMAX)
        myGetItemList.erase(myGetItemList.begin(), myGetItemList.end() - ITEMMAX);
}

void WeaponCenterSystem::forgetFinds() {
    myGetItemList.clear();
}
