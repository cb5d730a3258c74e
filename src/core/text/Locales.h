#pragma once

#include "core/text/Digits.h"

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// A name that a player chose. As a value in a marked-up text it can neither open a tag nor pose as a placeholder.
struct PlayerName {
    std::string name;

    std::string asMarkup() const;
};

/// What fills a placeholder: a text, a number or a `PlayerName`. Digits of numbers are grouped: "1,234". An id or a
/// year is a text.
struct TextValue {
    TextValue(std::string text) : text(std::move(text)) {}
    TextValue(std::string_view text) : text(text) {}
    TextValue(const char* text) : text(text) {}
    TextValue(std::integral auto number) : text(groupDigits(std::to_string(number))) {}
    TextValue(double number);
    TextValue(const PlayerName& player) : text(player.asMarkup()) {}

    std::string text;
};

/// `{"time", 5}` fills the first "#time#" of a text.
struct Placeholder {
    std::string name;
    TextValue value;
};
using TextValues = std::vector<Placeholder>;

/// The values for "#v1#", "#v2#" and so on.
TextValues positional(const auto&... values) {
    [[maybe_unused]] int number = 0;
    return {Placeholder{"v" + std::to_string(++number), values}...};
}

/// The language pack, `assets/lang/`: the only place where a key becomes a text. `Get` and `getTranslation` warn
/// developers of a key that it lacks.
///
///     Locales::Get("btn_ok");
///     Locales::Get("bagItem_TimeLeft", positional(GLOBAL::ToTime(left)));
class Locales {
public:
    /// Fetches `lang` from the asset address, again every five seconds until it is there, and then calls back.
    /// Any later call calls back at once.
    static void Setup(std::function<void()> callback);
    /// Takes a pack that is at hand. False, and no change, if the text is not a JSON object.
    static bool install(std::string_view json);
    static bool isLoaded();

    /// From the section "core", or else from "game" with its shared tokens filled in. Empty if it is in neither;
    /// "[key]" while there is no pack.
    static std::string Get(std::string_view key);
    /// From "game" only. The key itself if it is missing.
    static std::string Get(std::string_view key, const TextValues& values);
    /// From any section, or a subsection of "feed", just as it is stored.
    static std::string getTranslation(std::string_view key, std::string_view section, std::string_view subsection = {});
    static std::string getTranslation(std::string_view key, std::string_view section, std::string_view subsection,
                                      const TextValues& values);
    /// What stands between joined pieces of text. Code gives the sign that serves without a pack, and the pack may
    /// write it as its language does: "3" + joint(" ~ ") + "5" reads "3–5".
    static std::string joint(std::string_view sign);
    /// "Gold Bars ×1,500"
    static std::string counted(std::string_view name, std::int64_t count);
    /// Turns the entities of accented letters and quotation marks into their characters.
    static std::string CleanDiacritics(std::string_view text);

    // One section each; a missing text is empty.
    static std::string getStringC(std::string_view key) { return stored(key, "core"); }
    static std::string getStringB(std::string_view key);
    static std::string getQuestsInfo(std::string_view key) { return stored(key, "quests"); }
    static std::string getUnitsInfo(std::string_view key) { return stored(key, "units"); }
    static std::string getBuildingInfo(std::string_view key) { return stored(key, "buildings"); }
    static std::string getNPC(std::string_view key) { return stored(key, "npc"); }
    static std::string getMsg(std::string_view key) { return stored(key, "messages"); }
    static std::string getStoreItem(std::string_view key) { return stored(key, "store"); }
    static std::string getTutorials(std::string_view key) { return stored(key, "tutorials"); }
    static std::string getMineData(std::string_view key) { return stored(key, "mine"); }
    static std::string getLoadingTip(std::string_view key) { return stored(key, "loadingTip"); }

    static constexpr std::string_view LEVEL_FEED = "level", RANK_FEED = "rank", UNIT_FEED = "unit", MINE_FEED = "mine",
                                      BATTLE_FEED = "battle", GIFT_FEED = "gift", BUILDING_FEED = "building";
    static std::string getFeed(std::string_view key, std::string_view kind) { return stored(key, "feed", kind); }
    static std::string getLevelFeed(std::string_view key) { return getFeed(key, LEVEL_FEED); }
    static std::string getRankFeed(std::string_view key) { return getFeed(key, RANK_FEED); }
    static std::string getUnitFeed(std::string_view key) { return getFeed(key, UNIT_FEED); }
    static std::string getMineFeed(std::string_view key) { return getFeed(key, MINE_FEED); }
    static std::string getBattleFeed(std::string_view key) { return getFeed(key, BATTLE_FEED); }
    static std::string getGiftFeed(std::string_view key) { return getFeed(key, GIFT_FEED); }
    static std::string getBuildingFeed(std::string_view key) { return getFeed(key, BUILDING_FEED); }

    static inline std::string lang = "lang/en.json"; ///< counts from the asset address
    static inline bool _setup = false;
    /// Hears of keys that were asked for with values and are missing.
    static inline std::function<void(std::string_view level, std::string_view text)> _logFunction;

private:
    static std::string stored(std::string_view key, std::string_view section, std::string_view subsection = {});
};
