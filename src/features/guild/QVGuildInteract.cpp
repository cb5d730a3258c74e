/*
 * Takes the server's guild messages, brings the model up to date and then tells the windows. A
 * table sorts each answer by its operation, which decides whether a refused one may still change
 * the model, which events follow and whether the player sees the error. A found enemy leads on to
 * the loading of that player's base. The model is written before any event goes out, so listeners
 * can read the new state from it.
 */
#include "features/guild/QVGuildInteract.h"

#include "base/yard/RecordConverters.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "core/text/Locales.h"
#include "features/guild/GuildAttack.h"
#include "features/guild/GuildInfoManager.h"
#include "features/guild/GuildRequest.h"
#include "features/world/MAPROOM.h"
#include "features/world/rules/AttackPermission.h"
#include "net/Transport.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/TextTipManager.h"

namespace {

enum class AnswerKind {
    Order,  ///< changes nothing if it was refused
    Report, ///< even a refusal may bring the day's counts, or the player's applications
    Fights, ///< the counts tell how it went
    Enemy
};

/// An answer with any other code is passed over.
constexpr struct AnswerKindRow {
    GuildOperation operation;
    // Rows that name just an operation are orders, so a refusal of theirs changes nothing.
    AnswerKind kind = AnswerKind::Order;
} answerKinds[] = {
    {OPT_ACCEPT_JOIN},
    {OPT_REFUSE_JOIN},
    {OPT_KICK_MEMBER},
    {OPT_GUILD_KICK_LEADER},
    {OPT_EXIT_GUILD},
    {OPT_Abdicate},
    {OPT_PROMOTE},
    {OPT_DISMISS_POSITION},
    {OPT_UNLOCK_POSITION},
    {OPT_UNLOCK_END},
    {OPT_ALTER_ANNOUNCEMENT},

    {OPT_GET_GUILD_LIST, AnswerKind::Report},
    {OPT_SEARCH_GUILD, AnswerKind::Report},
    {OPT_JOIN_GUILD, AnswerKind::Report},
    {OPT_GUILD_CANCEL_JOIN, AnswerKind::Report},
    {OPT_CREATE_GUILD, AnswerKind::Report},
    {OPT_DONATE, AnswerKind::Report},
    {OPT_UNLOCK_WELFARE, AnswerKind::Report},
    {OPT_BUY_WELFARE, AnswerKind::Report},
    {OPT_GUILD_LEVELUP, AnswerKind::Report},
    {OPT_GUILD_DETAIL_INFO, AnswerKind::Report},
    {OPT_GUILD_INFO_UPDATE, AnswerKind::Report},

    {OPT_GUILD_FIGHT_INFO, AnswerKind::Fights},
    {OPT_GUILD_BUY_FIGHT_TIMES, AnswerKind::Fights},
    {OPT_DETECT_ENEMY, AnswerKind::Enemy},
    {OPT_GUILD_CHANGE_ENEMY, AnswerKind::Enemy},
};

// A refused abdication is shown as a passing tip and other refusals through `showErrMsg`.
void tellGuildRefusal(const wire::RseGuildOp& answer) {
    if (answer.guildop() == OPT_Abdicate)
        TextTipManager::getInstance().addTip(GlobalFunction::getErrMsgByType(answer.err()));
    else if (answer.guildop() != OPT_GUILD_DETAIL_INFO) // which is asked for behind the player's back
        GlobalFunction::showErrMsg(answer.err());
}

// The four stakes are the player's honour and contribution, then the guild's. `honor` further down
// is a value of the enemy, not a stake.
GuildEnemyInfo asEnemy(const wire::GuildCombatLoadInfo& enemy) {
    const wire::GuildCombatResInfo& stakes = enemy.resinfo();
    return {.r1 = stakes.honor(),
            .r2 = stakes.contr(),
            .r3 = stakes.guildhonor(),
            .r4 = stakes.guildcontr(),
            .position = enemy.guildrank(),
            .honor = enemy.honor(),
            .guildlv = enemy.guildlv(),
            .guildname = enemy.guildname(),
            .changeprice = enemy.changeenemycostcredit()};
}

/// Neither protection nor an owner at home keeps a guild fight off.
BaseObject asOpenTarget(const wire::PlayerBase& base) {
    // The conversion comes first, because the fields set below are meant to replace what it took
    // from the base.
    BaseObject target = playerBase_ProtoToJson(base);
    target.attackpermitted = static_cast<int>(AttackPermission::Allowed);
    target.online = target.isFriend = target.isenemy = false;
    return target;
}

} // namespace

void QVGuildInteract::registerProtocol() {
    Transport::RegisterHandlers(rseGuildOp_hd, rseGuildInfo_hd);
}

// Goes straight to the transport without a pending record, so nobody is called back and no answer
// is waited for.
void QVGuildInteract::requestUpdateInfo() {
    Transport::Send(guildRequest(OPT_GUILD_UPDATE_PERSON_INFO));
}

