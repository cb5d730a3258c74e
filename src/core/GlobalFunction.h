#pragma once

#include "core/DialogOptions.h"
#include "core/text/Locales.h"
#include "core/util/ListenerRegistry.h"
#include "ui/WindowArguments.h"

#include <cstdint>
#include <optional>

namespace platform {
class SceneNode;
class TextField;
class Texture;
} // namespace platform

/// Small things that windows all over the game need. Whatever takes a pointer does nothing without one.
/// `addEventListener` and `removeEventListener` are those of `ListenerRegistry`.
class GlobalFunction : public ListenerRegistry {
public:
    // Texts in the game's font

    static void setText(platform::TextField* field, std::string_view text);
    static void setHtmlText(platform::TextField* field, std::string_view html);
    /// The values fill "#v1#", "#v2#" and so on. A key that has no text is shown itself.
    static void setTextByKey(platform::TextField* field, std::string_view key, const auto&... values) {
        setText(field, textOrKey(key, positional(asTyped(values)...)));
    }
    static void setHtmlTextByKey(platform::TextField* field, std::string_view key, const auto&... values) {
        setHtmlText(field, textOrKey(key, positional(values...)));
    }

    // What is disabled is grey and takes no input

    /// These two leave the filters of a button alone if it is in that state already.
    static void disableBtn(platform::DisplayObject* button);
    static void enableBtn(platform::DisplayObject* button);
    static void disableBtnForce(platform::DisplayObject* button);
    static void enableBtnForce(platform::DisplayObject* button);
    /// With all its children.
    static void disableClip(platform::Sprite* clip);
    static void enableClip(platform::Sprite* clip);
    /// For a state that follows a condition: `addGreyFilter(next, page < lastPage)`.
    static void addGreyFilter(platform::DisplayObject* object, bool isEnabled = false);

    /// Changes what the node's sprite shows, if it has one.
    static void setTexture(platform::SceneNode* node, const std::shared_ptr<platform::Texture>& texture);

    // Windows and messages

    /// Help or news. It takes the place of what the player was reading.
    static void openLongTextInfoWindow(std::string title, std::string text, LongTextArguments::Kind kind = {});
    static std::string getErrMsgByType(int code);
    /// Lets the assistant tell a server's error, if there is a text for it. An action that is given has to call
    /// `POPUPS::Next` itself.
    static void showErrMsg(int code, Action onOk = {}, Action onClose = {});

    // Names; empty for an item or a rank that the tables lack

    static std::string getCardPathByID(int itemId);
    static std::string getCardNameByID(int itemId);
    static std::string getCardDescByID(int itemId);
    static std::string getRankNameByLevel(int level);
    static std::string getGuildRankNameByLevel(int post);
    static std::string getGuildGiftName(int number);
    static std::string getDrawingEffectName(int number);
    /// Throws `std::invalid_argument` unless the month is 1 to 12.
    static std::string getMonthLocaleTxt(int month);

    // Clocks, in Unix time (GlobalFunctionTimes.cpp)

    static std::int64_t getCurrentSecond();
    /// Activities, rewards and events count by this one.
    static std::int64_t getServerSecond();
    static bool isNewStoreOpen();

    /// Hours, minutes and seconds, each only if it is not 0.
    static std::string getHMSByLeftSecond(std::int64_t seconds);
    /// Always days, hours and minutes.
    static std::string getDHMByLeftSecond(std::int64_t seconds);
    /// The two largest pieces that are not 0; seconds only under an hour.
    static std::string getDHMByLeftSecondAdvanced(std::int64_t seconds);
    /// "25:01:01"
    static std::string getHMSBySecond(std::int64_t seconds, std::string_view separator = ":");
    /// In the device's time zone: "1944-6-6", "1944-6-6 6:30:0" and "1944-6-6 06:30".
    static std::string getYMDBySecond(std::int64_t time, std::string_view separator = "-");
    static std::string getShortDate(std::int64_t time, std::string_view inDate = "-", std::string_view inTime = ":");
    static std::string getShortDateNew(std::int64_t time, std::string_view inDate = "-", std::string_view inTime = ":");

    /// A file of the storage folder, on platforms that keep copies there. Nothing if it is missing or empty.
    static std::optional<std::string> getLocal(std::string_view name);

private:
    /// A plain text would show the entities of an escaped name.
    static const std::string& asTyped(const PlayerName& player) { return player.name; }
    static const auto& asTyped(const auto& value) { return value; }
    static std::string textOrKey(std::string_view key, const TextValues& values);
};
