#pragma once

#include <string>

/// What the social network knows this application by. The row that is first asked for serves the whole run.
class FacebookConfig {
public:
    struct Row {
        std::string appId;
        std::string shareLink; ///< every feed entry carries it
        std::string likeLink;  ///< the page to like
    };

    static const std::string& appId() { return chosen().appId; }
    static const std::string& shareLink() { return chosen().shareLink; }
    static const std::string& likeLink() { return chosen().likeLink; }
    static void setMock() { _isMock = true; }

    /// A package counts as its debug build does. Throws `std::logic_error` if it has no row.
    static Row rowOf(const std::string& packageId);

private:
    static const Row& chosen();

    static inline bool _isMock = false;
};