void QVGuildInteract::requestDetectEnemy(Enemy enemy) {
    wire::RceGuildOp request = guildRequest(OPT_DETECT_ENEMY);
    // With the flag set, `sendGuildRequest` treats this as an order and no longer as a question.
    request.set_changeenemy(enemy == Enemy::Another);
    sendGuildRequest(request);
}

void QVGuildInteract::rseGuildInfo_hd(const wire::RseGuildInfo& push) {
    GuildInfoManager& model = GuildInfoManager::getInstance();
    // Has to come before the update, which overwrites the old id. A player of guild 12 leaves it
    // when the push names 15, and also when it names 0.
    if (model.hasGuild() && push.guildid() != model.guildId())
        model.leaveGuild();
    model.updatePersonalInfo(push);
    model.initGuildInfo();
    dispatcher.dispatchEvent(EVENT_GUILDINFO, QVGuildInfoEvent(push));
}

void QVGuildInteract::rseGuildOp_hd(const wire::RseGuildOp& answer) {
    const auto row = std::ranges::find(answerKinds, answer.guildop(), &AnswerKindRow::operation);
    if (row == std::end(answerKinds))
        return;
    const bool isDone = answer.err() == 0;
    // Fight answers go into the model even when refused. A refused order or enemy search matches
    // no branch and leaves the model alone.
    if (row->kind == AnswerKind::Fights)
        GuildInfoManager::getInstance().updateFightInfo(answer);
    else if (row->kind == AnswerKind::Enemy && isDone)
        onDetectEnemy(answer);
    else if (row->kind == AnswerKind::Report || isDone)
        updateGuildInfo(answer);
    // These events are named after the operation's number, so a window can listen for one
    // operation. They go out on a refusal too, and the listener has to look at the error itself.
    if (row->kind == AnswerKind::Report || row->kind == AnswerKind::Fights) {
        const std::string code = std::to_string(answer.guildop());
        dispatcher.dispatchEvent(platform::EventType<QVGuildOpEvent>{code}, QVGuildOpEvent(answer));
    }
    // A failed fight answer shows no message here; its listeners get the error with the event.
    if (!isDone && row->kind != AnswerKind::Fights)
        tellGuildRefusal(answer);
}

void QVGuildInteract::updateGuildInfo(const wire::RseGuildOp& answer) {
    GuildInfoManager& model = GuildInfoManager::getInstance();
    // The general update comes first, so the steps below work on a summary that already names the
    // guild's present leader.
    model.updateGuildInfo(answer);
    switch (answer.guildop()) {
    case OPT_ACCEPT_JOIN:
        model.agreeApplySuccess(answer.targetuid());
        break;
    case OPT_REFUSE_JOIN:
        // The same code serves both sides: this line drops the player's own application to that
        // guild, the next one deals with the applicant. Dropping an id that is not there does
        // nothing.
        model.delRequestGuild(answer.guildinfo().guildid());
        model.rejectApplySuccess(answer.targetuid(), answer.opid());
        break;
    case OPT_KICK_MEMBER:
    case OPT_GUILD_KICK_LEADER:
        // The member concerned is the first entry of the guild info, not `targetuid`. The update
        // above may just have merged that entry into the members, so this step has to follow it.
        if (!answer.guildinfo().member().empty())
            model.kickMemberSuccess(answer.guildinfo().member(0).userid());
        break;
    case OPT_EXIT_GUILD:
        model.ExitGuildSuccess(answer.targetuid());
        break;
    case OPT_Abdicate:
        model.AbdicateSuccess();
        break;
    }
    // Sent for every operation that gets here, also for those without a case above.
    dispatcher.dispatchEvent(EVENT_UPDATE, QVGuildOpEvent(answer));
}

void QVGuildInteract::onDetectEnemy(const wire::RseGuildOp& answer) {
    // Without an enemy base the player is told so and nothing else happens; the fight counts stay
    // as they were.
    if (!answer.has_guildcombatenemybase())
        return POPUPS::DisplayZerlbot(Locales::Get("qv_error_title"), Locales::Get("qv_guild_detect_no_enemy"));
    const wire::PlayerBase& base = answer.guildcombatenemybase();
    // The counts are taken over before setting out, so they are right even if the attack is not
    // started.
    GuildInfoManager::getInstance().updateFightInfo(answer);

    // If setting out fails, the enemy, the last result and the viewed base are left untouched.
    if (!ATTACK::setOut(ATTACK::Kind::GuildWar, base.userid()))
        return;
    if (answer.has_guildcombatloadinfo())
        GlobalReference::guildEnemyInfo = asEnemy(answer.guildcombatloadinfo());
    // The old result is cleared and the target is set before the base starts to load, so the load
    // begins with this fight's data.
    GlobalReference::guildFightResult.reset();
    MAPROOM::_viewBaseObject = asOpenTarget(base);
    BASE::LoadBase(base.userid(), Mode::View);
}
