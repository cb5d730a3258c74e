/*
 * Reads the command line and chooses one of the ways to run: the desktop window or the outer
 * launcher, with the game's own server in a process beside it unless another operator is named, or
 * an offscreen run that writes one picture. Unavailable records, and a server that breaks down
 * behind the outer launcher, are explained in a window of their own. Other exceptions end in main,
 * which logs them and returns the failure code.
 */
#include "core/global/LineState.h"
#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "game/GameModule.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Random.h"
#include "platform/runtime/Runtime.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "program/CommandLine.h"
#include "program/Desktop.h"
#include "program/Newcomer.h"
#include "program/OuterPlay.h"
#include "program/OwnServer.h"
#include "program/ServerProcess.h"
#include "program/WindowSize.h"
#include "server/records/OpenRecords.h"
#include "ui/Dialogs.h"
#include "ui/samples/Samples.h"

#include <iostream>

using namespace platform;

namespace {

// Runs in the server's process for play, but in the game's own for takeShot. The result is null if
// another operator is named.
std::unique_ptr<server::Server> startServerFor(const CommandLine& line) {
    auto server = startOwnServer();
    if (server)
        server->makesVeterans = line.veteran;
    if (server && line.outer)
        releaseModule(*server);
    return server;
}

// Only sets the end for 20 seconds later, so the caller has to let the loop run for the message to
// be seen.
void tellAndEnd(const std::string& text) {
    constexpr Duration timeToRead = 20s;
    GLOBAL::ErrorMessage(text, ErrorKind::OrangeBox);
    Clock::after(timeToRead, Owner::none(), [] { Device::exit(); });
}

/// Where no game shows. Whoever started it by its icon sees no terminal.
int explainOnScreen(std::optional<Size> size, const std::string& textKey, const std::string& detail = {},
                    const std::function<void()>& onSeen = {}) {
    constexpr Duration timeToNotice = 3s;
    // startTavelk is not called on this path, so the texts are installed here, before Locales::Get
    // needs them.
    Locales::install(Folders::readInstalled("assets/" + Locales::lang).value_or(""));
    playOnDesktop(size, [&](Stage& stage) {
        GLOBAL::_gameTargetSize = {0, 0, stage.size().width, stage.size().height};
        tellAndEnd(Locales::Get(textKey, positional(PlayerName{detail})));
        // If the window is closed within these three seconds, onSeen does not run and what it
        // would clear away remains.
        if (onSeen)
            Clock::after(timeToNotice, Owner::none(), onSeen);
    });
    // The run failed to bring up a game, whatever code the window returned.
    return EXIT_FAILURE;
}

constexpr const char* brokenDown = "server_broke_down";

// The callbacks hold the server by reference, so it has to outlive the run; play keeps it until
// this returns.
int playBeside(const ServerProcess& server, std::optional<Size> size) {
    CommunicateWatcher::hasServerEnded = [&] { return server.hasBrokenDown(); };
    Timer watch;
    watch.every(1s, [&] {
        if (!CommunicateWatcher::hasServerEnded())
            return;
        // Otherwise the message would come again every second until the end.
        watch.stop();
        CommunicateWatcher::isGivenUp = true;
        tellAndEnd(Locales::Get(brokenDown));
    });
    return playOnDesktop(size, [](Stage& stage) { startTavelk(&stage, nullptr); });
}

// The handler covers the whole body. ServerProcess throws here again what its process reported
// about the records, so the explanation opens without a server.
int play(const CommandLine& line) try {
    // The result is empty only when a given server breaks down, so value() has one here.
    if (!hasOwnServer())
        return line.outer ? playThroughOuterLauncher(nullptr, line.size).value()
                          : playOnDesktop(line.size, [](Stage& stage) { startTavelk(&stage, nullptr); });
    // Has to come before the server's start, which puts its records into the folder "server" below
    // the storage folder.
    if (line.veteran)
        Folders::setStorage(Folders::storage() / "veteran");
    const ServerProcess server([&] { return startServerFor(line); });
    if (!line.outer)
        return playBeside(server, line.size);
    const auto code = playThroughOuterLauncher(&server, line.size);
    // No code means that the server broke down and the launcher was killed, so no game is left to
    // show the message.
    return code ? *code : explainOnScreen(line.size, brokenDown);
} catch (const server::RecordsUnavailable& reason) {
    warn(reason.what());
    return explainOnScreen(line.size, reason.textKey, reason.detail,
                           [note = reason.note] { std::filesystem::remove(note); });
}

/// In the running game.
void show(const Sample& sample) {
    sample.open();
    Clock::advance(Samples::timeToSettle);
}

/// Nothing of the machine or the moment reaches the picture, so that it comes out the same every time.
int takeShot(const CommandLine& line) {
    // Declared first and so destroyed last, after the server and the runtime.
    const TemporaryFolder storage;
    Folders::setStorage(storage.path());
    Random::shared() = Random(1);
    Clock::setDate(std::chrono::sys_days(std::chrono::June / 6 / 2024) + 12h);
    // waitFor and the check before the picture look for this exit code and turn it into an
    // exception.
    watchUncaughtErrors([](const std::string&) { Device::exit(EXIT_FAILURE); });
    Runtime runtime(
        {.title = "Tavelk", .size = line.size.value_or(WindowSize::usual), .mode = Window::Mode::Offscreen});

    // Looked up before the long way through the launch, but opened only once the base is there.
    const Sample* sample = line.open.empty() ? nullptr : &Samples::named(line.open);
    // Kept in this process, unlike in play, and alive until the picture is written.
    const auto server = startServerFor(line);

    startTavelk(&runtime.stage(), nullptr);
    playAsNewcomer();
    if (sample)
        show(*sample);

    // Opening the sample can still end the game after the last wait has looked.
    if (Device::exitCode())
        throw std::runtime_error("the game ended before the picture was taken");
    return Files::write(line.shot, runtime.picture()->encodePng()) ? EXIT_SUCCESS : EXIT_FAILURE;
}

} // namespace

int main(int argc, char** argv) try {
    const CommandLine line = CommandLine::parse({argv + 1, argv + argc});
    if (line.help) {
        std::cout << CommandLine::usage;
        return EXIT_SUCCESS;
    }
    // hasOwnServer decides by these parameters, so they have to be set before it is asked.
    Device::setLaunchParameters(line.launchParameters);
    if (line.veteran && !hasOwnServer())
        throw std::invalid_argument("only the game's own server has a veteran");
    return line.shot.empty() ? play(line) : takeShot(line);
} catch (const std::exception& error) {
    warn(error.what());
    return EXIT_FAILURE;
}
