// By hand: SEED=7 MINUTES=60 stress_tests --gtest_filter='AMonkey.*Veteran*'. TRAIL=1 prints every deed.
// For many hours on all cores: tests/stress/run.
// PAUSE=8 has it come back every eight hours, after SESSION=5 minutes, and play a career without gifts. What happened
// to the base meanwhile is printed.
// CUT=60 cuts the line every sixty minutes, for up to a minute. Ten seconds after it is back, client and server must
// agree without a load. Five minutes before each cut the monkey wakes up.

#include "stress/Monkey.h"
#include "base/rules/Level.h"
#include "base/yard/LostAnswers.h"
#include "base/yard/Switching.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "features/ranks/rules/RankSkills.h"
#include "features/store/rules/Items.h"
#include "launcher/GMainLoader.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "player.pb.h"
#include "server/Time.h"
#include "server/accounts/Verification.h"
#include "server/attacks/Battles.h"
#include "server/players/Goods.h"
#include "server/prepared/Newcomer.h"
#include "stress/Balances.h"

#include <iostream>

using namespace platform;

namespace {

enum class Account { Beginner, Newcomer, Veteran };

/// What one start of the game hands on to the next.
struct Diary {
    Duration played{};
    Duration passed{}; ///< with the pauses between the starts
    Monkey::Memory memory;
    std::set<std::string> requests; ///< that the server has heard

