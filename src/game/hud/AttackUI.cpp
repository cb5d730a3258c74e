/*
 * Shows the state of an attack on one sheet whose parts are found by name. setTotalResVisible sets
 * up the view for scouting and setAllAiPanelVisible the one for battle; both go through showParts,
 * which first shows what the kind of fight has and then hides what the stage or a contest does not
 * need. From then on Update renews the amounts and the countdown, with setTotalResNum choosing
 * between loot and guild stakes. The amounts are read afresh from global state at each refresh.
 */
#include "game/hud/AttackUI.h"

#include "base/yard/Damage.h"
#include "base/yard/Placing.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/UIManager.h"
#include "buildings/BuildingBase.h"
#include "core/GlobalConsts.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "features/guild/GuildAttack.h"
#include "features/guild/GuildCfg.h"
#include "game/hud/HudButtons.h"
#include "platform/text/TextField.h"
#include "ui/effects/ButtonEffect.h"

#include <algorithm>
#include <array>

using namespace platform;

namespace {

constexpr int lastMinute = 60;

// The first part stands in both stages, the second in battle alone. The two pairs share no name,
// so one kind can be hidden and the other shown without undoing each other.
std::array<const char*, 2> partsOf(AttackUI::Type type) {
    if (type == AttackUI::Type::General)
        return {"loot", "own"};
    return {"stakes", "gains"};
}

std::string boldTime(int seconds) {
    return "<b>" + GLOBAL::ToTime(seconds, {.brief = true}) + "</b>";
}

// The cases are tried in order. In the arena or against the world boss, the time left for sending
// troops goes before the battle's own countdown until the attack starts.
std::string countdownText() {
    if ((GlobalReference::isArenaAttack() || GLOBAL::worldBossState()) && !GLOBAL::attackTickStart)
        return Locales::Get("arena_SendArmyCount", positional(boldTime(ATTACK::sendArmyCount)));
    if (ATTACK::_countdown > lastMinute)
        return boldTime(ATTACK::_countdown);
    // Red from 60 seconds down to 1: 61 is still plain, and 0 or less gives the text for a battle
    // that is over.
    if (ATTACK::_countdown > 0)
        return "<font color=\"#FF0000\">" + boldTime(ATTACK::_countdown);
    return "<b>" + Locales::Get("attack_ui_over") + "</b>";
}

// A building still being placed is cancelled before the yard is left. The battle view can also
// stand outside an attack mode, where there is no attack to end and the base is loaded instead.
void retreat() {
    if (GLOBAL::_newBuilding)
        GLOBAL::_newBuilding->Cancel();
    if (isAttack(GLOBAL::_mode))
        ATTACK::End();
    else
        BASE::LoadBase();
    UIManager::clear();
}

} // namespace

// Counters and gauges are bound to their children once, here, so these paths must match the names
// in the sheet.
AttackUI::AttackUI()
    : HudSheet("AttackUI"), _metalLeft(get<TextField>("loot.metal.total")), _oilLeft(get<TextField>("loot.oil.total")),
      _ownMetal(get<Sprite>("own.tR1"), "hud_attack_cap"), _ownOil(get<Sprite>("own.tR2"), "hud_attack_cap") {
    onTapAfterTutorial(get("returnBtn"), retreat);
}

void AttackUI::setTotalResVisible() {
    showParts(Stage::Scouting);
    setTotalResNum();
}

void AttackUI::setAllAiPanelVisible() {
    showParts(Stage::Battle);
    // Fills in the numbers at once instead of leaving them until the next second. Outside an
    // attack they are left as they are.
    if (isAttack(GLOBAL::_mode))
        Update();
}

void AttackUI::setTimeTickVisible(bool visible) {
    get("clock").setVisible(visible);
}

void AttackUI::setTotalResNum() {
    if (isHome())
        return;
    // The guild fight is tested first. In any other contest neither branch runs, as there is
    // nothing to take.
    if (GlobalReference::isGuildAttack())
        showGuildStakes();
    else if (!ATTACK::isContest())
        showLoot();
}

// The countdown is written even while the clock is hidden, so it is up to date when
// setTimeTickVisible shows it.
void AttackUI::Update() {
    if (!ATTACK::isContest())
        showOwnStores();
    setTotalResNum();
    get<TextField>("clock.tTime").setHtmlText(countdownText());
}

