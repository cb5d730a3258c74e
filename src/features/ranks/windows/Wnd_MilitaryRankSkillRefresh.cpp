#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankManager.h"
#include "features/ranks/windows/RankParts.h"
#include "features/store/BUY.h"
#include "platform/foundation/Strings.h"
#include "ranks.pb.h"

void Wnd_MilitaryRankSkillRefresh::excuteBeforeOpen() {
    MilitaryRankManager::skillRefreshWindow = this;
    SkillRollWindow::excuteBeforeOpen();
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
    const bool isForExploit = price.currency == RankCurrency::Exploit;
    if (price.amount <= (isForExploit ? MilitaryRankManager::exploit : BASE::_credits))
        return true;
    const TextValues credits = positional(platform::trim(Locales::Get("credits_label")));
    if (isForExploit)
        tellInBox("military_rank_skill", Locales::Get("military_rank_txt6"));
    else
        GLOBAL::Message(Locales::Get("no_credits_to_pay", credits),
                        {.button = Locales::Get("btn_buy_credits", credits), .action = [] { BUY::Show(); }});
    return false;
}
