#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"

#include "core/global/GameClock.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/windows/RankParts.h"
#include "features/store/BUY.h"
#include "ranks.pb.h"

void Wnd_MilitaryRankSkillRefresh::excuteBeforeOpen() {
    MilitaryRankManager::skillRefreshWindow = this;
    SkillRollWindow::excuteBeforeOpen();
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, [this] {
        // What is rolled and paid for goes with its pool, so the new one waits until the player has chosen.
        _nextPool.follow(GLOBAL::Timestamp() >= _poolEnd && isDecided(), [this] { renew(); });
    });
}

void Wnd_MilitaryRankSkillRefresh::updateSkillsList(SkillPool pool) {
    _poolEnd = GLOBAL::Timestamp() + pool.secondsLeft;
    SkillRollWindow::updateSkillsList(std::move(pool));
}

void Wnd_MilitaryRankSkillRefresh::showRefreshResult(int skill) {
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

RankPrice Wnd_MilitaryRankSkillRefresh::resetPrice() const {
    return priceAfter(_pool.resets, AssetManager::table<SkillPoolPrice>());
}

bool Wnd_MilitaryRankSkillRefresh::mayPay(RankPrice price) const {
    if (price.currency != RankCurrency::Exploit)
        return BUY::checkCredits(price.amount);
    if (price.amount <= MilitaryRankManager::exploit)
        return true;
    tellInBox("military_rank_skill", Locales::Get("military_rank_txt6"));
    return false;
}

/// The day's rolls are counted in the player's record, which has to be there before the pool shows the next price.
void Wnd_MilitaryRankSkillRefresh::renew() const {
    CommunicateWatcher::renewPrestige();
    CommunicateWatcher::requestPool(_pool.slot, PoolOrder::Fetch);
}
