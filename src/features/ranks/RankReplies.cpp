// What the answers about ranks, feasts, rank skills and the marshal skill change, and which windows they refresh.
#include "features/ranks/RankReplies.h"

#include "base/QUESTS.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/windows/RankParts.h"
#include "features/ranks/windows/Wnd_MarshalSkill.h"
#include "features/ranks/windows/Wnd_MilitaryFeast.h"
#include "features/ranks/windows/Wnd_MilitaryRank.h"
#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"
#include "features/ranks/windows/Wnd_marshalSkillReset.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// True, and the player is told, if the code is a refusal.
bool tellsOfRefusal(int err) {
    // The code itself selects the text, so this serves the answers whose codes count the rank
    // texts.
    if (err != 0)
        tellInBox("military_rank", refusalText("military_rank_err", err));
    return err != 0;
}

bool tellsOfMarshalRefusal(int err) {
    // The place in this list is the number of the text: NoExploit shows `marshal_error_0`,
    // NoCredits `marshal_error_1`, RankTooLow `marshal_error_2`. Changing the order changes what
    // the player reads.
    constexpr MarshalRefusal byText[] = {MarshalRefusal::NoExploit, MarshalRefusal::NoCredits,
                                         MarshalRefusal::RankTooLow};
    if (const auto* known = std::ranges::find(byText, MarshalRefusal{err}); known != std::end(byText))
        TextTipManager::getInstance().addTip(Locales::Get("marshal_error_" + std::to_string(known - byText)));
    // A refusal that is not in the list shows no tip, but still counts as one for the caller.
    return err != 0;
}

// Replaces the whole marshal skill, so a caller that changes one of the two numbers must pass the
// other as it was.
void setOwnMarshal(int skill, int combination) {
    wire::MarshalSkill marshal;
    marshal.set_skillid(skill);
    marshal.set_coneffectid(combination);
    MilitaryRankManager::setMarshalAndCombinationData(BASE::home, marshal);
}

// An open window takes the new pool in place; otherwise one is opened with the pool as its
// parameter.
template <class Window>
void showPool(const Weak<Window>& window, WindowManager::Name name, const SkillPool& pool) {
    if (window)
        window->updateSkillsList(pool);
    else
        WindowManager::getInstance().openWindow(name, pool);
}

void recordPromotion(int rank) {
    // The history entry is made on the client, with the game's clock, since the answer handled
    // here supplies just the rank.
    MilitaryRankManager::changeOwnRecord([rank](wire::Prestige& record) {
        record.set_armyrank(rank);
        wire::PrestigeHistory& promotion = *record.add_history();
        promotion.set_militaryrank(rank);
        promotion.set_time(static_cast<std::int32_t>(GLOBAL::Timestamp()));
    });

    if (const MilitaryRankData* row = MilitaryRankData::getRankDataByLevel(rank))
        TextTipManager::getInstance().addTip(Locales::Get("military_rank_txt25", positional(row->name)));
    // Comes after the record has changed, so the panels are drawn with the new rank.
    if (MilitaryRankManager::rankWindow)
        MilitaryRankManager::rankWindow->updatePanels();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

} // namespace

void MilitaryRankManager::openMilitaryRankWindow() {
    // Away from home nothing is asked, and so no window opens.
    if (isHome())
        CommunicateWatcher::requestPrestige();
}

void MilitaryRankManager::tick() {
    if (feastWidnow)
        feastWidnow->updateTimeStr();
}

// ---- The rank ----

void MilitaryRankManager::rseGetPrestige_hd(const wire::RseGetPrestige& answer) {
    // An answer without a record stores an empty one, so the window still opens and the player
    // counts as rank 1.
    setUserMilitaryData(BASE::home, answer.has_prestigeinfo() ? &answer.prestigeinfo() : nullptr);
    if (rankWindow)
        rankWindow->updatePanels();
    else
        WindowManager::getInstance().openWindow(WindowManager::MilitaryRankWindow);
}

void MilitaryRankManager::rsePrestigeRankUp_hd(const wire::RsePrestigeRankUp& answer) {
    constexpr auto timeToAdmireIt = 4s;
    if (tellsOfRefusal(answer.err()))
        return;
    const int rank = answer.rank();
    // During the tutorial the rank is set at once instead of waiting for the effect, and an open
    // window closes itself after four seconds. The history entry still comes from
    // `recordPromotion`, which sets the same rank again.
    if (!TUTORIAL::_completed) {
        changeOwnRecord([rank](wire::Prestige& record) { record.set_armyrank(rank); });
        if (Wnd_MilitaryRank* window = rankWindow.get())
            Clock::after(timeToAdmireIt, window, [window] { window->closeWindow(); });
    }
    // Passes the rank from the answer, because after the tutorial the record still holds the old
    // one at this point.
    QUESTS::Check("militaryRankLevel", rank);
    // An open window gets the recording as a callback along with its effect; without a window it
    // happens right away. The rank is captured by value, so the callback does not depend on the
    // answer still being there.
    if (rankWindow)
        rankWindow->showRankUpEffect(rank, [rank] { recordPromotion(rank); });
    else
        recordPromotion(rank);
}

void MilitaryRankManager::rsePrestigeFeast_hd(const wire::RsePrestigeFeast& answer) {
    if (tellsOfRefusal(answer.err()))
        return;
    TextTipManager::getInstance().addTip(Locales::Get("military_rank_txt24", positional(answer.money())));
    // The record has to change before the window is refreshed below. It takes the server's time
    // and count as they are and adds nothing itself.
    changeOwnRecord([&](wire::Prestige& record) {
        record.set_feasttime(answer.time());
        record.set_feasttimes(answer.feasttimes());
    });
    if (feastWidnow) {
        feastWidnow->updateCountStr();
        feastWidnow->updateTimeStr();
    }
}

