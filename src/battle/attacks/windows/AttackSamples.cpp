/*
 * Registers four ready-made results, so that the attack window can be looked at without a battle.
 * Each sample fills an AttackOutcome with fixed numbers and goes through showResult; the gem trial
 * also feeds a made-up server answer to the window.
 */
#include "battle.pb.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/windows/Popup_attackend.h"
#include "core/text/Locales.h"
#include "features/store/BagInfo.h"
#include "ui/PopupQueue.h"
#include "ui/samples/Samples.h"

namespace {

// The local pointer ends here, so the returned reference relies on the queue keeping its own share
// of the window.
Popup_attackend& showResult(const AttackOutcome& outcome) {
    const auto window = std::make_shared<Popup_attackend>(outcome);
    POPUPS::Push(window);
    return *window;
}

void showVictory() {
    showResult({.isWon = true, .damage = 74, .gains = {184'250, 121'900}, .verdict = Locales::getMsg("attackend_won")});
}

void showDefeat() {
    showResult({.damage = 31,
                .gains = {12'400, 3'150},
                .headline = "Hill 112" + Locales::Get("zhanyi_shibai"),
                .verdict = Locales::getMsg("attackend_wmattack_failed")});
}

// No gains are set, because the window hides the metal and oil block for this kind.
void showGuildWarResult() {
    showResult(
        {.isWon = true, .kind = ATTACK::Kind::GuildWar, .damage = 58, .verdict = Locales::getMsg("attackend_won")});
}

void showGemTrialResult() {
    wire::RseAttack answer;
    // With another battle type showRewards would stop after the festival finds.
    answer.set_battletype(Popup_attackend::gemTrialResult);
    answer.set_metal(60'000);
    answer.set_oil(45'000);
    answer.set_word2num(2);
    answer.set_snowball(12);
    wire::ItemInfo& prize = *answer.add_items();
    prize.set_itemid(ItemId::stormAttackCard);
    prize.set_itemcnt(2);
    showResult({.isWon = true, .damage = 100, .verdict = Locales::getMsg("attackend_wmattack_won")})
        .showRewards(answer);
}

const Samples attackSamples{
    Sample::onVeteran("attackResult", showVictory),
    {"attackResult.defeat", showDefeat},
    Sample::onVeteran("attackResult.guildWar", showGuildWarResult),
    Sample::onVeteran("attackResult.gemTrial", showGemTrialResult),
};

} // namespace
