#include "platform/storage/Files.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/time/Clock.h"

#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace platform {
namespace {

namespace fs = std::filesystem;

constexpr const char* draftName = ".draft-";

/// A file that outgrows the user's limit is to fail as on a full disk, and not to end the program.
[[maybe_unused]] const auto usualHandler = std::signal(SIGXFSZ, SIG_IGN);

[[noreturn]] void throwSystemError() {
    throw std::system_error(errno, std::generic_category());
}

fs::path madeFolderOf(const fs::path& file) {
    fs::path folder = fs::absolute(file).parent_path();
    fs::create_directories(folder);
    return folder;
}

/// A new file that only the user can read. It vanishes unless it takes another's place.
class Draft {
public:
    explicit Draft(const fs::path& beside)
        : _path(madeFolderOf(beside) / (draftName + std::string("XXXXXX"))), _file(mkostemp(_path.data(), O_CLOEXEC)) {
        if (_file < 0)
            throwSystemError();
    }
    Draft(const Draft&) = delete;

    ~Draft() {
        close(_file);
        if (!_path.empty())
            unlink(_path.c_str());
    }

    /// The bytes reach the disk before the name does, or a power cut could leave an empty file under it.
    void write(std::string_view bytes) {
        if (!Files::writeAll(_file, bytes) || fdatasync(_file) != 0)
            throwSystemError();
    }

    /// The new name is a change to the folder, which has to reach the disk as well.
    void replace(const fs::path& file) {
        fs::rename(_path, file);
        const int folder = open(fs::path(std::exchange(_path, {})).parent_path().c_str(), O_RDONLY | O_CLOEXEC);
        fsync(folder);
        close(folder);
    }

private:
    std::string _path;
    int _file;
};

std::shared_future<bool> lastBeside;

} // namespace

bool Files::isPlainName(std::string_view name) {
    const auto isOdd = [](unsigned char byte) { return byte < ' ' || byte == '\\' || byte == ':'; };
    const auto leadsAway = [](const std::string& step) { return step.empty() || step == "." || step == ".."; };
    return std::ranges::none_of(name, isOdd) && std::ranges::none_of(split(name, "/"), leadsAway);
}

bool Files::hasContent(const fs::path& file) {
    std::error_code absent;
    return fs::file_size(file, absent) > 0 && !absent;
}

std::optional<std::string> Files::read(const fs::path& file) {
    std::error_code error;
    const auto size = fs::file_size(file, error);
    if (error)
        return std::nullopt;
    std::string bytes(size, '\0');
    if (!std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes)))
        return std::nullopt;
    return bytes;
}

bool Files::write(const fs::path& file, std::string_view bytes) {
    try {
        Draft draft(file);
        draft.write(bytes);
        draft.replace(file);
        return true;
    } catch (const std::system_error& error) {
        warn("cannot write " + file.string() + ": " + error.code().message());
        return false;
    }
}

std::shared_future<bool> Files::writeBeside(fs::path file, std::string bytes) {
    if (!lastBeside.valid())
        Clock::beforeEachTurn(&Files::finishWriting);
    auto write = [before = lastBeside, file = std::move(file), bytes = std::move(bytes)]() mutable {
        if (const auto earlier = std::exchange(before, {}); earlier.valid())
            earlier.wait();
        return Files::write(file, bytes);
    };
    return lastBeside = std::async(std::launch::async, std::move(write)).share();
}

void Files::finishWriting() {
    if (lastBeside.valid())
        lastBeside.wait();
}

void Files::removeOldDrafts(const fs::path& folder) {
    const auto anHourAgo = fs::file_time_type::clock::now() - std::chrono::hours(1); // others may be at work
    std::error_code unreadable;
    for (fs::recursive_directory_iterator entry(folder, unreadable), end; entry != end; entry.increment(unreadable)) {
        const bool isDraft = entry->path().filename().string().starts_with(draftName);
        if (isDraft && entry->last_write_time(unreadable) < anHourAgo)
            fs::remove(entry->path(), unreadable);
    }
}

bool Files::append(const fs::path& file, std::string_view bytes) {
    std::error_code toldByTheStream;
    fs::create_directories(file.parent_path(), toldByTheStream);
    return (std::ofstream(file, std::ios::binary | std::ios::app) << bytes).flush().good();
}

bool Files::writeAll(int descriptor, std::string_view bytes) {
    while (!bytes.empty()) {
        const auto written = TEMP_FAILURE_RETRY(::write(descriptor, bytes.data(), bytes.size()));
        if (written < 0)
            return false;
        bytes.remove_prefix(written);
    }
    return true;
}

} // namespace platform