    static std::filesystem::path file() { return Folders::storage() / "diary.json"; }
    static Diary read() {
        const auto text = Files::read(file());
        if (!text)
            return {};
        const Json kept = Json::parse(*text);
        return {Duration(kept[0].get<std::int64_t>()),
                Duration(kept[1].get<std::int64_t>()),
                {kept[2].get<std::map<std::string, int>>(), kept[3].get<std::set<std::string>>()},
                kept[4].get<std::set<std::string>>()};
    }
    void write() const {
        const Json kept = Json::array({played.count(), passed.count(), memory.tries, memory.windows, requests});
        EXPECT_TRUE(Files::write(file(), kept.dump()));
    }
};

/// Seconds, hours or days.
Duration pauseBeforeNextStart(Random& chance) {
    constexpr double day = 86'400;
    if (const int hours = settingOr("PAUSE", 0); hours > 0)
        return std::chrono::hours(hours);
    return fromSeconds(std::pow(chance.next(), 4) * 6 * day);
}

/// Now and then, for a few deeds: late answers, refusals, a line that breaks, or no answer to what is asked next.
void misbehave(server::Server& server, Random& random, bool& ignoresNext) {
    const int whim = random.below(400);
    if (whim == 0)
        server.dropLines();
    else if (whim < 6)
        server.mischief.delay = server.mischief.webDelay = fromSeconds(random.between(0.2, 4));
    else if (whim < 14)
        server.mischief.refusal = 2 + random.below(19);
    else if (whim < 16)
        ignoresNext = true;
    else if (whim < 90)
        server.mischief = {};
}

bool isInBase() {
    return LOGIN::_playerID != 0 && GLOBAL::_loaderRemoved && !BASE::_loading && !BASE::_loadBase;
}

void expectWayOn(Game& game, Monkey& monkey) {
    for (int seconds = 0; seconds < 90; seconds += 2, game.player.wait(2s))
        if (monkey.hasWayOn() || hasGameEnded(game.player))
            return;
    game.player.savePicture("deadEnd");
    ADD_FAILURE() << "There is no way on after\n" << monkey.trail();
}

enum class Login { Guest, Social };

/// False unless somebody new is asked who they are.
bool logIn(Game& game, Monkey& monkey, Login login) {
    if (game.player.sees("messageWindow")) // it asks whether to play on with the base of that account
        return false;
    if (login == Login::Guest || !game.player.sees("Quicklylogin") || !monkey.tap("fb_btn"))
        return monkey.tap("Quicklylogin");
    game.player.type("Ann Longstocking");
    monkey.tap("mima");
    game.player.type("madeup99");
    game.player.press(Key::Enter);
    game.player.wait(2s);
    return true;
}

/// From the logos to the own base. The monkey may play with the login windows first, while nobody can log in, and is
/// then shown the way.
void enter(Game& game, Monkey& monkey, Duration idling, Login login = Login::Guest) {
    constexpr Duration longest = 10min;
    if (idling > 0s)
        game.server.mischief.deadPaths = {"/login_server.php"};
    game.launch();
    while (!isInBase() && !hasGameEnded(game.player) && Clock::now() < longest) {
        if (Clock::now() > idling / 2)
            game.server.mischief.deadPaths.clear();
        if (Clock::now() <= idling || !(logIn(game, monkey, login) || monkey.tap("jinru_bt")))
            monkey.act();
        expectWayOn(game, monkey);
    }
    if (Clock::now() < longest)
        return;
    game.player.savePicture("noLogin");
    ADD_FAILURE() << "Nobody gets in after\n" << monkey.trail();
}

/// However the play went, a fresh load puts everything right.
void expectSoundReload(Game& game) {
    game.server.mischief = {};
    game.player.wait(25s); // requests without an answer have failed by then
    if (hasGameEnded(game.player) || !isInBase() || !isHome() || !TUTORIAL::_completed)
        return;
    BASE::LoadBase();
    if (game.player.waitUntil(isInBase) && game.server.sessionOf(LOGIN::_playerID))
        expectBalancesOfServer(game);
}

bool isSittingAtHome(Game& game) {
    return !hasGameEnded(game.player) && isInBase() && isHome() && TUTORIAL::_completed && !isFightAtHome() &&
           game.server.sessionOf(LOGIN::_playerID);
}

/// Something may end while the line is down.
void cutLine(Game& game, Random& chance) {
    game.server.mischief = {};
    game.player.wait(25s); // requests without an answer have failed by then
    if (!isSittingAtHome(game))
        return;
    const int loads = GLOBAL::_loadCount;
    game.server.closeGamePort();
    game.server.dropLines();
    game.player.wait(fromSeconds(chance.between(0, 60)));
    game.server.openGamePort();
    if (!game.player.waitUntil([&] { return game.server.sessionOf(LOGIN::_playerID) != nullptr; }, 1min))
        return ADD_FAILURE() << "The line stays cut";
    game.player.wait(10s);
    if (!isSittingAtHome(game))
        return;
    EXPECT_EQ(GLOBAL::_loadCount, loads);
    EXPECT_NEAR(GLOBAL::Timestamp(), server::unixTime(), 5);
    expectBalancesOfServer(game);
}

/// At a few frames a second, which is enough for the buildings.
void sitIdle(Game& game, Duration time) {
    const int usualRate = 60;
    Clock::setFrameRate(4);
    game.player.wait(time);
    Clock::setFrameRate(usualRate);
}

/// What a longer career brings until the next start: wealth, an army, rank, and the question that follows many attacks.
void makeCareer(Game& game, Random& chance) {
    server::Session* session = game.server.sessionOf(LOGIN::_playerID);
    if (!session || session->player().tutorial_stage() < server::tutorialCompleted)
        return;
    EXPECT_TRUE(session->change([&] {
        server::Player& player = session->player();
        server::grant(*session, {.metal = 20'000,
                                 .oil = 20'000,
                                 .credits = 2'000,
                                 .exploit = 1'000,
                                 .items = {{ItemId::renameCard, 1}},
                                 .troops = {{2, 8}, {3 + chance.below(10), 4}, {13 + chance.below(10), 2}}});
        player.set_points(std::max(player.points(), startOfLevel(10 + chance.below(10))));
        player.set_level(levelOf(player.points() + player.base_value()).level);
        if (chance.below(4) == 0)
            player.mutable_verification()->set_attacks(server::attacksBetweenQuestions);
        auto& slots = *player.mutable_career()->mutable_slots();
        if (chance.below(2) == 0 && !slots.empty() && slots.rbegin()->number() == marshalSlot)
            slots.RemoveLast();
    }));
}

/// Raiders who are left and have not withdrawn have taken the base.
bool hasFallen(const server::Battle& battle) {
    int left = -unitsLostBy(battle.attacker());
    for (const wire::FightEquip& event : battle.attacker().events()) {
        if (server::BattleEvent{event.showtype()} == server::BattleEvent::Withdrawal)
            return false;
        left += server::BattleEvent{event.showtype()} >= server::BattleEvent::UnitsSent ? event.num() : 0;
    }
    return left > 0;
}

/// What prepared commanders have done to the base since the last start.
void tellOfRaids(Game& game) {
    const server::Player& player = game.record();
    for (const server::Battle& battle : player.war().battles()) {
        if (battle.defender().id() == player.id() && battle.began() >= player.login_before())
            std::cout << "Raid on level " << player.level() << " by level " << battle.attacker().level() << ": "
                      << (hasFallen(battle) ? "fell, " : "held, ") << battle.defender().metal() << " metal and "
                      << battle.defender().oil() << " oil lost, " << player.metal() << " and " << player.oil()
                      << " left\n";
    }
}

void playUntilItEnds(Account account, int seed, Duration wanted) {
    Diary diary = Diary::read();
    const std::uint64_t ownSeed = 1'000'003ull * seed + diary.played.count();
    Random chance(ownSeed);
    Clock::setDate(Clock::date() + diary.passed);
    bool ignoresNext = false;
    Game game;
    game.server.skipsTutorial = account != Account::Beginner;
    game.server.makesVeterans = account == Account::Veteran;
    game.server.offersSocialNetwork = seed % 3 == 0;
    game.server.offers.takeAlternativeForm = seed % 5 == 0;
    game.server.onRequest = [&](const wire::Message& request) {
        diary.requests.insert(request.GetDescriptor()->name());
        if (std::exchange(ignoresNext, false))
            game.server.mischief.ignored = {request.GetDescriptor()};
    };
    // A warning may still come when this has ended.
    const auto monkey = std::make_shared<Monkey>(game, ownSeed, std::move(diary.memory));
    watchWarnings([=](const std::string& warning) { ADD_FAILURE() << warning << ", after\n" << monkey->trail(); });

    enter(game, *monkey, chance.below(3) == 0 ? 1min : 0s, seed % 6 == 0 ? Login::Social : Login::Guest);
    if (isInBase()) {
        expectBalancesOfServer(game);
        tellOfRaids(game);
    }
    const int session = settingOr("SESSION", 0);
    const Duration betweenCuts = std::chrono::minutes(settingOr("CUT", 0));
    const Duration length = betweenCuts > 0s ? 24h
                            : session > 0    ? std::chrono::minutes(session)
                                             : fromSeconds(chance.between(60, 1800));
    const Duration end = std::min(wanted - diary.played, Clock::now() + length);
    Duration nextCut = Clock::now() + 5min;
    while (Clock::now() < end && !hasGameEnded(game.player) && !testing::Test::HasFailure()) {
        if (betweenCuts > 0s && Clock::now() >= nextCut) {
            cutLine(game, chance);
            sitIdle(game, std::max<Duration>(betweenCuts - 5min, 0s));
            nextCut = Clock::now() + 5min;
        }
        misbehave(game.server, chance, ignoresNext);
        monkey->act();
        expectWayOn(game, *monkey);
    }
    expectSoundReload(game);
    if (settingOr("PAUSE", 0) == 0)
        makeCareer(game, chance);
    diary.played += Clock::now();
    diary.passed += Clock::now() + pauseBeforeNextStart(chance);
    diary.memory = monkey->memory();
    diary.write();
}

/// However the monkey has played it, the tutorial's finger still leads to its end.
void finishTutorial() {
    const Diary diary = Diary::read();
    Clock::setDate(Clock::date() + diary.passed);
    Game game;
    game.server.skipsTutorial = false;
    Monkey monkey(game, diary.played.count());
    enter(game, monkey, 0s);
    const Duration end = Clock::now() + 15min;
    for (; !TUTORIAL::_completed && Clock::now() < end; game.player.wait(300ms))
        if (!monkey.tap("where the finger points") && !monkey.tap("the tutorial's words") &&
            game.player.sees("nameTxt"))
            game.player.type("Monty"), game.player.press(Key::Enter);
    if (!TUTORIAL::_completed)
        game.player.savePicture("tutorialStuck");
    EXPECT_TRUE(TUTORIAL::_completed) << "It stands still at step " << TUTORIAL::_tutorialStep;
}

void letLoose(Account account) {
    const Duration wanted = std::chrono::minutes(settingOr("MINUTES", 3));
    while (Diary::read().played < wanted && !testing::Test::HasFailure())
        harness::inEarlierRun([&] { playUntilItEnds(account, settingOr("SEED", 1), wanted); });
    if (account == Account::Beginner)
        harness::inEarlierRun(finishTutorial);
    const Diary diary = Diary::read();
    const auto list = [](const std::set<std::string>& names) { return join({names.begin(), names.end()}, " "); };
    std::printf("Played %.0f minutes\nWindows reached: %s\nRequests made: %s\n", toSeconds(diary.played) / 60,
                list(diary.memory.windows).c_str(), list(diary.requests).c_str());
}

} // namespace

TEST(AMonkey, CannotBreakTheTutorial) {
    letLoose(Account::Beginner);
}

TEST(AMonkey, CannotBreakANewcomersGame) {
    letLoose(Account::Newcomer);
}

TEST(AMonkey, CannotBreakTheVeteransGame) {
    letLoose(Account::Veteran);
}
