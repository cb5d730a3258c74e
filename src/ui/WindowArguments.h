#pragma once

// What the dialog windows are opened with.

#include "core/Action.h"

#include <string>

/// For `WindowManager::AlertWindow`.
struct AlertArguments {
    std::string title;
    std::string btnDesc;
    std::string info; ///< markup
    Action clickFunc;
};

/// For `WindowManager::ConfirmWindow`.
struct ConfirmArguments {
    std::string title;
    std::string body; ///< markup if it has a "<"
    Action confirmFn;
    Action cancelFn; ///< without it there is no cancel button
};

/// For `WindowManager::LONG_TEXT_WINDOW`.
struct LongTextArguments {
    enum class Kind { Plain, Html };

    std::string title;
    std::string text;
    Kind kind = Kind::Plain;
};

/// For `WindowManager::UseCardWindow`.
struct UseCardArguments {
    int min = 1;
    int max = 1;
    bool isTemp = false; ///< they lie in the temporary bag
    bool isThrow = false;
    bool isUseOnly = false; ///< only one can be used at a time
    int itemId = 0;
    std::function<void(int count, bool isTemp)> callBack;
};
