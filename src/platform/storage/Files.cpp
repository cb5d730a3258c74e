#include "platform/storage/Files.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace platform {
namespace {

namespace fs = std::filesystem;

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
        : _path(madeFolderOf(beside) / ".draft-XXXXXX"), _file(mkostemp(_path.data(), O_CLOEXEC)) {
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

    void replace(const fs::path& file) {
        fs::rename(_path, file);
        _path.clear();
    }

private:
    std::string _path;
    int _file;
};

void putBack(const fs::path& file, const std::optional<std::string>& before) {
    std::error_code alreadyGone;
    if (before)
        Files::write(file, *before);
    else
        fs::remove(file, alreadyGone);
}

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

bool Files::writeTogether(const Contents& files) {
    if (files.size() == 1)
        return write(files.begin()->first, files.begin()->second);
    std::map<fs::path, std::optional<std::string>> replaced;
    try {
        std::map<fs::path, Draft> drafts;
        for (const auto& [file, bytes] : files)
            drafts.try_emplace(file, file).first->second.write(bytes);
        for (auto& [file, draft] : drafts) {
            std::optional<std::string> before = read(file);
            draft.replace(file);
            replaced[file] = std::move(before);
        }
        return true;
    } catch (const std::system_error& error) {
        warn("cannot write " + files.begin()->first.string() + " and what belongs with it: " + error.what());
    }
    for (const auto& [file, before] : replaced)
        putBack(file, before);
    return false;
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
