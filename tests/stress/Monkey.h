#pragma once

#include "platform/foundation/Random.h"
#include "support/WithGame.h"

#include <map>
#include <set>

/// A player without a plan: taps, drags, types and waits by chance, and likes best what it has tried least.
class Monkey {
public:
    /// What it knows from earlier starts of the game.
    struct Memory {
        std::map<std::string, int> tries; ///< by path
        std::set<std::string> windows;    ///< that it has seen
    };

    Monkey(Game& game, std::uint64_t seed, Memory memory = {})
        : _game(game), _random(seed), _memory(std::move(memory)) {}

    /// One deed, and a moment for it to have its effect.
    void act();
    /// False, and no deed, if a finger does not reach it.
    bool tap(const std::string& name);
    /// Whether anything on the screen answers to a finger.
    bool hasWayOn();

    const Memory& memory() const { return _memory; }
    /// Its latest deeds, for the report of a failure.
    std::string trail() const;

private:
    using Act = void (Monkey::*)();
    struct Deed {
        int weight; ///< in percent
        Act of;
    };
    static const Deed deeds[];
    Act dutyOfMoment();

    using Choice = std::map<std::string, std::vector<platform::Point>>; ///< by path
    std::string mostInviting(const Choice& choice);

    void tapSomething();
    void tapAnywhere();
    void holdSomething();
    void dragSomething();
    void leafThroughList();
    void placeBuilding();
    void landTroops();
    void spanBox();
    void typeSomething();
    void goBack();
    void lookAway();
    void doNothing();

    platform::Point anywhere();
    /// More likely than not on something that answers to a finger.
    platform::Point somewhere();
    void press(std::string deed, platform::Point position);
    void note(std::string deed);

    Game& _game;
    platform::Random _random;
    Memory _memory;
    std::deque<std::string> _trail;
};

/// Whether the game has ended itself, or shows a box that only lets the player leave.
bool hasGameEnded(harness::Player& player);
/// The number in an environment variable, for runs by hand.
int settingOr(const char* variable, int usual);