// The order matters: setAttackUIType makes both parts of the fight visible, and the lines after it
// take away again what should not be seen.
void AttackUI::showParts(Stage stage) {
    const bool isBattle = stage == Stage::Battle;
    setAttackUIType(GlobalReference::isGuildAttack() ? Type::GuildAttack : Type::General);
    if (ATTACK::isContest())
        HideAttackUI();
    // One of these belongs to each kind of fight, so scouting keeps just loot or stakes, whichever
    // applies.
    if (!isBattle)
        for (const char* ofBattle : {"own", "gains"})
            get(ofBattle).setVisible(false);
    get("returnBtn").setVisible(isBattle);
    // Hidden in both stages; the caller turns the clock on separately.
    setTimeTickVisible(false);
}

// Hides the other kind's parts before showing its own. The note about full stores starts hidden
// and is left to showOwnStores.
void AttackUI::setAttackUIType(Type type) {
    HideAttackUI(type == Type::General ? Type::GuildAttack : Type::General);
    for (const char* part : partsOf(type))
        get(part).setVisible(true);
    get("own.txt_toomushres").setVisible(false);
}

void AttackUI::HideAttackUI(Type type) {
    for (const char* part : partsOf(type))
        get(part).setVisible(false);
}

// Against a fixed prize the loot counts to zero, whatever getTotalTookResource would give. An icon
// flashes only when countTo returns true for its amount.
void AttackUI::showLoot() {
    const bool holdsNothing = ATTACK::terms().gain == ATTACK::Gain::FixedPrize;
    const MetalAndOil loot = holdsNothing ? MetalAndOil{} : BASE::getTotalTookResource();
    if (_metalLeft.countTo(loot.r1))
        ButtonEffect::flash(get("loot.metal.flash"));
    if (_oilLeft.countTo(loot.r2))
        ButtonEffect::flash(get("loot.oil.flash"));
}

void AttackUI::showGuildStakes() {
    const GuildEnemyInfo& enemy = GlobalReference::guildEnemyInfo;
    // Before the attack the shares are the default ones; during it they follow the damage done so
    // far. Both sides' figures come from this one object, so they belong to the same moment.
    const GuildCombatShares shares =
        isAttack(GLOBAL::_mode) ? guildCfg().sharesAt(BASE::GetPercentDamaged()) : GuildCombatShares{};
    const auto show = [this](std::string_view path, std::int64_t amount) {
        get<TextField>(path).setText(GLOBAL::FormatNumber(amount));
    };
    show("stakes.txt_honornum", shares.leftToDefender(enemy.r1));
    show("stakes.txt_contrinum", shares.leftToDefender(enemy.r2));
    show("gains.txt_myhonornum", shares.wonByAttacker(enemy.r1));
    show("gains.txt_mycontrinum", shares.wonByAttacker(enemy.r2));
    // The most that can be won is the enemy's whole amount, and does not depend on the damage.
    GlobalFunction::setTextByKey(&get<TextField>("gains.txt_maxrobhonor"), "qv_guild_max_get", enemy.r1);
    GlobalFunction::setTextByKey(&get<TextField>("gains.txt_maxrobcontri"), "qv_guild_max_get", enemy.r2);
}

void AttackUI::showOwnStores() {
    const bool isCampaign = ATTACK::kind() == ATTACK::Kind::Campaign;
    bool isAnyFull = false;
    const auto show = [&](Gauge& gauge, std::int64_t amount, std::int64_t cap) {
        if (gauge.show(amount, cap))
            ButtonEffect::flash(gauge.artwork().get("flash"));
        // Only a campaign warns of full stores. There 5000 of 5000 turns red and shows the note,
        // while in another attack the same amount stays white.
        const bool isFull = isCampaign && amount >= cap;
        gauge.amountField().setTextColor(isFull ? GlobalConsts::COLOR_RED : GlobalConsts::COLOR_WHITE);
        // Gathers the result over both calls, so one full store is enough for the note even if the
        // other has room.
        isAnyFull |= isFull;
    };
    show(_ownMetal, GLOBAL::_resources.r1, GLOBAL::_resources.r1max);
    show(_ownOil, GLOBAL::_resources.r2, GLOBAL::_resources.r2max);
    get("own.txt_toomushres").setVisible(isAnyFull);
}
