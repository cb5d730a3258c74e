/*
 * Leads from the wish to attack to its beginning. The permission code of the base becomes a
 * Clearance, which holds the answer and the text to show, and orderAttack() then looks for
 * obstacles in a fixed order. Where the player must agree, the next step is the action of a
 * dialog's button, so control comes back later, and what may have changed by then is checked
 * again.
 */
#include "battle/attacks/AttackOrder.h"

#include "base/QUESTS.h"
#include "base/yard/Damage.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/guild/GuildInfoManager.h"
#include "features/store/BagInfo.h"
#include "features/world/MAPROOM.h"
#include "features/world/rules/AttackPermission.h"
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"

#include <algorithm>

namespace {

/// Whether a base may be attacked, and what the player is told first.
struct Clearance {
    // OnlyByStorm is a refusal that a storm attack can overcome.
    enum Answer { Granted, Refused, OnlyByStorm };
    Answer answer = Refused;
    std::string text;
    bool namesPlayer = false; ///< so it needs the device's font
};

struct PermissionRule {
    AttackPermission code;
    Clearance::Answer answer;
    std::string_view textKey;
    bool namesPlayer;
};

constexpr PermissionRule permissionRules[] = {
    {AttackPermission::Allowed, Clearance::Granted, "map_msg_attackfriend", true},
    {AttackPermission::AllowedWithWarning, Clearance::Granted, "high_level_attack_warning", true},
    {AttackPermission::LevelOutOfRange, Clearance::Refused, "map_msg_leveltoolow", false},
    {AttackPermission::Vengeance, Clearance::Granted, "map_msg_vengeance", false},
    {AttackPermission::DamageProtection, Clearance::OnlyByStorm, "map_msg_dp", true},
    {AttackPermission::StarterProtection, Clearance::Refused, "map_msg_sp", true},
    {AttackPermission::UnderAttack, Clearance::Refused, "map_msg_inprogress", true},
    {AttackPermission::Truce, Clearance::Refused, "map_msg_truceactive", true},
    {AttackPermission::Destroyed, Clearance::OnlyByStorm, "already_destroy_msg", false},
};

Clearance clearanceFor(const BaseObject& base) {
    // The code comes as a plain number, so it may match no row of the table.
    const auto rule = std::ranges::find(permissionRules, AttackPermission(base.attackpermitted), &PermissionRule::code);
    const bool isListed = rule != std::end(permissionRules);
    // A storm needs both a rule that allows it and an enemy base. For anyone else the same rule is
    // a plain refusal.
    const bool mayStorm = isListed && rule->answer == Clearance::OnlyByStorm && base.isenemy;
    const Clearance::Answer refusal = mayStorm ? Clearance::OnlyByStorm : Clearance::Refused;
    // The owner is the first value and the current attacker the second, whatever text is chosen.
    const TextValues names = positional(PlayerName{base.ownerName()}, PlayerName{base.attacker});

    // An owner who is online outweighs even a granting rule, yet an enemy under damage protection
    // can still be stormed.
    if (base.online)
        return {refusal, Locales::Get("player_in_the_base_msg", names), true};
    if (GLOBAL::FlagGet("attacking") == 0)
        return {Clearance::Refused, Locales::Get("map_msg_attackingdisabled")};
    // An unknown code is refused, with an empty text.
    if (!isListed)
        return {};
    // The text of this rule is meant for friends. Without a text, actOn() begins at once and asks
    // nothing.
    if (rule->code == AttackPermission::Allowed && !base.isFriend)
        return {Clearance::Granted};
    // For example, DamageProtection gives OnlyByStorm for an enemy and Refused for others, with
    // the same text.
    return {rule->answer == Clearance::Granted ? Clearance::Granted : refusal, Locales::Get(rule->textKey, names),
            rule->namesPlayer};
}

/// For the base on the map.
Clearance clearanceHere() {
    // Without a base object an empty one is judged. In modes other than View there is no
    // permission to check, so the attack is granted without a question.
    return GLOBAL::_mode == Mode::View ? clearanceFor(MAPROOM::_viewBaseObject.value_or(BaseObject{}))
                                       : Clearance{Clearance::Granted};
}

void beginAttack(BASE::StormCard card) {
    // This may run from a dialog's button, long after the question was asked, and the player may
    // no longer be looking at a base by then.
    if (!isView(GLOBAL::_mode))
        return;
    if (TUTORIAL::_completed)
        QUESTS::Increment("_attack_enemy");
    // Of the view modes, View leads to Attack and the others to WmAttack.
    BASE::BeginAttack(GLOBAL::_mode == Mode::View ? Mode::Attack : Mode::WmAttack, card);
}

// ---- The storm attack ----

/// Tells the player if there is none.
bool checkStormCard() {
    const bool hasCard = BagInfo::getInstance().canStormAttack();
    if (!hasCard)
        TextTipManager::getInstance().addTip(
            Locales::Get("stormAttack_cardNotEnough", positional(BagInfo::getStormAttackCardName())));
    return hasCard;
}

void confirmStorm() {
    // Checked before the price is shown, so that nobody is asked to pay with a card he lacks.
    if (!checkStormCard())
        return;
    const TextValues price = positional(BagInfo::StormAttackCardUse_PerTime, BagInfo::getStormAttackCardName(),
                                        BagInfo::getInstance().getStormAttackCardNum());
    const auto storm = [] {
        // Checked again on agreement, because the number of cards may have changed while the
        // dialog was open.
        if (checkStormCard())
            beginAttack(BASE::StormCard::Yes);
    };
    GLOBAL::Message(
        Locales::Get("stormAttack_ConsumeDesc", price),
        {.button = Locales::Get("stormAttack_btnDesc"), .action = storm, .leftButton = Locales::Get("btn_quxiao")});
}

// ---- From the button to the attack ----

void actOn(const Clearance& clearance) {
    const auto beginPlainly = [] { beginAttack(BASE::StormCard::No); };
    // A player's name can hold letters that an embedded font lacks, so such texts use the device's
    // font.
    const bool embedFont = !clearance.namesPlayer;
    if (clearance.answer == Clearance::Refused)
        GLOBAL::Message(clearance.text, {.embedFont = embedFont});
    else if (clearance.answer == Clearance::OnlyByStorm)
        GLOBAL::Message(clearance.text, {.button = Locales::Get("stormAttack_btnDesc"), .action = confirmStorm});
    else if (clearance.text.empty())
        beginPlainly();
    else
        GLOBAL::Message(clearance.text,
                        {.button = Locales::Get("map_attack_btn2"), .action = beginPlainly, .embedFont = embedFont});
}

bool hasTroops() {
    // The tally can hold types with a count of zero, so it is not enough that it has entries.
    return std::ranges::any_of(ATTACK::tally(), [](const auto& entry) { return entry.second > 0; });
}

bool putsProtectionAtStake(const Clearance& clearance) {
    // A granted attack of a kind other than Player does not cost the protection, so it needs no
    // warning.
    const bool isContest = clearance.answer == Clearance::Granted && ATTACK::kind() != ATTACK::Kind::Player;
    return GLOBAL::_mode == Mode::View && !isContest && GLOBAL::Timestamp() < MAPROOM::_originalBaseProtected;
}

void warnOfLostProtection(const Clearance& clearance) {
    // Called only after putsProtectionAtStake() has found the end of the protection in the future,
    // so the difference is above zero.
    const std::string timeLeft =
        GLOBAL::ToTime(MAPROOM::_originalBaseProtected - GLOBAL::Timestamp(), {.seconds = false});
    // The action keeps its own copy of the clearance, since the one in orderAttack() is gone when
    // the button is pressed.
    GLOBAL::Message(Locales::Get("protected_time_lost_warning", positional(timeLeft)),
                    {.button = Locales::Get("btn_forfeit_protection"),
                     .action = [clearance] { actOn(clearance); },
                     .title = Locales::Get("warning_title"),
                     .embedFont = !clearance.namesPlayer});
}

} // namespace

void WarnDestroyed() {
    GLOBAL::Message(Locales::Get("already_destroy_msg"));
}

void orderAttack() {
    if (GuildInfoManager::getInstance().isViewMode())
        return TextTipManager::getInstance().addTip(Locales::Get("cannotAttack_onViewMode"));

    const Clearance clearance = clearanceHere();
    // Only a granted attack stops here. With other answers the clearance has its own text, and a
    // destroyed enemy base can still be offered a storm.
    if (clearance.answer == Clearance::Granted && BASE::GetPercentDamaged() == 100)
        return WarnDestroyed();
    if (!hasTroops())
        return GLOBAL::Message(Locales::Get("no_available_units_to_attack"), {.embedFont = !clearance.namesPlayer});
    // The warning comes before the clearance is acted on. Its button leads to actOn(), just as the
    // way without a warning does.
    if (putsProtectionAtStake(clearance))
        return warnOfLostProtection(clearance);
    actOn(clearance);
}
