// The festival's periods, its red packet, and the words that are won in attacks.

#include "base.pb.h"
#include "battle.pb.h"
#include "features/festivals/rules/WordMessages.h"
#include "festivals.pb.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/festivals/Festivals.h"
#include "server/players/Goods.h"

namespace server {
namespace {

// ---- The red packet ----

enum class RedPacketError { None, Over, Taken };

struct RedPacket {
    int credits;
    int weight;
};
// The weights add up to 100, so they read as percentages: 28 and 58 credits at 35 each, 88 at 25
// and 188 at 5.
constexpr RedPacket redPackets[] = {{28, 35}, {58, 35}, {88, 25}, {188, 5}};

void sendRedPacketInfo(Session& session, const wire::RceRedPacketInfo&) {
    wire::RseRedPacketInfo answer;
    // A player without an entry for this festival reads the default run, which says that no packet
    // was taken.
    answer.set_getredpacket(latestRun(session.player()).had_red_packet());
    session.send(answer);
}

RedPacketError openRedPacket(Session& session, wire::RseGetRedPacket& answer) {
    if (!isFestivalRunning(session.player()))
        return RedPacketError::Over;
    // The running festival is checked first because latestRun still returns the run of a festival
    // that has ended.
    if (latestRun(session.player()).had_red_packet())
        return RedPacketError::Taken;
    // This opens the run if the packet is the player's first act in the festival. From here on a
    // second request ends in Taken.
    openLatestRun(session.player()).set_had_red_packet(true);
    // The draw gives an index into redPackets. The amount is put in the answer and granted from
    // there, so the player gets exactly what is shown.
    answer.set_credit(redPackets[drawByWeight(redPackets, &RedPacket::weight)].credits);
    grant(session, {.credits = answer.credit()});
    return RedPacketError::None;
}

void answerRedPacket(Session& session, const wire::RceGetRedPacket&) {
    wire::RseGetRedPacket answer;
    // On a refusal only the error is set and the credit keeps its default.
    answer.set_err(static_cast<int>(openRedPacket(session, answer)));
    session.send(answer);
}

// ---- The words ----

enum class WordError { None, Over, TooFewWords, NoSuchOffer };

struct WordOffer {
    int id = 0;
    // The number needed of each kind of word, by position, in the same order as WordCounts.
    std::vector<int> words;
    int item = 0;
    int count = 0;

