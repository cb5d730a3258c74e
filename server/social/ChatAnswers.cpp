// The chat with its speaker cards, the news of the system channel, and the operator's notice.

#include "features/social/rules/ChatRules.h"
#include "features/store/rules/Items.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/social/Channels.h"
#include "server/store/Bag.h"
#include "server/world/Standing.h"
#include "social.pb.h"

namespace server {
namespace {

// Used up by lines to the world alone, and renewed by renewFreeLines when a new day comes.
constexpr int freeLinesADay = 5;
/// The world listens from the end of the tutorial on.
constexpr int worldEntryLevel = 2, guildEntryLevel = 1;
/// Less than the client's pause, so that no line which it lets through comes too soon.
constexpr int secondsBetweenLines = 3;

constexpr int speakerCardPrice = 5, mostSpeakerCardsAtOnce = 20;
/// From so many credits on, the player is asked again.
constexpr int weightyPurchase = 50;

Chat& chatOf(Player& player) {
    return *player.mutable_social()->mutable_chat();
}

// Worked out from the number used, so nothing else has to be kept in step: with 2 used, 5 - 2 = 3
// are left.
int freeLinesOf(const Player& player) {
    return freeLinesADay - player.social().chat().free_lines_used();
}

// ---- Talking ----

wire::ChannelCfg describeChannel(int entryLevel) {
    wire::ChannelCfg channel;
    channel.set_bswitch(true);
    channel.set_entrylevel(entryLevel);
    channel.set_interval(secondsBetweenLines);
    channel.set_msgmaxlen(MaxInputNum);
    return channel;
}

// Tells the client the same constants that sayLine and sellSpeakerCards check later. Change a
// limit in the constants, not here, or the two sides will disagree.
void sendChatTerms(Session& session, const wire::RceChatOpen&) {
    wire::RseChatOpen answer;
    *answer.mutable_guildcfg() = describeChannel(guildEntryLevel);
    *answer.mutable_worldcfg() = describeChannel(worldEntryLevel);
    answer.mutable_worldcfg()->set_costitemid(ItemId::speakerCard);
    answer.mutable_worldcfg()->set_costitemcntpermsg(1);
    answer.set_systemmsgswitch(true);
    answer.set_worldchatfreecnt(freeLinesOf(session.player()));

    wire::ItemSellCfg& cards = *answer.add_itemsellcfg();
    cards.set_itemid(ItemId::speakerCard);
    cards.set_sell(true);
    cards.set_price(speakerCardPrice);
    cards.set_buymaxcntpertime(mostSpeakerCardsAtOnce);
    session.send(answer);
}

ChatResult sayToWorld(Session& session, const std::string& text) {
    Player& player = session.player();
    if (player.level() < worldEntryLevel)
        return ChatResult::LevelTooLow;
    // Free lines go first, and a speaker card is charged once none is left. A failed charge
    // returns before the push, so an unpaid line reaches nobody.
    if (freeLinesOf(player) > 0)
        chatOf(player).set_free_lines_used(chatOf(player).free_lines_used() + 1);
    else if (charge(session, {.items = {{ItemId::speakerCard, 1}}}) != Lack::Nothing)
        return ChatResult::NoSpeakerCard;

    wire::RseWorldMsg line;
    line.set_uid(std::to_string(player.id()));
    line.set_name(player.name());
    line.set_msg(text);
    session.server().pushAround(player, line);
    return ChatResult::Sent;
}

ChatResult sayToGuild(Session& session, const std::string& text) {
    Server& server = session.server();
    const Player& player = session.player();
    GuildSeat seat;
    // The seat starts out empty and is left to the hook to fill. If it comes back without members,
    // the player counts as having no guild.
    server.answers().run(&Hooks::findGuildSeat, server, player, seat);
    if (seat.members.empty())
        return ChatResult::NoGuild;

    wire::RseGuildChannelMsg line;
    line.set_msgtype(static_cast<int>(GuildLine::Chat));
    line.set_username(player.name());
    line.set_armyrank(standingOf(server, player).militaryRank);
    line.set_guildrank(seat.position);
    line.add_msg(text);
    // The members include the speaker, so he gets his own line back by this way and needs no
    // separate push.
    for (const std::int64_t member : seat.members)
        server.push(member, line);
    return ChatResult::Sent;
}

// Checks what holds for both channels before handing the line to one of them. Both share one
// last_line, so a line to the guild also delays the next one to the world.
ChatResult sayLine(Session& session, ChatChannel channel, const std::string& text) {
    if (channel != ChatChannel::World && channel != ChatChannel::Guild)
        return ChatResult::NoSuchChannel;
    if (text.empty() || weightOfLine(text) > MaxInputNum)
        return ChatResult::BadLength;
    // The absolute value matters when the clock has been set back. With the last line at 1000 and
    // the clock now at 400, the gap counts as 600 and the line passes, instead of the player being
    // silent until 1003. A gap of 2 is too soon, a gap of 3 is enough.
    if (std::abs(unixTime() - session.player().social().chat().last_line()) < secondsBetweenLines)
        return ChatResult::TooSoon;
    const ChatResult result = (channel == ChatChannel::World ? sayToWorld : sayToGuild)(session, text);
    // Set only after success, so a refused line costs no waiting and may be tried again at once.
    if (result == ChatResult::Sent)
        chatOf(session.player()).set_last_line(unixTime());
    return result;
}

void answerChat(Session& session, const wire::RceChat& request) {
    wire::RseChat answer;
    answer.set_ret(static_cast<int>(sayLine(session, static_cast<ChatChannel>(request.channel()), request.msg())));
    answer.set_channel(request.channel());
    // Read after sayLine has run, so the number already takes account of this line. It is sent
    // with refusals as well.
    answer.set_worldchatfreecnt(freeLinesOf(session.player()));
    session.send(answer);
}

void renewFreeLines(Server&, Player& player) {
    // Looks before it clears, because chatOf goes through the mutable accessors and would create
    // empty records for a player who has never talked.
    if (player.social().chat().has_free_lines_used())
        chatOf(player).clear_free_lines_used();
}

// ---- Speaker cards ----

CardPurchaseResult sellSpeakerCards(Session& session, const wire::RceBuyCard& request) {
    using enum CardPurchaseResult;
    const wire::BuyCardInfo& order = request.buycardinfo();
    const int count = order.itemcnt();
    if (order.itemid() != ItemId::speakerCard)
        return NotSold;
    // The client states its own total, which must agree with the price here: 10 cards have to say
    // 10 * 5 = 50. The range is tested first, so the product stays small, and everything below can
    // count on 1 to 20 cards.
    if (count < 1 || count > mostSpeakerCardsAtOnce || order.totalcostcredit() != count * speakerCardPrice)
        return WrongTerms;
    // Stands before the charge, so that nobody pays for cards which his bag cannot hold.
    if (roomFor(session.player(), ItemId::speakerCard) < count)
        return NoRoom;
    const Goods price{.credits = order.totalcostcredit()};
    // Only a trial order is asked again, from 50 credits on, which is ten cards, and nothing is
    // taken for it. A player who could not pay is not asked but falls through to the charge, which
    // tells him that he has too few credits. The confirmed order has to come without trybuy.
    if (request.trybuy() && price.credits >= weightyPurchase && lackFor(session.player(), price) == Lack::Nothing)
        return AskAgain;
    if (charge(session, price) != Lack::Nothing)
        return TooFewCredits;
    grant(session, {.items = {{ItemId::speakerCard, count}}});
    return Done;
}

void answerCardPurchase(Session& session, const wire::RceBuyCard& request) {
    wire::RseBuyCard answer;
    answer.set_ret(static_cast<int>(sellSpeakerCards(session, request)));
    *answer.mutable_buycardinfo() = request.buycardinfo();
    session.send(answer);
}

// ---- News ----

/// The realm hears of each fifth level.
void announcePromotion(Server& server, Player& player, std::int64_t) {
    // Whole-number division shows whether a multiple of five was passed. From 9 to 11 the quotient
    // goes from 1 to 2, which is news; from 11 to 14 it stays 2. A jump over several steps makes
    // one line, with the level reached.
    constexpr int promotionText = 20, step = 5;
    const Chat& chat = player.social().chat();
    if (!server.sessionOf(player.id()) || !chat.has_level_announced() ||
        player.level() / step <= chat.level_announced() / step)
        return;
    // Moved on before the broadcast, so the next pass of time finds the same quotient and stays
    // quiet.
    chatOf(player).set_level_announced(player.level());
    broadcast(server, player, promotionText, {player.name(), std::to_string(player.level())});
}

// ---- The notice: whoever changes its text gives it a later time ----

constexpr int noticeType = 1, noticeTime = 1'767'225'600;

void greetPlayer(Session& session) {
    Player& player = session.player();
    // Promotions are reckoned from the level at login, so levels gained while away are not
    // announced. This has to come before the return below, which is taken whenever there is no
    // notice to show.
    chatOf(player).set_level_announced(player.level());
    const auto content = platform::Folders::readInstalled("assets/operator/notice.html");
    // Without the file there is no notice, and that is no error. A notice read at this time or a
    // later one is not sent again.
    if (!content || player.social().chat().notice_read() >= noticeTime)
        return;
    wire::RseNoticeMsg notice;
    notice.set_type(noticeType);
    notice.set_noticetime(noticeTime);
    notice.set_content(*content);
    session.send(notice);
}

void markNoticeRead(Session& session, const wire::RceOpenMsg& read) {
    // Both type and time must match, so a late answer to an earlier notice does not mark the
    // present one as read.
    if (read.type() == noticeType && read.noticetime() == noticeTime)
        chatOf(session.player()).set_notice_read(noticeTime);
}

} // namespace

void addChatAnswers(Answers& answers) {
    answers.add(sendChatTerms, answerChat, answerCardPurchase, markNoticeRead);
    // The login hook has to set the announced level before announcePromotion has anything to
    // compare with; until then that hook does nothing.
    answers.hook({.login = greetPlayer, .passTime = announcePromotion, .newDay = renewFreeLines});
}

} // namespace server
