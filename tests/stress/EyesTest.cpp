// By hand, to find windows that show what is no longer so: each is open while the day, the month, a festival and the
// rounds turn, and is then opened anew. What a player can read in only one of the two is printed.
//
//     ONLY=arena stress_tests --gtest_also_run_disabled_tests --gtest_filter='Eyes.*'

#include "platform/display/Button.h"
#include "platform/display/MovieClip.h"
#include "platform/storage/Folders.h"
#include "platform/text/TextField.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

#include <iostream>
#include <regex>

using namespace platform;

namespace {

/// What each text, button and resting clip shows, by its path.
using Sight = std::map<std::string, std::string>;

/// Two looks are never taken at the same second.
std::string withoutTimes(const std::string& text) {
    // Each time becomes one "#": "2:05:09" by the first alternative, "3 days 4 hours" by the
    // second. "2h5m" needs the third, as there is no word boundary between "h" and "5".
    static const std::regex time(R"(\d+(:\d\d)+|(\d+ ?(days?|hours?|minutes?|[dhms])\b ?)+|(\d+[dhms])+)");
    return std::regex_replace(text, time, "#");
}

std::string contentOf(const DisplayObject& object) {
    if (const auto* field = dynamic_cast<const TextField*>(&object))
        return withoutTimes(field->text());
    if (const auto* button = dynamic_cast<const Button*>(&object))
        return button->enabled() ? "on" : "off";
    // The frame of a playing clip depends on the moment of the look, so only a resting one with
    // several frames counts. For anything else the result is empty, and look() records nothing.
    const auto* clip = dynamic_cast<const MovieClip*>(&object);
    return clip && clip->totalFrames() > 1 && !clip->isPlaying() ? "frame " + std::to_string(clip->currentFrame()) : "";
}

void look(const DisplayObject& object, const std::string& path, Sight& sight) {
    if (!object.visible() || object.alpha() == 0)
        return;
    std::string own = path + "." + object.name();
    // Three texts named "label" under one parent get paths that end in label, label' and label''.
    // The marks follow the order of the children, so two looks match only while that order stays.
    while (sight.contains(own))
        own += "'";
    if (const std::string content = contentOf(object); !content.empty())
        sight[own] = content;
    if (const auto* sprite = dynamic_cast<const Sprite*>(&object)) {
        for (const DisplayObjectPtr& child : sprite->children())
            look(*child, own, sight);
    }
}

// Runs one game and looks at one window in it. openAndLook has to come before lookAgain, since it
// takes the ground that both leave out.
class Watch {
public:
    explicit Watch(const std::string& window) : _window(window) { _game.startAsVeteran(); }

    Sight openAndLook() {
        clear();
        _ground = lookAround();
        Samples::named(_window).open();
        _game.player.wait(1200ms);
        return lookAround();
    }
    Sight lookAgain() { return lookAround(); }
    void waitUntil(std::chrono::sys_seconds moment) {
        while (Clock::date() < moment)
            _game.player.wait(1s);
    }

private:
    /// Beyond what shows without the window.
    Sight lookAround() {
        Sight sight;
        look(_game.player.stage(), "", sight);
        // Goes by path alone: what was there before the window opened is left out even if its text
        // has changed since.
        std::erase_if(sight, [this](const auto& entry) { return _ground.contains(entry.first); });
        return sight;
    }
    void clear() {
        _game.player.press(Key::Back);
        WindowManager::getInstance().clear();
        while (POPUPS::_open)
            POPUPS::Next();
        // Has to be empty before openAndLook takes the new ground. lookAround leaves out what the
        // old one holds, and the new ground would lack just those paths.
        _ground.clear();
        _game.player.wait(300ms);
    }

    const std::string _window;
    Game _game{Size{1136, 640}};
    Sight _ground;
};

// Takes copies, because operator[] adds an empty entry for a path that only the other look has.
// Such a path is printed with "" on one side.
void printDifference(const std::string& window, Sight stayed, Sight anew) {
    std::set<std::string> paths;
    for (const Sight* sight : {&stayed, &anew})
        for (const auto& [path, content] : *sight)
            paths.insert(path);
    for (const std::string& path : paths) {
        // Only the last two parts of the path are printed: ".a.b.list.label" in the window "arena"
        // gives "arena.list.label".
        if (stayed[path] != anew[path])
            std::cout << window << path.substr(path.rfind('.', path.rfind('.') - 1)) << ": \"" << stayed[path]
                      << "\", and anew \"" << anew[path] << "\"\n";
    }
    std::cout << std::flush;
}

} // namespace

TEST(Eyes, DISABLED_SeeNoOldStateAfterMidnight) {
    // A midnight that begins a day, a month and, as it is a Monday, a week.
    const std::chrono::sys_seconds turn = std::chrono::sys_days(std::chrono::July / 1 / 2024);
    const std::string only = std::getenv("ONLY") ? std::getenv("ONLY") : "";
    for (const std::string& name : Samples::names()) {
        const Sample& sample = Samples::named(name);
        if (!sample.needsVeteran || sample.isFinal || name.find(only) == std::string::npos)
            continue;
        harness::inEarlierRun([&] {
            // Set before the game starts, which leaves 80 seconds for the start. The window then
            // opens about ten seconds before the turn and is looked at again twelve seconds after
            // it.
            Clock::setDate(turn - 90s);
            Watch watch(name);
            watch.waitUntil(turn - 10s);
            watch.openAndLook();
            watch.waitUntil(turn + 12s);
            const Sight stayed = watch.lookAgain();
            printDifference(name, stayed, watch.openAndLook());
        });
        // Empties the storage but keeps the folder, so that the next window's game finds no files
        // of this one.
        for (const auto& entry : std::filesystem::directory_iterator(Folders::storage()))
            std::filesystem::remove_all(entry);
    }
}