    static constexpr std::string_view table = "WordRewards";
    static Columns<WordOffer> columns() {
        return {{"id", &WordOffer::id},
                {"words", &WordOffer::words},
                {"item", &WordOffer::item},
                {"count", &WordOffer::count}};
    }
};

WordCounts asWordCounts(const auto& list) {
    WordCounts counts{};
    // A list that is too short leaves the remaining kinds at 0, and a longer one is cut. An empty
    // list from a fresh run thus becomes all zeros.
    std::copy_n(list.begin(), std::min<std::size_t>(list.size(), counts.size()), counts.begin());
    return counts;
}

WordCounts wordsOf(const Player& player) {
    return asWordCounts(latestRun(player).words());
}

// Combines the held counts with the change kind by kind and writes the whole list back. Nothing
// stops a count from falling below 0, so a caller that subtracts must check with coversNeed first.
void changeWords(Player& player, const WordCounts& change, const auto& operation) {
    WordCounts words = wordsOf(player);
    std::ranges::transform(words, change, words.begin(), operation);
    openLatestRun(player).mutable_words()->Assign(words.begin(), words.end());
}

/// All of one kind, since the result window has room for no more.
void findWords(Server&, const Outcome& outcome, wire::RseAttack& answer) {
    constexpr WordCounts weights{35, 25, 25, 15};
    if (!outcome.hasFallen || !isFestivalRunning(outcome.attacker))
        return;
    WordCounts found{};
    // The draw picks the kind, and damage of exactly 100 gives two of it instead of one; the other
    // kinds stay at 0.
    found[drawByWeight(weights, std::identity())] = outcome.damage == 100 ? 2 : 1;
    changeWords(outcome.attacker, found, std::plus());
    // The attack's answer carries only the words found now, not the total held.
    setWordNums(answer, found);
}

void sendWordOffers(Session& session, const wire::RceGetRewardList&) {
    wire::RseGetRewardList answer;
    for (const WordOffer& offer : table<WordOffer>().rows()) {
        wire::WordRewardInfo& info = *answer.add_rewardinfo();
        info.set_rewardid(offer.id);
        setWordNums(info, asWordCounts(offer.words));
        info.set_rewarditem(offer.item);
        info.set_itemcount(offer.count);
    }
    setWordsHeld(answer, wordsOf(session.player()));
    session.send(answer);
}

WordError exchangeWords(Session& session, int offerId, wire::RseExchangeWord& answer) {
    const WordOffer* offer = table<WordOffer>().find(&WordOffer::id, offerId);
    if (!offer)
        return WordError::NoSuchOffer;
    if (!isFestivalRunning(session.player()))
        return WordError::Over;
    // This check is what keeps the subtraction below from going negative.
    if (!coversNeed(wordsOf(session.player()), asWordCounts(offer->words)))
        return WordError::TooFewWords;
    // Someone who holds 5, 3, 4, 1 and takes an offer that needs 1, 1, 1, 1 is left with 4, 2, 3,
    // 0.
    changeWords(session.player(), asWordCounts(offer->words), std::minus());
    grant(session, {.items = {{offer->item, offer->count}}});
    answer.set_rewarditem(offer->item);
    answer.set_itemcount(offer->count);
    return WordError::None;
}

void answerWordExchange(Session& session, const wire::RceExchangeWord& request) {
    wire::RseExchangeWord answer;
    answer.set_err(static_cast<int>(exchangeWords(session, request.rewardid(), answer)));
    // Read after the exchange, so the client sees the reduced counts; on a refusal it gets the
    // unchanged ones.
    setWordsHeld(answer, wordsOf(session.player()));
    session.send(answer);
}

bool isGiftWaiting(const Player& player) {
    // The held words are captured once, so they are not looked up again for each offer.
    const auto isCovered = [held = wordsOf(player)](const WordOffer& offer) {
        return coversNeed(held, asWordCounts(offer.words));
    };
    // Words and an untaken packet outlast the festival in the run, so without this first condition
    // they would still be reported after its end.
    return isFestivalRunning(player) &&
           (!latestRun(player).had_red_packet() || std::ranges::any_of(table<WordOffer>().rows(), isCovered));
}

// ---- What a load tells ----

/// The icon stays for some days after the end, so that the snowman's rewards can still be collected.
void describeFestival(const Load& load, wire::RseLoad& answer) {
    constexpr std::int64_t closingTime = 3 * secondsInADay;
    // The latest festival may already be over; it is still announced, with an end time in the
    // past.
    const Festival festival = latestFestival(load.viewer);
    const auto announce = [&](FestivalType type, std::int64_t end) {
        wire::FestivalActivityInfo& info = *answer.add_festivalactivity();
        info.set_type(static_cast<int>(type));
        info.set_begintime(static_cast<std::int32_t>(festival.period.begin));
        info.set_endtime(static_cast<std::int32_t>(end));
    };
    // Only the icon of a festival with snow gets the three extra days; the entries below end with
    // the period itself.
    announce(FestivalType::Icon, festival.period.end + (festival.hasSnow ? closingTime : 0));
    announce(FestivalType::RedPacket, festival.period.end);
    announce(FestivalType::WordExchange, festival.period.end);
    if (festival.hasSnow)
        announce(FestivalType::Snowman, festival.period.end);
    if (isGiftWaiting(load.viewer))
        answer.set_hasfestivalactivityreward(true);
}

} // namespace

void addFestivalAnswers(Answers& answers) {
    answers.add(sendRedPacketInfo, answerRedPacket, sendWordOffers, answerWordExchange);
    answers.hook({.load = describeFestival, .attackEnded = findWords});
}

/// It is always a festival for her, and in each part of it a reward waits.
void giveVeteranFestivals(Player& player) {
    // This must come first, since it decides which periods latestFestival returns, and the entries
    // below are stored under the beginnings of those periods.
    player.mutable_festivities()->set_has_every_month(true);
    // The earlier festival is opened before the current one because openEntry drops the front
    // entry when it makes room. In the other order the current run would be the first to go. The
    // same holds for yesterday's and today's lamps.
    openRun(player, lastFinishedFestival(player).period).set_socks(420);
    openLampDay(player, dayAround(unixTime() - secondsInADay)).set_candies(240);

    changeWords(player, {5, 3, 4, 1}, std::plus());
    // Returns the run that changeWords has just opened, so the words and the values below end up
    // in one entry.
    FestivalRun& run = openLatestRun(player);
    run.set_snowballs(34);
    run.set_turned_in(27);
    BuiltStage& footing = *run.add_unclaimed();
    footing.set_stage(1);
    footing.set_place(3);
    run.set_lamps_lit(2);
    run.set_socks(96);

    LampDay& today = openLampDay(player, dayAround(unixTime()));
    today.set_lightings(12);
    today.set_candies(44);
    today.add_rewards_taken(1);
}

} // namespace server
