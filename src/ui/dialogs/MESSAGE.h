#pragma once

#include "core/DialogOptions.h"
#include "core/NotBuiltYet.h"

#include <string>

/// The message box.
class MESSAGE {
public:
    static void Show(const std::string& /*text*/, const MessageOptions&) { notBuiltYet("MESSAGE::Show"); }
};
