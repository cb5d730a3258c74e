#pragma once

#include <string_view>

/// The first two are their numbers on the wire. Nobody writes on the system channel.
enum class ChatChannel { World = 1, Guild = 2, System = 3 };

/// What comes of a line; its tip is "sendChatInfoRet_" and the number.
enum class ChatResult {
    Sent = 0,
    NoSuchChannel = 1,
    NoSpeakerCard = 2,
    TooSoon = 3,
    BadLength = 4,
    NoGuild = 5,
    LevelTooLow = 8
};

/// What comes of buying cards; its tip is "buyCardRet_" and the number.
enum class CardPurchaseResult { Done = 0, NotSold = 1, WrongTerms = 2, TooFewCredits = 3, NoRoom = 4, AskAgain = 7 };

/// The units that a line may weigh.
constexpr int MaxInputNum = 80;

/// A Chinese character weighs two units, as does one beyond the basic plane; any other weighs one.
int weightOfLine(std::string_view line);
/// Of what is typed or pasted only the first character is weighed, and beyond Latin-1 each weighs two. The rest of a
/// pasted text comes in with it.
bool lineHasRoomFor(std::string_view line, std::string_view typed, int mostWeight = MaxInputNum);
