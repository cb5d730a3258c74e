#pragma once

#include <string>

/// The operator's latest notice.
struct NoticeData {
    static NoticeData& getInstance() {
        static NoticeData notice;
        return notice;
    }

    std::string content; ///< markup
    int type = 0;
    int noticetime = 0;
    bool isNew = false; ///< not yet read
};
