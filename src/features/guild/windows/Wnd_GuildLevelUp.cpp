/*
 * Shows what the guild's level has opened, what the next one brings and how far the guild is from
 * it. updatePanel runs on opening and on each update event, redraws both lists and then picks one
 * of three states: top level, upgrade under way, or needs to be met. The latter two start from
 * showState and change only what differs, so that call has to come first in them. The upgrade
 * button just sends its request; the panel follows when the guild's data is updated.
 */
#include "features/guild/windows/Wnd_GuildLevelUp.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/QVGuildInteract.h"
#include "features/ranks/RankRecords.h"
#include "features/store/ItemNames.h"
#include "ui/controls/Countdown.h"

using namespace platform;

namespace {

// As many as there are fields from next.txt_nextpos0 to next.txt_nextpos3.
constexpr int nextPositionLines = 4;

/// Null at the top.
const QVGuildCfgItem* nextGuildLevel() {
    return guildCfg().getGuildInfoByLv(ownGuild().guildSimpleInfo().guildLevel + 1);
}

// Goes by the stored end time, not by the clock: an upgrade whose time has run out still counts
// until that field is back at 0.
bool isLevelUnderWay() {
    return ownGuild().guildSimpleInfo().upgradeEndTime != 0;
}

/// Which of a level's needs are met.
struct LevelNeeds {
    explicit LevelNeeds(const QVGuildCfgItem& level)
        : honor(ownGuild().guildSimpleInfo().guildHonor >= level.levelUpNeedHonor),
          contribution(ownGuild().guildSimpleInfo().guildContribute >= level.levelUpNeedContri),
          rank(MilitaryRankManager::ownRank() >= level.levelUpNeedRank) {}

    bool honor, contribution;
    bool rank; ///< the player's own
};

/// "Adjutant x2" for each position that has more seats at one level than at another.
std::vector<std::string> seatsAdded(int fromLevel, int toLevel) {
    // Lists gains only: a position going from 2 seats to 4 gives a line with 2, while one that
    // keeps or loses seats is left out. Called with level 0 as the start, it lists the seats a
    // level has in total.
    std::vector<std::string> lines;
    for (int position = LeaderPositionId; position < guildCfg().getPosCnt(); ++position) {
        const int added = guildCfg().levelOrNothing(toLevel).seatsOf(position) -
                          guildCfg().levelOrNothing(fromLevel).seatsOf(position);
        if (added > 0)
            lines.push_back(Locales::counted(GlobalFunction::getGuildRankNameByLevel(position), added));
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
    const QVGuildCfgItem* next = nextGuildLevel();
    if (!next || isLevelUnderWay())
        return 0;
    // The player's rank is left out on purpose of the result, which speaks for the guild;
    // showNeeds does ask for it before it enables the button.
    const LevelNeeds isMet(*next);
    return isMet.honor && isMet.contribution;
}

void Wnd_GuildLevelUp::excuteBeforeOpen() {
    updatePanel();
    onClick("btn_levelup", [] { sendGuildRequest(guildRequest(OPT_GUILD_LEVELUP)); });
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_UPDATE, &Wnd_GuildLevelUp::updatePanel);
}

void Wnd_GuildLevelUp::updatePanel() {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    const QVGuildCfgItem* next = nextGuildLevel();
    showGuildFlag(part<Holder>("flag"), guild.guildIconId);
    showFigure(field("txt_level"), guild.guildLevel);
    showWhatIsOpen(guild.guildLevel);
    // Runs at the top level too, where no such level is configured; the part it fills is hidden by
    // the next line.
    showWhatOpens(guild.guildLevel + 1);
    part("next").setVisible(next != nullptr);

    // The null test has to come first, since showNeeds takes the next level by reference.
    if (!next)
        showState("qv_guild_reach_max_level");
    else if (isLevelUnderWay())
        showUpgrade();
    else
        showNeeds(*next);
}

// ---- The three states ----

/// With the button as it is while there is nothing to press.
void Wnd_GuildLevelUp::showState(std::string_view headerKey) {
    field("txt_need").setText(Locales::Get(headerKey));
    part("needs").setVisible(false);
    part<Button>("btn_levelup").setEnabled(false);
    part("btn_levelup").setVisible(true);
    // A countdown left from an earlier upgrade would go on writing over the caption set below.
    Countdown::stop(field("btn_levelup.txt_levelup"));
    field("btn_levelup.txt_levelup").setText(Locales::Get("qv_guild_levelup"));
}

/// The window does not end it: the server's word does.
void Wnd_GuildLevelUp::showUpgrade() {
    showState("qv_guild_upgrading");
    // Counted anew from the server's clock at each redraw: an end at 5000 with the clock at 4400
    // leaves 600 seconds.
    const std::int64_t left = ownGuild().guildSimpleInfo().upgradeEndTime - GlobalFunction::getServerSecond();
    Countdown::run(field("btn_levelup.txt_levelup"), left, upgradeTimeLeft);
}

void Wnd_GuildLevelUp::showNeeds(const QVGuildCfgItem& next) {
    showState("qv_guild_levelupneed");
    part("needs").setVisible(true);
    showFigure(field("needs.txt_honor"), next.levelUpNeedHonor);
    showFigure(field("needs.txt_contribution"), next.levelUpNeedContri);
    GlobalFunction::setTextByKey(&field("needs.txt_rank"), "qv_guild_need_boss_reach",
                                 GlobalFunction::getRankNameByLevel(next.levelUpNeedRank));
    GlobalFunction::setTextByKey(&field("needs.txt_time"), "qv_guild_leveluptime",
                                 GlobalFunction::getDHMByLeftSecondAdvanced(next.levelUpNeedTime));

    const LevelNeeds isMet(next);
    markNeed(field("needs.txt_honor"), isMet.honor);
    markNeed(field("needs.txt_contribution"), isMet.contribution);
    markNeed(field("needs.txt_rank"), isMet.rank);
    // With a need unmet, the button stays as showState left it: visible but disabled.
    if (!isMet.honor || !isMet.contribution || !isMet.rank)
        return;
    part<Button>("btn_levelup").setEnabled(true);
    // Once all needs are met, a member whose position may not upgrade sees no button at all.
    part("btn_levelup").setVisible(guildCfg().rightsOf(ownGuild().personalInfo().position).canUpgrade);
}

// ---- The lists ----

void Wnd_GuildLevelUp::showWhatIsOpen(int level) {
    GlobalFunction::setTextByKey(&field("txt_curlevel"), "qv_guild_curlevel", level);
    listLines(_positions, seatsAdded(0, level));
    std::vector<std::string> gifts;
    // Stops at the first gift above the level, so the configured gifts must be sorted by rising
    // openLv; a lower one further back would be missed.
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
    // Pads with empty strings or cuts to the four fields. With two new positions, the last two
    // fields are blanked and so lose the text of an earlier level.
    seats.resize(nextPositionLines);
    for (int line = 0; line < nextPositionLines; ++line)
        field("next.txt_nextpos" + std::to_string(line)).setText(seats[line]);

    const std::vector<QVGuildWelfareCfgItem> gifts = guildCfg().getGiftsByLv(level);
    // Of several gifts at one level only the last is shown. 0 stands for no gift and leaves the
    // name blank.
    const int giftLv = gifts.empty() ? 0 : gifts.back().giftLv;
    field("next.txt_nextgift0").setText(giftLv == 0 ? "" : GlobalFunction::getGuildGiftName(giftLv));
    showGuildGift(part<Holder>("next.gift"), giftLv);
}
