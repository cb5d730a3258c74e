#pragma once

#include "harness/Player.h"
#include "server/Server.h"
#include "support/HeldLine.h"

/// A test with a player in front of the whole game, and the server that the game talks to. Nothing runs yet.
///
///     TEST_F(WithGame, ...) { startSession(); ... }
///
/// After `harness::inEarlierRun`, make a `Game` by hand instead: the fixture would come too early.
class Game {
public:
    explicit Game(platform::Size screen = {960, 640}, server::Server::Options options = {});

    /// From the logos to a session that has its init answer, as a guest on the realm that is offered.
    void startSession();
    /// The same, and on until the own base stands and the loading screen is gone. The tutorial is behind the player,
    /// unless `server.skipsTutorial` was switched off.
    void enterBase();
    /// The same as the veteran.
    void startAsVeteran();

    // The same road, step by step.

    /// Puts the game on the stage.
    void launch();
    /// Waits for the first window and takes its quick start.
    void enterAsGuest();
    /// Waits for the choice of servers, and enters the one that it shows.
    void enterServer();
    void waitForSession();
    /// Until the base that was asked for stands. It does not sit through the rest of the loading screen, and leaves
    /// the daily gift for later.
    void waitForBase();

    // What the player reads, as `harness::Player` has it.

    std::string textOf(std::string_view path) { return player.textOf(path); }
    bool reads(std::string_view words) { return player.reads(words); }

    /// What the server keeps of the player who is logged in, and that player's line. Both throw if there is none.
    server::Player& record() { return session().player(); }
    server::Session& session();

    harness::Player player;
    server::Server server;

    /// Whether a text that is missing fails the test: it shows its key, which a test would hardly notice.
    static inline bool needsEveryText = true;
};

class WithGame : public testing::Test, public Game {};
