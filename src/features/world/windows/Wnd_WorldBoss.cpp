/*
 * Runs the window of a world boss: its health, two damage rankings, the queue of waiting players,
 * and the player's own cooldown and reward. Opening reads the server's state from the window's
 * arguments and fills everything from it; afterwards the tick counts down locally and asks the
 * server for fresh figures at fixed intervals. Answers enter through the update methods, which
 * redraw their own part. The challenge buttons depend on both the open flag and the shown
 * cooldown, so a change to either must be followed by setChallengeBtn.
 */
#include "features/world/windows/Wnd_WorldBoss.h"

#include "base/yard/Loading.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/Fights.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/TutorialProgress.h"
#include "features/world/WorldBoss.h"
#include "features/world/windows/Wnd_PVE.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/WindowManager.h"
#include "world.pb.h"

using namespace platform;

namespace {

constexpr int bossRankingRows = 10;
constexpr int secondsBetweenRankings = 60, secondsBetweenHealths = 6;

// Figures arrive as text; one that cannot be parsed counts as 0.
double valueOfFigure(const std::string& figure) {
    return parseNumber(figure).value_or(0);
}

/// "25 (2.50%)"
std::string withShare(const std::string& figure, double whole) {
    // Worked in hundredths of a percent: 25 of 1,000 gives 250, split into 2 and 50. A whole of
    // zero gives a share of 0 instead of a division by zero, and abs keeps a minus sign out of the
    // decimals.
    const double damage = valueOfFigure(figure);
    const std::int64_t hundredths = whole > 0 ? wholePart(std::round(damage / whole * 10'000)) : 0;
    return GLOBAL::FormatNumber(damage) + Locales::joint("(") + std::to_string(hundredths / 100) + "." +
           GLOBAL::DoubleDigit(std::abs(hundredths % 100)) + "%)";
}

void fillBossRow(Sprite& row, const std::string& place, const std::string& name, const std::string& value) {
    row.get<TextField>("txt_guildname").setText(place);
    row.get<TextField>("txt_guildbossname").setText(name);
    row.get<TextField>("contribute_tf").setText(value);
}

// A count below zero is shown as zero.
std::string cooldownText(int seconds) {
    return GLOBAL::toColonTime(std::max(seconds, 0), {.hours = false});
}

} // namespace

Wnd_WorldBoss::Wnd_WorldBoss() : Wnd_Base({.windowClassName = "worldBossUi"}) {}

Wnd_WorldBoss* Wnd_WorldBoss::showing(const std::string& npcId) {
    auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_WorldBoss>(WindowManager::WorldBossWindow);
    // An empty id accepts whichever boss is on show; otherwise an open window for another boss
    // counts as none, so its figures are not mixed up.
    return window && (npcId.empty() || npcId == window->_boss.id()) ? window : nullptr;
}

void Wnd_WorldBoss::closeByPlayer() {
    if (TUTORIAL::_completed)
        WorldBoss::inWorldBossState = false;
    Wnd_Base::closeByPlayer();
}

// ---- The lists, which come in two kinds of record with the same fields ----

void Wnd_WorldBoss::showRanking(const auto& answer) {
    // The first tab measures damage against the boss's total health, the other against centerHp.
    // Both must be set before a ranking is drawn.
    const double whole = _tabs.chosen() == 1 ? _health.total() : centerHp;
    // All rows are written each time, so a shorter ranking blanks what a longer one left behind.
    for (int index = 0; index < bossRankingRows; ++index) {
        Sprite& row = part<Sprite>("playerMc" + std::to_string(index));
        if (index < answer.rankusers_size())
            fillBossRow(row, std::to_string(index + 1), answer.rankusers(index).username(),
                        withShare(answer.rankusers(index).damage(), whole));
        else
            fillBossRow(row, "", "", "");
    }
    fillBossRow(part<Sprite>("me"), std::to_string(answer.rank()), BASE::_baseName,
                withShare(answer.selfdamage(), whole));
}

void Wnd_WorldBoss::takeWaiting(const auto& players) {
    _waiting.clear();
    for (const auto& player : players)
        _waiting.push_back({player.username(), player.cdtime()});
    // The rows look up _waiting by index when they are filled, so a refresh shows the seconds as
    // they stand then.
    _waitingRows.setCards({.symbol = "waitItemMc",
                           .count = int(_waiting.size()),
                           .gap = {0, 5},
                           .fill = [this](MovieClip& row, int index) {
                               fillBossRow(row, std::to_string(index + 1), _waiting.at(index).name,
                                           cooldownText(_waiting.at(index).seconds));
                           }});
    part("nobodyWaits").setVisible(_waiting.empty());
}

// ---- Opening, and each second ----

void Wnd_WorldBoss::excuteBeforeOpen() {
    const auto state = arguments<wire::RseWorldBossActivity>();
    const BossKind* boss = findBoss(state.npcid());
    // An unknown boss id closes the window before any of the world boss state is set.
    if (!boss)
        return closeWindow();
    _boss = *boss;
    GLOBAL::worldBossFlag = _boss.number;
    WorldBoss::inWorldBossState = true;
    const wire::PVEInfo event = Wnd_PVE::getPVEInfo(_boss.activity);
    // For this activity totalpass serves as the centre's health and currank as the figure kept for
    // the cooldown price. Negative values become 0.
    centerHp = std::max(event.totalpass(), 0);
    buyCdNeedMoneyNum = std::max(event.currank(), 0);

    field("_title").setText(Locales::Get("wBossTitle" + _boss.id()));
    field("totelHpNumName").setText(Locales::Get("wBosstotelHpNumName" + _boss.id()));
    part<MovieClip>("portrait").gotoAndStop(_boss.number);
    // Chosen before showRound, because the ranking drawn there depends on the current tab.
    _tabs.choose(1);
    showRound(state);
    connectButtons();
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, &Wnd_WorldBoss::tick);
}

// The order matters: bopen is set before setSelfTime, which sets the buttons from it, and the
// total health before showRanking, which computes shares from it.
void Wnd_WorldBoss::showRound(const wire::RseWorldBossActivity& state) {
    bopen = state.bopen();
    _health.setTotal(valueOfFigure(state.totalhp()));
    setBossHp(state.lefthp());
    setAwardBtn(BossRewardState{state.reward()});
    setfirstKillTower(state.firstkilltoweruser());
    setlastKiller(state.destroycenteruser());
    setSelfTime(state.cdtime());
    showRanking(state);
    takeWaiting(state.waitusers());
}

void Wnd_WorldBoss::connectButtons() {
    onClick("closeBtn", &Wnd_WorldBoss::closeByPlayer);
    onClick("challengeBtn", [this] { challenge(); });
    onClick("resetTimeBtn", &Wnd_WorldBoss::buyOffCooldown);
    onClick("giftBtn", [this] { CommunicateWatcher::requestRewardInfo(_boss); });
    onClick("bangzhu_bt", [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("wBossHelpInfoTitle"), Locales::Get("wBossHelpInfoContent"),
                                               LongTextArguments::Kind::Html);
    });
}

