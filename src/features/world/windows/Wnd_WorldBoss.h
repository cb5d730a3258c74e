#pragma once

#include "features/world/BossExchanges.h"
#include "features/world/rules/WorldBosses.h"
#include "features/world/windows/BossHealthBar.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/ItemContainerScroll.h"
#include "ui/controls/Tabs.h"

namespace wire {
class RseUpdateHpInfo;
class RseUpdateWaitUsers;
class RseWorldBossActivity;
} // namespace wire

/// One world boss: its health, who has hurt it most, who waits to attack it, and the player's own turn. It is opened
/// with an `RseWorldBossActivity`, and keeps itself up to date.
class Wnd_WorldBoss : public Wnd_Base {
public:
    Wnd_WorldBoss();
    /// Null while it is closed, or shows another boss than the one that a message names.
    static Wnd_WorldBoss* showing(const std::string& npcId);

    void closeByPlayer() override;

    // What the server tells.

    void setBossHp(const std::string& figure);
    void updataBossHp(const wire::RseUpdateHpInfo& ranking);
    void updateWaitedPalyers(const wire::RseUpdateWaitUsers& list);
    void setfirstKillTower(const std::string& name) { field("TowerFirstKillTx").setText(name); }
    void setlastKiller(const std::string& name) { field("lastAttackTx").setText(name); }
    void setAwardBtn(BossRewardState state);
    /// The boss has fallen, or its time is up.
    void endChallenges();

private:
    struct Waiting {
        std::string name;
        int seconds = 0;
    };

    void excuteBeforeOpen() override;
    void showRound(const wire::RseWorldBossActivity& state);
    void connectButtons();
    void tick();

    void askForRanking() const;
    void showRanking(const auto& answer);
    void takeWaiting(const auto& players);
    void countDownWaiting();
    /// Asks who waits for his next attack.
    void upDateWaitUsersTrans() const { CommunicateWatcher::requestWaitingPlayers(_boss); }

    void setSelfTime(int seconds);
    void showOwnTurn();
    void setChallengeBtn();
    double resetPrice() const { return bossCooldownPrice(buyCdNeedMoneyNum, _shownTime); }
    void buyOffCooldown();
    void challenge() const;

    BossKind _boss;
    double centerHp = 0;
    int buyCdNeedMoneyNum = 0; ///< credits for a minute
    bool bopen = true;         ///< the boss can be challenged
    int selfTimes = 0;         ///< of the cooldown: what the next tick shows
    int _shownTime = 0;
    int _ticks = 0;
    std::vector<Waiting> _waiting;

    BossHealthBar _health{material()};
    ItemContainerScroll& _waitingRows = ItemContainerScroll::Init(part("waitedPlayerContainer"));
    Tabs _tabs{material(), {"label_1", "label_2"}, [this](int) { askForRanking(); }};
};
