#include "features/guild/QVGuildInteract.h"

#include "base/BASE.h"
#include "core/GlobalFunction.h"
#include "core/GlobalReference.h"
#include "features/guild/GuildInfoManager.h"
#include "features/guild/GuildRequest.h"
#include "features/world/MAPROOM.h"
#include "features/world/rules/AttackPermission.h"
#include "net/Transport.h"
#include "ui/POPUPS.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

namespace {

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
    return {.baseid = base.baseid(),
            .userid = base.userid(),
            .basename = base.basename(),
            .pic = base.pic(),
            .level = base.level(),
            .attacktime = base.attacktime(),
            .attackpermitted = static_cast<int>(AttackPermission::Allowed),
            .retaliatecount = base.retaliatecount(),
            .fightPoint = base.combatpowervalue()};
}

} // namespace

void QVGuildInteract::registerProtocol() {
    Transport::RegisterHandlers(rseGuildOp_hd, rseGuildInfo_hd);
}

void QVGuildInteract::requestUpdateInfo() {
    Transport::Send(guildRequest(OPT_GUILD_UPDATE_PERSON_INFO));
}

void QVGuildInteract::requestDetectEnemy(Enemy enemy) {
    wire::RceGuildOp request = guildRequest(OPT_DETECT_ENEMY);
    request.set_changeenemy(enemy == Enemy::Another);
    sendGuildRequest(request);
}

void QVGuildInteract::rseGuildInfo_hd(const wire::RseGuildInfo& push) {
    GuildInfoManager::getInstance().updatePersonalInfo(push);
    dispatcher.dispatchEvent(EVENT_GUILDINFO);
}

void QVGuildInteract::rseGuildOp_hd(const wire::RseGuildOp& answer) {
    answer.err() == 0 ? onSuccess(answer) : onRefusal(answer);
}

/// A refusal may still bring the day's counts and the player's applications.
void QVGuildInteract::onRefusal(const wire::RseGuildOp& answer) {
    GuildInfoManager& model = GuildInfoManager::getInstance();
    switch (answer.guildop()) {
    case OPT_GUILD_DETAIL_INFO: return model.updateGuildInfo(answer);
    case OPT_Abdicate: return TextTipManager::getInstance().addTip(GlobalFunction::getErrMsgByType(answer.err()));

    case OPT_GUILD_BUY_FIGHT_TIMES:
    case OPT_GUILD_FIGHT_INFO: model.updateFightInfo(answer); break;

    case OPT_GET_GUILD_LIST:
    case OPT_JOIN_GUILD:
    case OPT_CREATE_GUILD:
    case OPT_SEARCH_GUILD:
    case OPT_UNLOCK_WELFARE:
    case OPT_BUY_WELFARE:
    case OPT_DONATE:
    case OPT_GUILD_LEVELUP:
    case OPT_GUILD_CANCEL_JOIN:
    case OPT_GUILD_INFO_UPDATE: model.updateGuildInfo(answer); break;
    }
    GlobalFunction::showErrMsg(answer.err());
}

void QVGuildInteract::onSuccess(const wire::RseGuildOp& answer) {
    GuildInfoManager& model = GuildInfoManager::getInstance();
    switch (answer.guildop()) {
    case OPT_DETECT_ENEMY:
    case OPT_GUILD_CHANGE_ENEMY: return onDetectEnemy(answer);
    case OPT_GUILD_BUY_FIGHT_TIMES:
    case OPT_GUILD_FIGHT_INFO: return model.updateFightInfo(answer);
    }

    model.updateGuildInfo(answer);
    switch (answer.guildop()) {
    case OPT_ACCEPT_JOIN: model.agreeApplySuccess(answer.targetuid()); break;
    case OPT_REFUSE_JOIN:
        model.delRequestGuild(answer.guildinfo().guildid());
        model.rejectApplySuccess(answer.targetuid(), answer.opid());
        break;
    case OPT_KICK_MEMBER:
    case OPT_GUILD_KICK_LEADER:
        if (!answer.guildinfo().member().empty())
            model.kickMemberSuccess(answer.guildinfo().member(0).userid());
        break;
    case OPT_EXIT_GUILD: model.ExitGuildSuccess(answer.targetuid()); break;
    case OPT_Abdicate: WindowManager::getInstance().closeWindow(WindowManager::GuildMemberDealWindow); break;
    }
    dispatcher.dispatchEvent(EVENT_UPDATE);
}

void QVGuildInteract::onDetectEnemy(const wire::RseGuildOp& answer) {
    if (!answer.has_guildcombatenemybase())
        return POPUPS::DisplayZerlbot(Locales::Get("qv_error_title"), Locales::Get("qv_guild_detect_no_enemy"));
    const wire::PlayerBase& base = answer.guildcombatenemybase();
    GuildInfoManager::getInstance().updateFightInfo(answer);

    if (answer.has_guildcombatloadinfo())
        GlobalReference::guildEnemyInfo = asEnemy(answer.guildcombatloadinfo());
    GlobalReference::guildEnemyInfo.uid = base.userid();
    GlobalReference::isGuildAttack = true;
    GlobalReference::guildFightResult.reset();
    MAPROOM::_viewBaseObject = asOpenTarget(base);
    BASE::LoadBase(base.userid(), Mode::View);
}