void Wnd_WorldBoss::tick() {
    // The value is shown before it is lowered: from 2, the ticks show 2, 1 and 0. The counter then
    // stands at -1 and this step rests until a new cooldown is set.
    if (selfTimes >= 0) {
        _shownTime = selfTimes--;
        showOwnTurn();
    }
    // One tick is one second, so the ranking is asked for at multiples of 60 and the health at
    // multiples of 6; at tick 60 both requests go out.
    if (_ticks % secondsBetweenRankings == 0)
        askForRanking();
    if (_ticks % secondsBetweenHealths == 0)
        CommunicateWatcher::requestRemainingHealth(_boss);
    ++_ticks;
    countDownWaiting();
}

void Wnd_WorldBoss::askForRanking() const {
    CommunicateWatcher::requestRanking(_boss, _tabs.chosen() == 1 ? BossRanking::WholeBase : BossRanking::Centre);
}

void Wnd_WorldBoss::countDownWaiting() {
    // Drawn before the subtraction, so the rows show the count that is about to be lowered.
    _waitingRows.refresh();
    for (Waiting& player : _waiting)
        player.seconds = std::max(player.seconds, 1) - 1;
    // Looks at the front of the queue alone, and repeats each second for as long as a zero stands
    // there.
    if (!_waiting.empty() && _waiting.front().seconds == 0)
        upDateWaitUsersTrans();
}

// ---- What the server tells ----

void Wnd_WorldBoss::setBossHp(const std::string& figure) {
    _health.setBossHp(valueOfFigure(figure));
}

void Wnd_WorldBoss::updataBossHp(const wire::RseUpdateHpInfo& ranking) {
    showRanking(ranking);
}

void Wnd_WorldBoss::updateWaitedPalyers(const wire::RseUpdateWaitUsers& list) {
    takeWaiting(list.waitusers());
}

// The button works in the Ready state alone. Its caption changes just for Claimed, so a reward not
// yet ready reads the same as a ready one.
void Wnd_WorldBoss::setAwardBtn(BossRewardState state) {
    part<Button>("giftBtn").setEnabled(state == BossRewardState::Ready);
    field("giftBtn_tf")
        .setText(state == BossRewardState::Claimed ? Locales::Get("wBossHadgiftBtn_tf")
                                                   : Locales::Get("wBossgiftBtn_tf"));
}

void Wnd_WorldBoss::endChallenges() {
    bopen = false;
    setChallengeBtn();
}

// While challenges are open, one button is on at a time: with 40 seconds left the cooldown can be
// bought off, at 0 the boss can be challenged. Once they end, both are off.
void Wnd_WorldBoss::setChallengeBtn() {
    part<Button>("challengeBtn").setEnabled(bopen && _shownTime <= 0);
    part<Button>("resetTimeBtn").setEnabled(bopen && _shownTime > 0);
}

// ---- The player's own turn ----

void Wnd_WorldBoss::setSelfTime(int seconds) {
    // Both counters start equal, so after setting 5 the first tick shows 5 once more and the next
    // one 4.
    selfTimes = _shownTime = seconds;
    showOwnTurn();
}

void Wnd_WorldBoss::showOwnTurn() {
    field("time_tf").setText(cooldownText(_shownTime));
    field("resetTimeTx").setText(GLOBAL::FormatNumber(resetPrice()));
    setChallengeBtn();
}

void Wnd_WorldBoss::buyOffCooldown() {
    // The cooldown changes when the answer arrives and takes the seconds given there, instead of
    // being assumed to be zero after paying.
    CommunicateWatcher::requestEndOfCooldown(_boss, wholePartInt(resetPrice()), this, [this](int secondsLeft) {
        setSelfTime(secondsLeft);
        upDateWaitUsersTrans();
    });
}

void Wnd_WorldBoss::challenge() const {
    // The boss's base is loaded only if setOut agrees; otherwise the window stays as it is.
    if (ATTACK::setOut(ATTACK::Kind::WorldBoss, _boss.id(), Locales::Get("worldBossName" + _boss.id())))
        BASE::LoadBase(_boss.id(), Mode::WmView);
}
