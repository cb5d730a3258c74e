/*
 * Supplies the figures that the shared roll window asks for when the skill of one rank slot is
 * rolled: the current skill, the rolls so far, both prices and whether the player can pay. On
 * opening it registers itself with MilitaryRankManager before the base class opens.
 */
#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/windows/RankParts.h"
#include "features/store/BUY.h"
#include "ranks.pb.h"

void Wnd_MilitaryRankSkillRefresh::excuteBeforeOpen() {
    MilitaryRankManager::skillRefreshWindow = this;
    SkillRollWindow::excuteBeforeOpen();
}

void Wnd_MilitaryRankSkillRefresh::showRefreshResult(int skill) {
    // A skill that placeOf finds nothing for brings up a box, but the result still goes on to the
    // base class.
    if (!placeOf(skill))
        tellInBox("military_rank_skill", Locales::Get("military_rank_txt28"));
    SkillRollWindow::showRefreshResult(skill);
}

int Wnd_MilitaryRankSkillRefresh::currentSkill() const {
    return MilitaryRankManager::skillIn(_pool.slot);
}

int Wnd_MilitaryRankSkillRefresh::rollsSoFar() const {
    return MilitaryRankManager::getUserMilitaryData().armymoneynum();
}

RankPrice Wnd_MilitaryRankSkillRefresh::rollPrice() const {
    return priceAfter(rollsSoFar(), AssetManager::table<SkillRollPrice>());
}

// The reset price follows the count kept in the pool, while the roll price follows the player's
// military data.
RankPrice Wnd_MilitaryRankSkillRefresh::resetPrice() const {
    return priceAfter(_pool.resets, AssetManager::table<SkillPoolPrice>());
}

bool Wnd_MilitaryRankSkillRefresh::mayPay(RankPrice price) const {
    // Only an Exploit price is compared here, and an equal amount is enough; BUY answers for other
    // currencies.
    if (price.currency != RankCurrency::Exploit)
        return BUY::checkCredits(price.amount);
    if (price.amount <= MilitaryRankManager::exploit)
        return true;
    tellInBox("military_rank_skill", Locales::Get("military_rank_txt6"));
    return false;
}
