#pragma once

#include "core/DialogOptions.h"
#include "core/NotBuiltYet.h"

#include <string>

/// The question box.
class Confirm {
public:
    static void Show(const std::string& /*text*/, const ConfirmOptions&) { notBuiltYet("Confirm::Show"); }
};
