#pragma once

#include "core/DialogOptions.h"
#include "core/NotBuiltYet.h"

#include <string>

/// The error window.
class ERRORMESSAGE {
public:
    static void Show(const std::string& /*text*/, ErrorKind) { notBuiltYet("ERRORMESSAGE::Show"); }
};
