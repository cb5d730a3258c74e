#pragma once

#include "core/DialogOptions.h"

#include <string>

/// The boxes in which the game speaks and asks.
namespace GLOBAL {

/// The text is markup: a name that a player chose goes into it as a `PlayerName` (see `Locales`).
void Message(const std::string& text, const MessageOptions& options = {});
void confirm(const std::string& text, const ConfirmOptions& options);
void WaitShow(WaitText text = WaitText::RandomTip);
void WaitHide();

inline constexpr ErrorKind ERROR_OOPS_ONLY = ErrorKind::Halting;
/// The game does not go on after it. Only an `OrangeBox` shows the text; the usual kind has its own, and logs this one.
void ErrorMessage(const std::string& text = {}, ErrorKind kind = ERROR_OOPS_ONLY);
inline constexpr ErrorKind ERROR_ORANGE_BOX_ONLY = ErrorKind::OrangeBox;

} // namespace GLOBAL
