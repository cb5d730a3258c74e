// A server that sends nonsense may confuse the game or end it, but not crash it or make it hang.
// By hand: SEED=7 WINDOWS=200 MINUTES=30 stress_tests --gtest_filter='AHostileServer.*'. TRAIL=1 prints what is sent.

#include "player.pb.h"
#include "stress/Monkey.h"
#include "support/RandomMessage.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

class AHostileServer : public testing::Test {
protected:
    AHostileServer() { Game::needsEveryText = false; } // no pack has texts for numbers that are made up
};

void noteSent(const wire::Message& message) {
    if (std::getenv("TRAIL"))
        std::fprintf(stderr, "%s: %.300s\n", message.GetTypeName().c_str(), message.ShortDebugString().c_str());
}

/// These end the session or replace the base, after which the others would find nobody.
bool changesEverything(const wire::Message& message) {
    const std::set<std::string> names{"RseAuthState", "RseDummy", "RseInit", "RseLoad", "RseDownLoadFileNew"};
    return names.contains(message.GetDescriptor()->name());
}

/// Sends one message of every class that it takes, each filled by chance.
void sendNonsense(Game& game, Random& random, const std::function<bool(const wire::Message&)>& takes) {
    const std::int64_t playerId = game.record().id();
    for (const int id : game.server.registry().ids()) {
        const wire::Message& blank = *game.server.registry().GetPkgByType(id);
        if (!blank.GetDescriptor()->name().starts_with("Rse") || !takes(blank))
            continue;
        const auto message = randomMessage(blank, random);
        SCOPED_TRACE(message->GetTypeName());
        noteSent(*message);
        EXPECT_TRUE(changesEverything(blank) || game.server.sessionOf(playerId)) << "nobody hears it";
        game.server.push(playerId, *message);
        game.player.waitFrames();
    }
    game.player.wait(3s);
}

} // namespace

TEST_F(AHostileServer, SendsEveryMessageFilledByChance) {
    Game game;
    Random random(settingOr("SEED", 1));
    game.startAsVeteran();
    for (int round = 0; round < 3; ++round)
        sendNonsense(game, random, std::not_fn(changesEverything));
    sendNonsense(game, random, changesEverything);
}

TEST_F(AHostileServer, SendsThemWhileAWindowIsOpen) {
    int seed = 1000 * settingOr("SEED", 1);
    Random choice(seed);
    std::vector<std::string> samples = Samples::names();
    std::erase_if(samples, [](const std::string& name) { return !Samples::named(name).needsVeteran; });
    for (int left = settingOr("WINDOWS", 3); left > 0 && !samples.empty(); --left) {
        const auto sample = samples.begin() + choice.below(static_cast<int>(samples.size()));
        SCOPED_TRACE(*sample);
        ++seed;
        harness::inEarlierRun([&] {
            Game game;
            Random random(seed);
            game.startAsVeteran();
            Samples::named(*sample).open();
            game.player.wait(Samples::timeToSettle);
            sendNonsense(game, random, std::not_fn(changesEverything));
        });
        samples.erase(sample);
    }
}

/// Such answers get past the first checks, and to the requests that wait for them.
TEST_F(AHostileServer, SpoilsOneFieldOfItsTrueAnswers) {
    constexpr int minutesOfAStart = 2;
    for (int minute = 0; minute < settingOr("MINUTES", minutesOfAStart); minute += minutesOfAStart) {
        harness::inEarlierRun([&] {
            Game game;
            game.startAsVeteran();
            const int seed = 1000 * settingOr("SEED", 1) + minute;
            Random random(seed);
            game.server.mischief.spoils = [&](wire::Message& message) {
                spoilOneField(message, random);
                noteSent(message);
            };
            Monkey monkey(game, seed);
            while (Clock::now() < std::chrono::minutes(minutesOfAStart) && !hasGameEnded(game.player))
                monkey.act();
        });
    }
}
