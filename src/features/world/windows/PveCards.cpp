/*
 * Defines the cards of the PvE hub in one table, which pairs each activity with its texts and
 * artwork, a function that fills the card and one that opens the activity. The list of cards is
 * made by filtering this table, so its order is the order of the cards. The filling functions
 * share small helpers for the time line, the progress and the level check. Some helpers overwrite
 * what others have set, so the order of their calls matters.
 */
#include "features/world/windows/PveCards.h"

#include "base/yard/PlayerLevel.h"
#include "core/global/GameClock.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceEntry.h"
#include "features/world/ArenaSystem.h"
#include "features/world/CampaignStage.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/WorldBoss.h"
#include "features/world/rules/Campaign.h"
#include "features/world/windows/Wnd_PVE.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "world.pb.h"

using namespace platform;

namespace {

// ---- What the cards have in common ----

std::string timeUntil(std::string_view key, std::int64_t moment) {
    return Locales::Get(key, positional(briefTimeUntil(moment)));
}

// The start belongs to the event and the end does not: at the very second of `endtime` the event
// counts as over.
std::string timeLineOf(const wire::PVEInfo& info) {
    if (GLOBAL::Timestamp() < info.starttime())
        return timeUntil("defence_start_time_des", info.starttime());
    if (GLOBAL::Timestamp() < info.endtime())
        return timeUntil("pveEndTimeStr", info.endtime());
    return Locales::Get("pveEndAlready");
}

void showTimeLine(Sprite& card, const std::string& text) {
    card.get<TextField>("time").setHtmlText(text);
}

// With 3 of 10 passed the bar stands at 0.3 and the count reads "3/10". A total of 0 leaves the
// bar empty instead of dividing by it. The counter and the cleared sign are never visible
// together.
void showProgress(Sprite& card, int passed, int total, bool isCleared) {
    card.get("counter").setVisible(!isCleared);
    card.get<Bar>("counter.bar").setValue(total > 0 ? double(passed) / total : 0);
    card.get<TextField>("counter.count").setText(std::to_string(passed) + "/" + std::to_string(total));
    card.get("cleared").setVisible(isCleared);
}

/// The progress shows only while the event runs.
void showEvent(Sprite& card, const wire::PVEInfo& info, int stages) {
    showTimeLine(card, timeLineOf(info));
    showProgress(card, info.curpass(), stages, info.curpass() >= stages);
    // Has to follow showProgress(), which makes one of the two visible again.
    if (GLOBAL::Timestamp() < info.starttime() || GLOBAL::Timestamp() >= info.endtime()) {
        card.get("counter").setVisible(false);
        card.get("cleared").setVisible(false);
    }
}

std::string levelNeeded(int level) {
    return Locales::Get("pveLvlNotEnough", positional(level));
}

/// False, and the card says so in place of its button, if the player's level is lower.
bool admits(Sprite& card, int level) {
    const bool isHighEnough = BASE::levelNow().level >= level;
    card.get("enterBtn").setVisible(isHighEnough);
    showTimeLine(card, isHighEnough ? "" : levelNeeded(level));
    return isHighEnough;
}

// ---- Each card ----

void processZhanyi(Sprite& card, const wire::PVEInfo&) {
    // The campaign counts as cleared only once the level has passed the last stage: at 98 the card
    // still shows "98/98", and from 99 on the cleared sign.
    showProgress(card, GLOBAL::pveLevel, campaignStages, GLOBAL::pveLevel > campaignStages);
}

void processArena(Sprite& card, const wire::PVEInfo& info) {
    if (!admits(card, ArenaSystem::getInstance().needLevel))
        return;
    card.get<TextField>("rank").setText(info.currank() > 0 ? Locales::Get("arena_curRank", positional(info.currank()))
                                                           : Locales::Get("arena_curRank2"));
    // The arena is listed by its own lock state, not by this switch, so the card can be there
    // while the switch is off. Then it shows no time.
    if (info.displayswitch())
        showTimeLine(card, timeLineOf(info));
}

// This card has nothing that changes, but the table needs a function for each entry.
void processShiLianYing(Sprite&, const wire::PVEInfo&) {}

void processDefence(Sprite& card, const wire::PVEInfo& info) {
    if (admits(card, GlobalReference::defenceNeedMinLv))
        showEvent(card, info, DefenceClass::maxdefence);
}

void processNpcGroup(Sprite& card, const wire::PVEInfo& info) {
    showEvent(card, info, stagesOfAGroup);
}

// A boss that is cleared gets a different text while the event still runs. Once the event has
// ended too, the card's time line is left as it was.
void processWorldBoss(Sprite& card, const wire::PVEInfo& info) {
    if (!info.bclear())
        showTimeLine(card, timeLineOf(info));
    else if (GLOBAL::Timestamp() < info.endtime())
        showTimeLine(card, timeUntil("pveEndclearData", info.endtime()));
}

// The log entry is written before the level is checked, so an attempt that is turned away is
// logged as well.
void openDefence() {
    PlayerGuideLog::getInstance().saveOperateLog("18");
    if (const int level = GlobalReference::defenceNeedMinLv; BASE::levelNow().level < level)
        return TextTipManager::getInstance().addTip(Locales::Get("qv_defence_lv_less", positional(level)));
    DefenceClass::enterFromHub();
}

// One level applies to both bosses. It is checked on opening, since their cards keep the button
// whatever the level.
void openWorldBoss(const BossKind& boss) {
    if (BASE::levelNow().level < GLOBAL::worldBossNeedLevel)
        return TextTipManager::getInstance().addTip(levelNeeded(GLOBAL::worldBossNeedLevel));
    WorldBoss::open(boss);
}

// The campaign has no activity of its own and is entered with None. The lambdas capture nothing,
// which lets them be stored as plain function pointers in a constant table. Both bosses share one
// filling function and differ in the boss that they open.
constexpr PveCard pveCards[] = {
    {PveActivity::None, "zhanyi_title", "campaign", processZhanyi,
     [] { WindowManager::getInstance().openWindow(WindowManager::ZhanyiWindow); }},
    {PveActivity::Arena, "arena_title", "arena", processArena, [] { ArenaSystem::getInstance().openMainWindow(); }},
    {PveActivity::TrialCamp, "shiLianYing", "trial", processShiLianYing,
     [] { WindowManager::getInstance().openWindow(WindowManager::ShiLianYingWindow); }},
    {PveActivity::Defence, "defence_activity_title", "defence", processDefence, openDefence},
    {PveActivity::NpcGroup, "npcGroup_title", "armyGroup", processNpcGroup, NPCGroupSystem::open},
    {PveActivity::WorldBoss, "worldBoss_enterName", "siege", processWorldBoss, [] { openWorldBoss(worldBosses[0]); }},
    {PveActivity::SecondBoss, "femsuifaxisi_enterName", "citadel", processWorldBoss,
     [] { openWorldBoss(worldBosses[1]); }},
};

// The campaign is offered at all times, the arena by its lock state, and the others by the display
// switch that the server sent for their activity.
bool isOnOffer(const PveCard& card) {
    if (card.activity == PveActivity::Arena)
        return ArenaSystem::getInstance().lockState();
    return card.isCampaign() || Wnd_PVE::getPVEInfo(card.activity).displayswitch();
}

} // namespace

// Evaluated anew at each call, so a switch that has changed since shows in the next list. The
// cards are copies of the table's entries.
std::vector<PveCard> PveCard::listed() {
    std::vector<PveCard> cards;
    for (const PveCard& card : pveCards) {
        if (isOnOffer(card))
            cards.push_back(card);
    }
    return cards;
}
