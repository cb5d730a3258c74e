#include "program/ServerProcess.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/foundation/Json.h"
#include "platform/network/Network.h"
#include "platform/storage/Files.h"
#include "platform/time/RealTime.h"
#include "server/records/OpenRecords.h"

#include <csignal>
#include <poll.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace platform;

namespace {

using Start = std::function<std::unique_ptr<server::Server>()>;

bool isHungUp(int line) {
    char byte = 0;
    return recv(line, &byte, 1, MSG_DONTWAIT | MSG_PEEK) == 0;
}

/// One line of text, the first and last that is said.
void tell(int line, const Json& news) {
    Files::writeAll(line, news.dump(-1, ' ', false, Json::error_handler_t::replace) + '\n');
}

Json hear(int line) {
    std::string news;
    for (char byte = 0; read(line, &byte, 1) == 1 && byte != '\n';)
        news += byte;
    return Json::parse(news, nullptr, /*allow_exceptions=*/false);
}

/// Follows real time, and sleeps while nobody asks for anything.
void serveUntilHungUp(int line) {
    constexpr Duration longestNap = 50ms; // so soon it sees that it is over
    Clock::setFrameRate(1);
    leaveSignalsToGame();
    for (const RealTime time; !isHungUp(line); Clock::jumpTo(time.now())) {
        Network::wait(std::clamp(Clock::nextDue() - time.now(), Duration::zero(), longestNap));
        Network::poll();
    }
    alarm(toSeconds(ServerProcess::usualPatience)); // the game may have crashed, and the next one needs the records
    Network::settle();
}

void serve(int line, const Start& start) {
    try {
        const auto server = start();
        tell(line, {{"settings", Device::launchParameters()}});
        serveUntilHungUp(line);
    } catch (const server::RecordsUnavailable& reason) {
        tell(line, {{"failure", reason.what()},
                    {"textKey", reason.textKey},
                    {"detail", reason.detail},
                    {"note", reason.note.string()}});
    } catch (const std::exception& error) {
        tell(line, {{"failure", error.what()}});
    }
}

} // namespace

void leaveSignalsToGame() {
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        std::signal(signal, SIG_IGN);
}

ServerProcess::ServerProcess(const Start& start, Duration patience) : _patience(patience) {
    std::array<int, 2> ends{};
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends.data()) != 0 || (_process = fork()) < 0)
        throw std::system_error(errno, std::generic_category(), "cannot start the server");
    if (_process == 0) {
        close(ends[0]);
        serve(ends[1], start);
        Files::finishWriting();
        std::_Exit(EXIT_SUCCESS); // what else this process has of the game is not its own to end
    }
    close(ends[1]);
    _line = ends[0];

    const Json news = hear(_line);
    if (!news.is_object())
        throw std::runtime_error("the server has ended at its start");
    if (news.contains("textKey"))
        throw server::RecordsUnavailable(news["failure"], news["textKey"], news["detail"],
                                         news["note"].get<std::string>());
    if (news.contains("failure"))
        throw std::runtime_error(news["failure"].get<std::string>());
    Deployment::replace(news["settings"].get<std::map<std::string, std::string>>());
}

/// The next start needs the records, which bear an end by force as well.
ServerProcess::~ServerProcess() {
    shutdown(_line, SHUT_WR);
    pollfd itsEnd{.fd = _line, .events = POLLIN};
    if (poll(&itsEnd, 1, int(toMilliseconds(_patience))) == 0)
        kill(_process, SIGKILL);
    waitpid(_process, nullptr, 0);
    close(_line);
}

bool ServerProcess::hasBrokenDown() const {
    return isHungUp(_line);
}
