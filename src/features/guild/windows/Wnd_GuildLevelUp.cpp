#include "features/guild/windows/Wnd_GuildLevelUp.h"

#include "core/GlobalFunction.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/QVGuildInteract.h"
#include "features/ranks/MilitaryRankManager.h"
#include "ui/controls/Countdown.h"

using namespace platform;

namespace {

constexpr int nextPositionLines = 4;

/// Null at the top.
const QVGuildCfgItem* nextGuildLevel() {
    return guildCfg().getGuildInfoByLv(ownGuild().guildSimpleInfo().guildLevel + 1);
}

/// "Adjutant x2" for each position that has more seats at one level than at another.
std::vector<std::string> seatsAdded(int fromLevel, int toLevel) {
    std::vector<std::string> lines;
    for (int position = LeaderPositionId; position < guildCfg().getPosCnt(); ++position) {
        const int added = guildCfg().levelOrNothing(toLevel).seatsOf(position) -
                          guildCfg().levelOrNothing(fromLevel).seatsOf(position);
        if (added > 0)
            lines.push_back(GlobalFunction::getGuildRankNameByLevel(position) + Locales::joint(" x") +
                            std::to_string(added));
    }
    return lines;
}

void listLines(ScrollSet& list, const std::vector<std::string>& lines) {
    list.setCards(
        {.symbol = "QVOpenPosItem",
         .count = static_cast<int>(lines.size()),
         .gap = {1, 1},
         .fill = [lines](MovieClip& row, int index) { row.get<TextField>("txt_name").setText(lines[index]); }});
}

std::string upgradeTimeLeft(std::int64_t seconds) {
    return Locales::Get("qv_guild_leveluplefttime", positional(GlobalFunction::getDHMByLeftSecondAdvanced(seconds)));
}

} // namespace

int Wnd_GuildLevelUp::getRedTopNum() {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    const QVGuildCfgItem* next = nextGuildLevel();
    return next && guild.upgradeEndTime == 0 && guild.guildContribute >= next->levelUpNeedContri &&
           guild.guildHonor >= next->levelUpNeedHonor;
}

void Wnd_GuildLevelUp::excuteBeforeOpen() {
    updatePanel();
    onClick("btn_levelup", [] { sendGuildRequest(guildRequest(OPT_GUILD_LEVELUP)); });
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_UPDATE, &Wnd_GuildLevelUp::updatePanel);
}

/// The window does not end an upgrade: the server's word does.
void Wnd_GuildLevelUp::updatePanel() {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    const QVGuildCfgItem* next = nextGuildLevel();
    const bool isReady = next && guild.upgradeEndTime == 0;
    showGuildFlag(part<Holder>("flag"), guild.guildIconId);
    showFigure(field("txt_level"), guild.guildLevel);
    showWhatIsOpen(guild.guildLevel);
    showWhatOpens(guild.guildLevel + 1);
    part("next").setVisible(next != nullptr);

    field("txt_need")
        .setText(Locales::Get(isReady ? "qv_guild_levelupneed"
                              : next  ? "qv_guild_upgrading"
                                      : "qv_guild_reach_max_level"));
    part("needs").setVisible(isReady);
    Button& button = part<Button>("btn_levelup");
    button.setVisible(true);
    button.setEnabled(false);
    TextField& caption = field("btn_levelup.txt_levelup");
    if (next && !isReady)
        return Countdown::run(caption, guild.upgradeEndTime - GlobalFunction::getServerSecond(), upgradeTimeLeft);
    Countdown::stop(caption);
    caption.setText(Locales::Get("qv_guild_levelup"));
    if (isReady)
        showNeeds(*next);
}

void Wnd_GuildLevelUp::showNeeds(const QVGuildCfgItem& next) {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    TextField &honor = field("needs.txt_honor"), &contribution = field("needs.txt_contribution"),
              &rank = field("needs.txt_rank");
    showFigure(honor, next.levelUpNeedHonor);
    showFigure(contribution, next.levelUpNeedContri);
    GlobalFunction::setTextByKey(&rank, "qv_guild_need_boss_reach",
                                 GlobalFunction::getRankNameByLevel(next.levelUpNeedRank));
    GlobalFunction::setTextByKey(&field("needs.txt_time"), "qv_guild_leveluptime",
                                 GlobalFunction::getDHMByLeftSecondAdvanced(next.levelUpNeedTime));

    const bool hasRank = MilitaryRankManager::ownRank() >= next.levelUpNeedRank;
    markNeed(honor, guild.guildHonor >= next.levelUpNeedHonor);
    markNeed(contribution, guild.guildContribute >= next.levelUpNeedContri);
    markNeed(rank, hasRank);
    if (!hasRank || getRedTopNum() == 0)
        return;
    Button& button = part<Button>("btn_levelup");
    button.setEnabled(true);
    button.setVisible(guildCfg().rightsOf(ownGuild().personalInfo().position).canUpgrade);
}

void Wnd_GuildLevelUp::showWhatIsOpen(int level) {
    GlobalFunction::setTextByKey(&field("txt_curlevel"), "qv_guild_curlevel", level);
    listLines(_positions, seatsAdded(0, level));
    std::vector<std::string> gifts;
    for (const QVGuildWelfareCfgItem& gift : guildCfg().gifts()) {
        if (gift.openLv > level)
            break;
        gifts.push_back(GlobalFunction::getGuildGiftName(gift.giftLv));
    }
    listLines(_gifts, gifts);
}

void Wnd_GuildLevelUp::showWhatOpens(int level) {
    GlobalFunction::setTextByKey(&field("next.txt_nextlevel"), "qv_guild_nextlevel", level);
    std::vector<std::string> seats = seatsAdded(level - 1, level);
    seats.resize(nextPositionLines);
    for (int line = 0; line < nextPositionLines; ++line)
        field("next.txt_nextpos" + std::to_string(line)).setText(seats[line]);

    int giftLv = 0;
    for (const QVGuildWelfareCfgItem& gift : guildCfg().gifts())
        giftLv = gift.openLv == level ? gift.giftLv : giftLv;
    field("next.txt_nextgift0").setText(giftLv == 0 ? "" : GlobalFunction::getGuildGiftName(giftLv));
    showGuildGift(part<Holder>("next.gift"), giftLv);
}
