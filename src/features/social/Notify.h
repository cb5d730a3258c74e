#pragma once

#include <optional>
#include <string>

/// Turns an event into a window that offers to share it, and into a story for the player's page on the platform.
class Notify {
public:
    enum Kind { UNITS, BUILDINGS, LEVEL, BATTLE, MINE, GIFTS };
    /// The stories of a won battle, as its `uid`.
    enum Victory { overPlayer, onWorldMap, overRogues };

    struct Subject {
        int uid = 0; ///< a type of unit, building or mine; a `Victory`; of a gift, 1 for metal and 2 for oil
        int lvl = 0;
        std::string name; ///< of the beaten player
    };

    struct Entry {
        std::string popup_title; ///< markup
        std::string popup_body;
        std::string stream_title;
        std::string stream_body;
        std::string stream_flag; ///< the story's tag
        std::string stream_image;
        std::string stream_button; ///< empty if nothing is posted from the window
    };

    /// Nothing for an event that is not worth telling.
    static std::optional<Entry> GetData(Kind kind, const Subject& subject);
    /// Queues the window, once the tutorial is over. False if there is none.
    static bool Popup(Kind kind, const Subject& subject);
    static void StreamPost(Kind kind, const Subject& subject);
    /// Through the edition's platform. The player is told how it went.
    static void share(const std::string& comment, const std::string& summary);

    /// Whether the game runs on the platform that takes stories.
    static bool hasFeed();
};
