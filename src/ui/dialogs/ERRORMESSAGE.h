#pragma once

#include "core/DialogOptions.h"

/// The box after which the game does not go on. Everyone shows it through `GLOBAL::ErrorMessage`.
class ERRORMESSAGE {
public:
    /// The halting kind has a text of its own: the message is for the log.
    static void Show(const std::string& message, ErrorKind kind = ErrorKind::Halting);
};
