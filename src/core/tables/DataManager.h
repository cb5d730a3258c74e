#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace wire {
class RseDownLoadFileNew;
}

/// The data files that the server sends after the login, kept for the rest of the run.
class DataManager {
public:
    static DataManager& getInstance();

    /// Asks for the files, unless a session has already had them.
    void initData();
    /// Adds the files of an answer. Of two with the same name the earlier one counts.
    void setData(const wire::RseDownLoadFileNew& answer);
    /// The text of the file that has this name before its first dot. Nothing if it is missing or cannot be unpacked.
    std::optional<std::string> getData(std::string_view serverName) const;

    bool dataInit = false; ///< the init answer has been handled

private:
    struct File {
        std::string name;
        std::string content;
        bool isPacked = false;
    };

    std::vector<File> _files;
};
