#pragma once

#include "core/DialogOptions.h"

// What the dialog windows are opened with.

struct AlertArguments {
    std::string title;
    std::string btnDesc;
    std::string info;
    Action clickFunc;
};

struct ConfirmArguments {
    std::string title;
    std::string body;
    Action confirmFn;
    Action cancelFn; ///< without it there is no cancel button
};

struct LongTextArguments {
    enum class Kind { Plain, Html };

    std::string title;
    std::string text;
    Kind kind = Kind::Plain;
};

struct UseCardArguments {
    int max = 0; ///< how many can be used
    bool isTemp = false;
    std::function<void(int count, bool isTemp)> callBack;
};
