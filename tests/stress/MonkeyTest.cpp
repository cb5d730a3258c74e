// By hand: SEED=7 MINUTES=60 stress_tests --gtest_filter='AMonkey.*Veteran*'. TRAIL=1 prints every deed.

#include "stress/Monkey.h"
#include "base/BASE.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "player.pb.h"

using namespace platform;

namespace {

enum class Account { Beginner, Newcomer, Veteran };

/// What one start of the game hands on to the next.
struct Diary {
    Duration played{};
    std::set<std::string> windows;

    static std::filesystem::path file() { return Folders::storage() / "diary.json"; }
    static Diary read() {
        const Json kept = Json::parse(Files::read(file()).value_or("[0, []]"));
        return {Duration(kept[0].get<std::int64_t>()), kept[1].get<std::set<std::string>>()};
    }
    void write() const { EXPECT_TRUE(Files::write(file(), Json::array({played.count(), windows}).dump())); }
};

/// Now and then, for a few deeds: late answers, none at all, or a line that breaks.
void misbehave(server::Server& server, Random& random) {
    const int whim = random.below(400);
    if (whim == 0)
        server.dropLines();
    else if (whim < 6)
        server.mischief.delay = fromSeconds(random.between(0.2, 4));
    else if (whim < 8)
        server.mischief.attackRefusal = 1 + random.below(20);
    else if (whim < 10)
        server.onRequest = [&server](const wire::Message& request) {
            server.mischief.ignored = {request.GetDescriptor()};
        };
    else if (whim < 90)
        server.mischief = {}, server.onRequest = nullptr;
}

void expectWayOn(Game& game, Monkey& monkey) {
    for (int seconds = 0; seconds < 90; seconds += 2, game.player.wait(2s))
        if (monkey.hasWayOn() || hasGameEnded(game.player))
            return;
    game.player.savePicture("deadEnd");
    ADD_FAILURE() << "There is no way on after\n" << monkey.trail();
}

void playUntilItEnds(Account account, int seed, Duration wanted) {
    Diary diary = Diary::read();
    Clock::setDate(Clock::date() + diary.played);
    Game game;
    game.server.skipsTutorial = account != Account::Beginner;
    account == Account::Veteran ? game.startAsVeteran() : game.enterBase();
    EXPECT_EQ(BASE::_credits, game.record().credits());

    const std::uint64_t ownSeed = seed + diary.played.count();
    Monkey monkey(game, ownSeed);
    Random serversWhim(ownSeed);
    watchWarnings([&](const std::string& warning) { ADD_FAILURE() << warning << ", after\n" << monkey.trail(); });
    while (diary.played + Clock::now() < wanted && !hasGameEnded(game.player) && !testing::Test::HasFailure()) {
        misbehave(game.server, serversWhim);
        monkey.act();
        expectWayOn(game, monkey);
    }
    diary.played += Clock::now();
    diary.windows.insert(monkey.windowsSeen().begin(), monkey.windowsSeen().end());
    diary.write();
}

void letLoose(Account account) {
    const Duration wanted = std::chrono::minutes(settingOr("MINUTES", 3));
    while (Diary::read().played < wanted && !testing::Test::HasFailure())
        harness::inEarlierRun([&] { playUntilItEnds(account, settingOr("SEED", 1), wanted); });
    const std::set<std::string> windows = Diary::read().windows;
    std::printf("Windows reached: %s\n", join({windows.begin(), windows.end()}, " ").c_str());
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
