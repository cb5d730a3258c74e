// The game, played by lines on standard input while the clock waits: quicker than in real time, and as easy for a
// script as for a person. To keep one running in the background:
//
//     mkfifo moves; sleep infinity > moves &
//     stress_tests --gtest_also_run_disabled_tests --gtest_filter='ByHand.*' < moves > seen &
//     echo 'tap Quicklylogin' > moves; echo 'shot /tmp/now.png' > moves
//
// ACCOUNT=veteran begins on the veteran's base, ACCOUNT=newcomer behind the tutorial, and ACCOUNT=12 there with a base
// of level 12; otherwise it begins at the logos. SIZE=960x640 sets the screen, SOCIAL=1 offers the social network.
// FOLDER keeps the records for a later start, which DAY=2 moves to the next day.

#include "base/yard/Switching.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/prepared/Commanders.h"
#include "stress/Monkey.h"
#include "stress/Targets.h"

#include <iostream>
#include <sstream>

using namespace platform;

namespace {

constexpr const char* help = R"(see              what answers to a finger, and where; on the map, one of each kind
tap X Y          or tap NAME: the last word of what `see` shows
drag X Y X2 Y2   at an even speed, within half a second
type TEXT        into the field that was tapped
key back         or enter, tab, backspace
wait SECONDS     of game time
shot FILE.png    the screen
quit
)";

Size sizeOr(Size usual) {
    const char* wish = std::getenv("SIZE");
    return wish && std::sscanf(wish, "%lfx%lf", &usual.width, &usual.height) == 2 ? usual : usual;
}

void pressKey(harness::Player& player, const std::string& name) {
    const std::map<std::string, Key> keys{
        {"back", Key::Back}, {"enter", Key::Enter}, {"tab", Key::Tab}, {"backspace", Key::Backspace}};
    player.press(keys.at(name));
}

/// False once the player has had enough.
bool obey(Game& game, const std::string& order) {
    std::istringstream words(order);
    std::string verb, name;
    words >> verb >> std::ws;
    Point from, to;
    if (verb == "quit")
        return false;
    if (verb == "see") {
        std::set<std::string> seen;
        for (const Target& target : targetsOnScreen(game.player))
            if (seen.insert(target.path).second || !target.path.starts_with("map."))
                std::printf("%4.0f %4.0f  %s\n", target.position.x, target.position.y,
                            target.path.substr(target.path.starts_with('.')).c_str());
    } else if (verb == "tap" && words >> from.x >> from.y) {
        game.player.tapAt(from);
    } else if (verb == "tap") {
        game.player.tap(order.substr(4));
    } else if (verb == "drag" && words >> from.x >> from.y >> to.x >> to.y) {
        game.player.drag(from, to);
    } else if (verb == "type") {
        game.player.type(order.substr(5));
    } else if (verb == "key" && words >> name) {
        pressKey(game.player, name);
    } else if (double seconds = 0; verb == "wait" && words >> seconds) {
        game.player.wait(fromSeconds(seconds));
    } else if (verb == "shot" && words >> name) {
        EXPECT_TRUE(Files::write(name, game.player.picture()->encodePng()));
    } else {
        std::fputs(help, stdout);
    }
    return true;
}

/// Another base for the player, who loads it at once. The missions go on where the tutorial ends.
void riseToLevel(Game& game, int level) {
    constexpr int missionsOfTutorial = 4;
    server::makeCommander(game.record(), {.level = level});
    for (int mission = 1; mission <= missionsOfTutorial; ++mission)
        game.record().mutable_missions()->add_collected(mission);
    BASE::LoadBase();
    game.player.wait(10s);
}

} // namespace

TEST(ByHand, DISABLED_PlaysWhatStandardInputSays) {
    if (const char* folder = std::getenv("FOLDER"))
        Folders::setStorage(folder);
    watchWarnings([](const std::string& warning) { std::printf("warning: %s\n", warning.c_str()); });

    Game game(sizeOr({1280, 720}));
    Clock::setDate(Clock::date() + std::chrono::days(settingOr("DAY", 1) - 1));
    const std::string account = std::getenv("ACCOUNT") ? std::getenv("ACCOUNT") : "";
    game.server.skipsTutorial = !account.empty();
    game.server.offersSocialNetwork = std::getenv("SOCIAL") != nullptr;
    std::erase_if(game.server.realms, [](const server::Realm& realm) { return !realm.isRecommended; }); // as in play
    if (account.empty())
        game.launch();
    else
        account == "veteran" ? game.startAsVeteran() : game.enterBase();
    if (const int level = std::atoi(account.c_str()))
        riseToLevel(game, level);

    bool isPlaying = true;
    for (std::string order; isPlaying && std::getline(std::cin, order);) {
        try {
            isPlaying = obey(game, order);
        } catch (const std::exception& refusal) {
            std::printf("%s\n", refusal.what());
        }
        std::printf("after %.1f s\n", toSeconds(Clock::now()));
        std::fflush(stdout);
    }
}