// ---- Rank skills ----

void MilitaryRankManager::rseOpenBag_hd(const wire::RseOpenBag& answer) {
    if (tellsOfRefusal(answer.err()))
        return;
    changeOwnRecord([&](wire::Prestige& record) {
        // A slot that has just been opened has no entry yet, and `skillIn` gives 0 for it. The new
        // entry brings its first skill.
        wire::PrestigeSkill& slot = *record.add_prestigeskill();
        slot.set_grid(answer.bag());
        slot.set_skillid(answer.skill());
    });
    if (rankWindow)
        rankWindow->updateSkillPanel();
}

void MilitaryRankManager::rseGetPrestigeSkillList_hd(const wire::RseGetPrestigeSkillList& answer) {
    const PoolOrder order{answer.opid()};
    // The refusal is checked first, so the player is told even if the order's number is unknown.
    // An unknown order without a refusal is dropped silently.
    if (tellsOfRefusal(answer.err()) || (order != PoolOrder::Fetch && order != PoolOrder::Reset))
        return;
    // Leaves out the number of rolls, which the marshal's pool does carry; for rank skills the
    // count is in the own record.
    showPool(skillRefreshWindow, WindowManager::MilitaryRankSkillRefreshWindow,
             {.slot = answer.bagid(),
              .skills = {answer.skillid().begin(), answer.skillid().end()},
              .resets = answer.resetnum(),
              .secondsLeft = answer.time()});
}

void MilitaryRankManager::rseGetPrestigeSkill_hd(const wire::RseGetPrestigeSkill& answer) {
    if (tellsOfRefusal(answer.err()))
        return;
    // A roll is an offer: it raises the count in the record by one and shows the skill, but the
    // slot keeps its old skill until the answer to a take.
    if (RollOrder{answer.flag()} == RollOrder::Roll) {
        changeOwnRecord([](wire::Prestige& record) { record.set_armymoneynum(soundCount(record.armymoneynum()) + 1); });
        if (skillRefreshWindow)
            skillRefreshWindow->showRefreshResult(answer.skill());
    } else if (RollOrder{answer.flag()} == RollOrder::Take) {
        changeOwnRecord([&](wire::Prestige& record) {
            // Looks for the slot by its number, as entries need not stand in slot order. If the
            // record has no such slot, nothing in it changes.
            for (wire::PrestigeSkill& slot : *record.mutable_prestigeskill()) {
                if (slot.grid() == answer.bag())
                    slot.set_skillid(answer.skill());
            }
        });
        if (rankWindow)
            rankWindow->updateSkillPanel();
        if (skillRefreshWindow)
            skillRefreshWindow->updateInfo();
    }
}

// ---- The marshal skill ----

void MilitaryRankManager::rseOpenMarshalSkill_hd(const wire::RseOpenMarshalSkill& answer) {
    // A refusal leaves before anything is stored or opened.
    if (tellsOfMarshalRefusal(answer.err()))
        return;
    setOwnMarshal(answer.skill(), answer.comeffect());
    WindowManager::getInstance().openWindow(WindowManager::MilitaryRankWindow);
    // Asked after the window has been opened, as a window enters itself here when it opens.
    if (rankWindow)
        rankWindow->updataMarshalSkill();
}

/// A refusal, too, brings the pool as it is.
void MilitaryRankManager::rseGetMarshalSkillList_hd(const wire::RseGetMarshalSkillList& answer) {
    showPool(marshalSkillRefreshWnd, WindowManager::marshalSkillRefreshPanel,
             {.slot = marshalSlot,
              .skills = {answer.skillid().begin(), answer.skillid().end()},
              .rolls = answer.extractnum(),
              .resets = answer.resetnum(),
              .secondsLeft = answer.time()});
}

void MilitaryRankManager::rseExtractReplaceSkill_hd(const wire::RseExtractReplaceSkill& answer) {
    // A refused roll or take changes nothing and shows no text here.
    if (answer.err() != 0)
        return;
    // A rolled marshal skill is just shown. The kept skill stays in force until it is taken.
    if (RollOrder{answer.flag()} == RollOrder::Roll && marshalSkillRefreshWnd)
        marshalSkillRefreshWnd->showRefreshResult(answer.skill());
    if (RollOrder{answer.flag()} != RollOrder::Take)
        return;
    // A new marshal skill comes with its own combination effect, so both numbers are replaced
    // together, before the windows below read them.
    setOwnMarshal(answer.skill(), answer.effectid());
    if (marshalSkillRefreshWnd)
        marshalSkillRefreshWnd->updateInfo();
    if (rankWindow)
        rankWindow->updataMarshalSkill();
    if (marShalWindow) {
        marShalWindow->updateMarshalSkill();
        marShalWindow->updateComEffect();
    }
}

void MilitaryRankManager::rseResetComEffect_hd(const wire::RseResetComEffect& answer) {
    const wire::MarshalSkill* marshal = getMarshalData();
    // The refusal comes first in the condition, so it is told even to a player without a marshal
    // skill. With none there is nothing to attach the new effect to.
    if (tellsOfMarshalRefusal(answer.err()) || !marshal)
        return;
    // Carries the present skill over, because `setOwnMarshal` would otherwise lose it: with skill
    // 7 and effect 2, an answer of 5 leaves skill 7 with effect 5.
    setOwnMarshal(marshal->skillid(), answer.comeffect());
    WindowManager::getInstance().openWindow(WindowManager::marshalSkillWindow);
    if (marShalWindow)
        marShalWindow->updateComEffect();
}
