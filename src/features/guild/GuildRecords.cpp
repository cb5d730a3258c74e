/*
 * Copies the server's guild messages into the plain records that the model and the windows read.
 * Most fields go over as they are. End times are worked out by adding a duration from the guild
 * tables to the start that the server names, and an officer slot gets the seconds left instead of
 * an end.
 */
#include "features/guild/GuildRecords.h"

#include "core/functions/Calendar.h"
#include "core/rules/Values.h"
#include "features/guild/GuildCfg.h"
#include "guild.pb.h"
#include "platform/foundation/Numbers.h"

void GuildSimpleInfo_Struct::fillWithData(const wire::GuildSimpleInfo& guild) {
    guildId = guild.guildid();
    guildName = guild.guildname();
    guildIconId = guild.flag();
    if (!guild.info().empty())
        pronouncement = guild.info();
    leaderName = guild.leadername();
    leaderlastLogin = guild.leaderlastlogintime();
    memberNum = guild.membersize();
    guildHonor = guild.honor();
    guildContribute = guild.convaule();

    guildLevel = soundCount(guild.lv());
    const QVGuildCfgItem* level = guildCfg().getGuildInfoByLv(guildLevel);
    if (level)
        maxMemerNum = level->memberSize;
    // A start of 0 means that no upgrade is running. Otherwise the duration comes from the row of
    // the level being reached: a start of 1000 and a need of 600 seconds end at 1600. Without a
    // row for the present or the next level the old end stays.
    if (guild.lvuptime() == 0)
        upgradeEndTime = 0;
    else if (const QVGuildCfgItem* next = level ? guildCfg().getGuildInfoByLv(guildLevel + 1) : nullptr)
        upgradeEndTime = std::int64_t{guild.lvuptime()} + next->levelUpNeedTime;

    if (!guild.has_welfinfo())
        return;
    const wire::GuildWelfareInfo& welfare = guild.welfinfo();
    unlockedGifts = {welfare.welfareid().begin(), welfare.welfareid().end()};
    // Level and end change together or not at all, so an end never belongs to another gift. The
    // start is widened first, so the sum is done in 64 bits.
    if (const QVGuildWelfareCfgItem* gift = guildCfg().getWelfareByLv(welfare.unlockwelfare())) {
        unlockingGiftLv = welfare.unlockwelfare();
        unlockGiftEndTime = welfare.unlocktime() == 0 ? 0 : std::int64_t{welfare.unlocktime()} + gift->unlockTime;
    }
}

void MemberInfo_Struct::fillWithData(const wire::GuildInfoMember& member) {
    uid = member.userid();
    userName = member.name();
    photo = member.piclink();
    userLevel = member.lv();
    rank = member.armyrank();
    fightPoint = member.combatval();
    position = member.rank();
    honor_total = member.honor();
    honor_threeDays = member.nearconvalue();
}

void RequestInfo_Struct::fillWithData(const wire::RequestListInfo& request) {
    uid = request.uid();
    userName = request.name();
    photo = request.piclink();
    userLevel = request.lv();
    rank = request.armyrank();
    fightPoint = request.combatpower();
    applyTime = request.requesttime();
}

void GuildRankStatus_Struct::fillWithData(const wire::GuildRankStatus& slot) {
    rank = slot.rank();
    status = SlotStatus{slot.status()};
    holder = {.uid = slot.uid(), .userName = slot.name(), .rank = slot.armyrank()};
    isCountingDown = status == SlotStatus::Unlocking;
    // The end comes as text; unreadable or negative text counts as 0. With an end of 1000 and a
    // clock at 940, 60 seconds are left. An end already past gives a negative rest, which the next
    // countdown step finishes.
    const std::int64_t end = std::max<std::int64_t>(platform::parseInteger(slot.unlockendtime()).value_or(0), 0);
    timeTick = isCountingDown ? end - GlobalFunction::getServerSecond() : 0;
}

void GuildDonateInfo_Struct::fillWithData(const wire::DonateCfg& cfg) {
    // Returns the base part of a resource, so the assignments below replace limit and gains but
    // cannot touch `donated`.
    const auto terms = [this](Donated kind) -> DonationTerms& { return (*this)[kind]; };
    terms(Donated::Metal) = {cfg.maxmetal(),
                             {cfg.metalhonor(), cfg.metalcon(), cfg.metalguildhonor(), cfg.metalguildcon()}};
    terms(Donated::Oil) = {cfg.maxoil(), {cfg.oilhonor(), cfg.oilcon(), cfg.oilguildhonor(), cfg.oilguildcon()}};
    terms(Donated::Credits) = {cfg.maxcredit(),
                               {cfg.credithonor(), cfg.creditcon(), cfg.creditguildhonor(), cfg.creditguildcon()}};
}
