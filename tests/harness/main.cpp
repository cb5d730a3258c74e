// Managers are static and set themselves up once, so every test case gets a process of its own.

#include "platform/foundation/Log.h"
#include "platform/foundation/Random.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/time/Clock.h"

#include <gmock/gmock.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

bool passesAlone(const testing::TestInfo& test) {
    std::string program = "/proc/self/exe";
    std::string filter = std::string("--gtest_filter=") + test.test_suite_name() + "." + test.name();
    std::string brief = "--gtest_brief=1";
    char* arguments[] = {program.data(), filter.data(), brief.data(), nullptr};
    pid_t child = 0;
    int status = 0;
    return posix_spawn(&child, program.c_str(), nullptr, nullptr, arguments, environ) == 0 &&
           waitpid(child, &status, 0) == child && status == 0;
}

/// ctest asks for one case at a time. Asked by hand for several, the program starts itself once for each.
class OneProcessEach : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest& tests) override {
        if (tests.test_to_run_count() < 2)
            return;
        int failures = 0;
        for (int s = 0; s < tests.total_test_suite_count(); ++s) {
            const testing::TestSuite& suite = *tests.GetTestSuite(s);
            for (int t = 0; t < suite.total_test_count(); ++t) {
                const testing::TestInfo& test = *suite.GetTestInfo(t);
                if (!test.should_run() || passesAlone(test))
                    continue;
                std::printf("FAILED %s.%s\n", suite.name(), test.name());
                ++failures;
            }
        }
        std::printf("%d of %d tests failed\n", failures, tests.test_to_run_count());
        std::exit(failures == 0 ? EXIT_SUCCESS : EXIT_FAILURE);
    }
};

} // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new OneProcessEach);

    static const platform::TemporaryFolder storage;
    platform::Folders::setStorage(storage.path());
    platform::Random::shared() = platform::Random(1);
    // A Thursday at noon, so that no test depends on the server's calendar of the day or meets its midnight.
    platform::Clock::setDate(std::chrono::sys_days(std::chrono::June / 6 / 2024) + std::chrono::hours(12));
    // A test that means to cause one says so with EXPECT_NONFATAL_FAILURE.
    platform::watchUncaughtErrors([](const std::string& error) { ADD_FAILURE() << "Uncaught error: " << error; });
    const int failure = RUN_ALL_TESTS();
    platform::Files::finishWriting();
    return failure;
}
