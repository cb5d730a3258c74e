// However a server ends, its records are as after the last request that it confirmed, or as after the next one: all of
// them, whomever they belong to. By hand, the second as root:
//     KILLS=1000 stress_tests --gtest_filter='AKilledServer.*'
//     POWER_CUTS=50 stress_tests --gtest_filter='AServerWithoutPower.*'

#include "guild/InTheGuild.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Random.h"
#include "platform/storage/TemporaryFolder.h"
#include "server/records/OpenRecords.h"
#include "stress/Monkey.h"

#include <csignal>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace platform;

namespace {

constexpr int stepCount = 60;

std::string digestOf(const server::Records& records) {
    std::string all;
    for (const auto& [name, bytes] : records.all(""))
        all += name + sha256(bytes);
    return sha256(all);
}

/// Two players who buy, donate, and become friends and strangers again: the same requests in every run, and so the same
/// records after each.
class Course {
public:
    explicit Course(const std::filesystem::path& folder) : _server({.folder = folder}) {
        Random::shared() = Random(1);
        _monty.emplace(_server, "Monty");
        _rommy.emplace(_server, "Rommy");
        _monty->player.set_metal(6'000); // his stores have room for what he buys
        _monty->does(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1");
    }

    /// Returns the digest of the records that it leads to.
    std::string take(int step) {
        const std::string monty = "id: '" + _monty->id() + "'", rommy = "id: '" + _rommy->id() + "'";
        if (step % 5 == 0)
            _monty->send<wire::RcePurchase>("type: 'BRTOPUP' r1: 600 r2: 400 credit: '10'");
        else if (step % 5 == 1)
            _monty->does(OPT_DONATE, "donateinfo { type: 1 num: 1000 }");
        else if (step % 5 == 2)
            _rommy->send<wire::RceAddFriend>(monty);
        else if (step % 5 == 3)
            _monty->send<wire::RceAddFriend>(rommy); // each has asked the other
        else
            _monty->send<wire::RceDelFriend>("p" + rommy);
        return digestOf(_server.records());
    }

private:
    server::Server _server;
    std::optional<Comrade> _monty, _rommy;
};

/// A process that takes the course until it is killed, and tells of each step that was confirmed.
class Journey {
public:
    /// At `tracedStep` it stops, and waits for its tracer.
    explicit Journey(const std::filesystem::path& folder, int tracedStep = stepCount) {
        std::array<int, 2> ends{};
        if (pipe(ends.data()) != 0 || (_process = fork()) < 0)
            throw std::runtime_error("no process can be started");
        if (_process == 0)
            play(folder, tracedStep, ends[1]);
        close(ends[1]);
        _news = ends[0];
    }
    Journey(const Journey&) = delete;
    ~Journey() { close(_news); }

    /// Waits until so many steps were confirmed, and a little longer.
    void followTo(int step, std::chrono::microseconds longer = {}) {
        while (std::ssize(_digests) < step && hear())
            ;
        std::this_thread::sleep_for(longer);
    }
    void send(int signal) const { kill(_process, signal); }
    void waitForStop() const { waitpid(_process, nullptr, __WALL | WUNTRACED); }
    void goOnToNextSystemCall() const {
        ptrace(PTRACE_SYSCALL, _process, nullptr, nullptr);
        waitForStop();
    }
    /// Kills it. Returns the digests that the confirmed steps led to.
    const std::vector<std::string>& end() {
        send(SIGKILL);
        waitpid(_process, nullptr, __WALL);
        while (hear())
            ;
        return _digests;
    }

private:
    [[noreturn]] static void play(const std::filesystem::path& folder, int tracedStep, int news) {
        Course course(folder);
        for (int step = 0; step < stepCount; ++step) {
            if (step == tracedStep) {
                ptrace(PTRACE_TRACEME);
                std::raise(SIGSTOP);
            }
            const std::string digest = course.take(step);
            if (write(news, digest.data(), digest.size()) < 0)
                break;
        }
        while (true)
            pause();
    }

    bool hear() {
        std::string digest(64, '\0');
        if (read(_news, digest.data(), digest.size()) != std::ssize(digest))
            return false;
        _digests.push_back(digest);
        return true;
    }

    pid_t _process = 0;
    int _news = 0;
    std::vector<std::string> _digests;
};

class AKilledServer : public testing::Test {
protected:
    AKilledServer() {
        const TemporaryFolder folder;
        Journey whole(folder.path());
        whole.followTo(stepCount);
        _course = whole.end();
        EXPECT_THAT(_course, SizeIs(stepCount));
        EXPECT_EQ(std::ranges::adjacent_find(_course), _course.end()) << "each step changes something";
    }

    void expectNothingHalfDone(const std::filesystem::path& folder, const std::vector<std::string>& confirmed) const {
        ASSERT_TRUE(!confirmed.empty() && std::ranges::equal(confirmed, std::span(_course).first(confirmed.size())));
        const std::string found = digestOf(server::openRecords(folder));
        const bool isNext = confirmed.size() < _course.size() && found == _course[confirmed.size()];
        EXPECT_TRUE(found == confirmed.back() || isNext) << "after " << confirmed.size() << " steps";
    }

    /// Somewhere on the course.
    void followByChance(Journey& run) {
        const int step = 1 + _chance.below(stepCount - 1);
        run.followTo(step, std::chrono::microseconds(_chance.below(5'000)));
    }

private:
    std::vector<std::string> _course;
    Random _chance{static_cast<std::uint64_t>(settingOr("SEED", 1))};
};

using AServerWithoutPower = AKilledServer;

void shell(const std::string& command) {
    if (std::system(command.c_str()) != 0)
        throw std::runtime_error("failed: " + command);
}

} // namespace

TEST_F(AKilledServer, HasNothingHalfDoneWhateverTheMoment) {
    for (int kills = settingOr("KILLS", 10); kills > 0 && !HasFailure(); --kills) {
        const TemporaryFolder folder;
        Journey run(folder.path());
        followByChance(run);
        expectNothingHalfDone(folder.path(), run.end());
    }
}

/// Of a donation, which changes a player and a guild, and of a new friendship, which changes two players.
TEST_F(AKilledServer, HasNothingHalfDoneAtAnySystemCallOfAWrite) {
    const int stride = settingOr("KILLS", 0) > 0 ? 1 : 10;
    int kills = 0;
    for (const int step : {6, 8}) {
        bool isConfirmed = false;
        for (int calls = 0; !isConfirmed && !HasFailure(); calls += stride) {
            const TemporaryFolder folder;
            Journey run(folder.path(), step);
            run.followTo(step);
            run.waitForStop();
            for (int call = 0; call < calls; ++call)
                run.goOnToNextSystemCall();
            const std::vector<std::string>& confirmed = run.end();
            expectNothingHalfDone(folder.path(), confirmed);
            isConfirmed = std::ssize(confirmed) > step;
            ++kills;
        }
    }
    std::printf("%d kills\n", kills);
}

/// What would be left is what a copy of the disk has that is taken while the server stands still.
TEST_F(AServerWithoutPower, HasAllThatItConfirmed) {
    for (int cuts = settingOr("POWER_CUTS", 0); cuts > 0 && !HasFailure(); --cuts) {
        const TemporaryFolder place;
        const std::string disk = place.path() / "disk", copy = place.path() / "copy", folder = place.path() / "mounted";
        std::filesystem::create_directory(folder);
        shell("truncate -s 64M " + disk + " && mkfs.ext4 -q " + disk + " && mount -o loop " + disk + " " + folder);
        Journey run(folder);
        followByChance(run);
        run.send(SIGSTOP);
        run.waitForStop();
        shell("cp --sparse=always " + disk + " " + copy);
        const std::vector<std::string>& confirmed = run.end();
        shell("umount " + folder + " && mount -o loop " + copy + " " + folder);
        expectNothingHalfDone(folder, confirmed);
        shell("umount " + folder);
    }
}
