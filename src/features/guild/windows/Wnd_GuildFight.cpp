/*
 * Shows the guild fights a player has left, offers further ones for credits and lists those
 * already fought. Opening connects the buttons and events, draws what ownGuild() holds and then
 * requests the fight data. The buttons only send requests; the figures change when an event leads
 * to redraw, which reads them all anew.
 */
#include "features/guild/windows/Wnd_GuildFight.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Wealth.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/QVGuildInteract.h"
#include "features/store/ItemNames.h"
#include "features/store/VipFunctions.h"

using namespace platform;

namespace {

std::string historyLine(const GuildFight_Struct& fight) {
    // Picks one of four texts: a won attack reads qv_guild_fight_history_win, a lost defence
    // qv_guild_defence_history_fail. All four get the same values in the same order, so their
    // placeholders must agree.
    const std::string key = std::string(fight.isAttack ? "qv_guild_fight_history_" : "qv_guild_defence_history_") +
                            (fight.isWon ? "win" : "fail");
    const PlayerName enemy{GlobalFunction::getGuildRankNameByLevel(fight.enemyPosition) + Locales::joint("") +
                           fight.enemyName};
    // A fight stamped later than the current server second counts as 0 seconds old instead of
    // giving a negative time.
    const std::int64_t elapsed = std::max<std::int64_t>(GlobalFunction::getServerSecond() - fight.time, 0);
    const GuildPoints& gains = fight.gains;
    return Locales::Get(key, positional(PlayerName{fight.enemyGuildName}, enemy, gains.guildHonor,
                                        gains.guildContribution, gains.honor, gains.contribution,
                                        GlobalFunction::getDHMByLeftSecondAdvanced(elapsed)));
}

} // namespace

void Wnd_GuildFight::excuteBeforeOpen() {
    onClick("btn_detect", [] { QVGuildInteract::requestDetectEnemy(QVGuildInteract::Enemy::First); });
    onClick("btn_buy", [] { sendGuildRequest(guildRequest(OPT_GUILD_BUY_FIGHT_TIMES)); });
    for (const std::string_view code : {"31", "32"})
        addTargetEvent(QVGuildInteract::dispatcher, EventType<QVGuildOpEvent>{code}, &Wnd_GuildFight::redraw);
    countDownToReset([this] { redraw(); });
    redraw();
    sendGuildRequest(guildRequest(OPT_GUILD_FIGHT_INFO));
}

void Wnd_GuildFight::redraw() {
    const GuildPersonalInfo_Struct& personal = ownGuild().personalInfo();
    showShare(field("txt_fightnum"), personal.leftFightTimes,
              guildCfg().levelOrNothing(ownGuild().guildSimpleInfo().guildLevel).fightTimesPerDay);
    part<Button>("btn_detect").setEnabled(personal.leftFightTimes > 0);
    showOffer();

    std::string lines;
    // Each line goes in front of the earlier ones, so the last entry of the history stands on top.
    for (const GuildFight_Struct& fight : personal.fightHistory)
        lines = historyLine(fight) + "<br>" + lines;
    _history.setHtmlText(lines);
    part("noHistory").setVisible(lines.empty());
}

void Wnd_GuildFight::showOffer() {
    const std::optional<int> price = guildCfg().extraFightPrice(ownGuild().personalInfo().extraBuyTimes);
    part("btn_buy").setVisible(price.has_value());
    if (!price)
        return;
    // The pointer is not tested: this relies on a price being given only where an offer is
    // configured.
    const GuildExtraFightCfg& offer = *guildCfg().extraFights();
    const bool isVip = GlobalReference::vipLv >= offer.viplv;
    showFigure(field("btn_buy.txt_btnbuy"), *price);
    // Too low a VIP level or too few credits leaves the button in view with its price, but
    // disabled.
    part<Button>("btn_buy").setEnabled(isVip && BASE::_credits >= *price);
    if (isVip)
        GlobalFunction::setTextByKey(&field("txt_buycondition"), "qv_guild_buy_fighttime_desc", *price,
                                     offer.timesPerBuy);
    else
        GlobalFunction::setTextByKey(&field("txt_buycondition"), "qv_guild_buy_fighttime_cond", offer.viplv);
}
