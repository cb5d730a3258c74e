// What members give to their guild, and what it and they get for that.

#include "server/Server.h"
#include "server/Time.h"
#include "server/guilds/GuildOrder.h"
#include "server/players/Goods.h"
#include "server/world/Standing.h"

namespace server {
namespace {

// Ties a kind of donation to the stock it is paid from and to the getter and setter of today's
// tally for it. This lets donate handle the kinds alike, without a switch; another kind needs a
// row in the table below.
struct DonationKind {
    Donated kind;
    std::int64_t Goods::*stock;
    std::int32_t (wire::GuildDonateInfo::*given)() const;
    void (wire::GuildDonateInfo::*setGiven)(std::int32_t);
};

constexpr DonationKind donationKinds[] = {
    {Donated::Metal, &Goods::metal, &wire::GuildDonateInfo::metal, &wire::GuildDonateInfo::set_metal},
    {Donated::Oil, &Goods::oil, &wire::GuildDonateInfo::oil, &wire::GuildDonateInfo::set_oil},
    {Donated::Credits, &Goods::credits, &wire::GuildDonateInfo::credit, &wire::GuildDonateInfo::set_credit},
};

// Counts finished unlocks alone. A gift still in gift_unlocking isn't in this list, so it can't be
// drawn yet.
bool hasUnlocked(const Guild& guild, int giftLv) {
    return std::ranges::count(guild.gifts(), giftLv) > 0;
}

// Each of these three tells whether it has ended something.

bool finishLevel(Server& server, const Guild& guild) {
    // The waiting time stands in the row of the level being reached, not of the present one. A
    // guild of level 3 that began at 1000, with 600 in the row of level 4, reaches level 4 at
    // 1600.
    const int next = guild.level() + 1;
    if (!guild.has_upgrade_began() ||
        unixTime() < guild.upgrade_began() + guildTables().levelOrNothing(next).levelUpNeedTime)
        return false;
    Guild& changed = server.guilds().change(guild);
    changed.set_level(next);
    // Clearing the start ends the work, and lets raiseGuildLevel accept the next upgrade, which it
    // refuses while this is set.
    changed.clear_upgrade_began();
    chronicle(server, guild, GuildLine::LevelUp, asValues(next));
    return true;
}

bool finishGift(Server& server, const Guild& guild) {
    // There is no separate test for whether an unlock is under way. This relies on the table
    // having no row for the value that gift_unlocking gives when unset; such a row would be taken
    // for work begun.
    const QVGuildWelfareCfgItem* gift = guildTables().getWelfareByLv(guild.gift_unlocking());
    if (!gift || unixTime() < guild.gift_began() + gift->unlockTime)
        return false;
    Guild& changed = server.guilds().change(guild);
    // The level moves from gift_unlocking to the list that hasUnlocked searches. From here on
    // drawGift accepts it and unlockGift refuses to sell it again.
    changed.add_gifts(gift->giftLv);
    changed.clear_gift_unlocking();
    changed.clear_gift_began();
    chronicle(server, guild, GuildLine::GiftUnlocked, asValues(gift->giftLv));
    return true;
}

bool finishOffices(Server& server, const Guild& guild) {
    // An office without opens_at is open already and never due, so it isn't announced twice.
    const auto isDue = [](const GuildOffice& office) {
        return office.has_opens_at() && unixTime() >= office.opens_at();
    };
    // Looks before asking for a changeable guild, so that a call with nothing due leaves the guild
    // alone.
    if (std::ranges::none_of(guild.offices(), isDue))
        return false;
    // Several offices may fall due in the same call; each of those gets its own line in the
    // chronicle.
    for (GuildOffice& office : *server.guilds().change(guild).mutable_offices()) {
        if (!isDue(office))
            continue;
        office.clear_opens_at();
        chronicle(server, guild, GuildLine::PostOpened, asValues(office.position()));
    }
    return true;
}

} // namespace

GuildError donate(const GuildOrder& order) {
    const int amount = order.request.donateinfo().num();
    // The type is a bare number from the request. One that matches no row ends as BadRequest.
    const auto row = std::ranges::find(donationKinds, Donated{order.request.donateinfo().type()}, &DonationKind::kind);
    if (row == std::end(donationKinds))
        return GuildError::BadRequest;
    const DonationTerms terms = termsOf(row->kind);
    const GuildPoints gains = terms.gainsOf(amount);
    // What the player has given of this kind today, read through the row's getter. The limit below
    // therefore holds for each kind by itself.
    const int given = (order.player.guild().today().donated().*row->given)();
    // Refuses amounts too small to earn honor. The limit test below would let a zero or negative
    // amount pass, so it is here that gainsOf must yield no honor for them.
    if (gains.honor <= 0)
        return GuildError::BadRequest;
    // With a limit of 1000 and 700 given, 300 passes and 301 doesn't. Subtracting, rather than
    // adding amount to given, keeps a huge amount from overflowing.
    if (amount > terms.limit - given)
        return GuildError::UsedUpForToday;
    Goods price;
    price.*row->stock = amount;
    // The last step that can refuse. Neither the day's tally nor the guild has been touched before
    // it, so a failed charge needs no undoing.
    if (const Lack lack = charge(order.session, price); lack != Lack::Nothing)
        return lack == Lack::Credits ? GuildError::TooFewCredits : GuildError::TooFewResources;

    (order.player.mutable_guild()->mutable_today()->mutable_donated()->*row->setGiven)(given + amount);
    Guild& guild = order.changeGuild();
    award(guild, *findMember(guild, order.player.id()), gains);
    // Written after award(), because the line reports the totals as well as the gains.
    chronicle(order.server, guild, GuildLine::Donation,
              asValues(order.player.name(), static_cast<int>(row->kind), amount, gains.guildContribution,
                       guild.contribution(), gains.contribution, order.member().contribution()));
    pushGuildStanding(order.server, order.player.id());
    return order.publish();
}

// Contribution is spent, but honor is merely a threshold and stays as it was. A guild with 500
// contribution and 80 honor, asked for 300 and 100, gets TooLittleHonor and keeps its 500. Success
// changes the guild without publishing it, so callers make this their last check and publish
// afterwards.
GuildError payFromTreasury(const GuildOrder& order, int honor, int contribution) {
    if (order.guild().contribution() < contribution)
        return GuildError::TooLittleContribution;
    if (order.guild().honor() < honor)
        return GuildError::TooLittleHonor;
    order.changeGuild().set_contribution(order.guild().contribution() - contribution);
    return GuildError::None;
}

GuildError raiseGuildLevel(const GuildOrder& order) {
    const QVGuildCfgItem* next = guildTables().getGuildInfoByLv(order.guild().level() + 1);
    if (!next)
        return GuildError::TopLevel;
    // Must precede the payment, or a second order would pay again and restart the clock.
    if (order.guild().has_upgrade_began())
        return GuildError::AlreadyUnderWay;
    if (standingOf(order.server, order.player).militaryRank < next->levelUpNeedRank)
        return GuildError::RankTooLow;
    if (const GuildError lack = payFromTreasury(order, next->levelUpNeedHonor, next->levelUpNeedContri);
        lack != GuildError::None)
        return lack;
    // Only the start is stored. The level itself rises in finishLevel, once the time has passed.
    order.changeGuild().set_upgrade_began(unixTime());
    return order.publish();
}

GuildError unlockGift(const GuildOrder& order) {
    const QVGuildWelfareCfgItem* gift = guildTables().getWelfareByLv(order.request.opid());
    if (!gift || hasUnlocked(order.guild(), gift->giftLv))
        return GuildError::BadRequest;
    if (order.guild().level() < gift->openLv)
        return GuildError::GuildLevelTooLow;
    // One gift at a time: there is a single pair of fields for the gift and its start, and a
    // second order would overwrite the first.
    if (order.guild().has_gift_unlocking())
        return GuildError::AlreadyUnderWay;
    if (const GuildError lack = payFromTreasury(order, gift->unlockHonor, gift->unlockContri); lack != GuildError::None)
        return lack;
    Guild& guild = order.changeGuild();
    // Set both together, since finishGift works out the end from the gift's row and gift_began.
    guild.set_gift_unlocking(gift->giftLv);
    guild.set_gift_began(unixTime());
    return order.publish();
}

GuildError drawGift(const GuildOrder& order) {
    const QVGuildWelfareCfgItem* gift = guildTables().getWelfareByLv(order.request.opid());
    // One count for the whole day, whichever gifts were drawn. How many are allowed depends on the
    // member's position.
    const int drawn = order.player.guild().today().gifts_drawn();
    if (!gift || !hasUnlocked(order.guild(), gift->giftLv))
        return GuildError::GiftIsLocked;
    if (drawn >= guildTables().rightsOf(order.member().position()).giftchangetimes)
        return GuildError::UsedUpForToday;
    if (order.member().contribution() < gift->price)
        return GuildError::TooLittleContribution;

    // The price comes out of the member's own contribution, not the guild's: 120 less a price of
    // 50 leaves 70. Price and daily count are both booked before the goods are granted.
    findMember(order.changeGuild(), order.player.id())->set_contribution(order.member().contribution() - gift->price);
    order.player.mutable_guild()->mutable_today()->set_gifts_drawn(drawn + 1);
    Goods contents;
    for (const auto& [itemId, count] : gift->rewardsVec)
        contents.items.push_back({itemId, count});
    grant(order.session, contents);
    pushGuildStanding(order.server, order.player.id());
    return order.reply(order.answer());
}

void finishGuildWork(Server& server, const Guild& guild) {
    bool hasChanged = false;
    // The |= doesn't short-circuit, so all three run even after one has ended something, and
    // members get a single piece of news for everything together.
    for (const auto finish : {finishLevel, finishGift, finishOffices})
        hasChanged |= finish(server, guild);
    if (hasChanged)
        tellMembers(server, guild, guildNews(server, guild));
}

} // namespace server
