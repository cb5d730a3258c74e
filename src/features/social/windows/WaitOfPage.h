#pragma once

#include "core/DialogOptions.h"
#include "ui/Dialogs.h"

#include <utility>

/// The wait panel, for what leaves no record among the pending requests. Its page ends it in `clear`.
class WaitOfPage {
public:
    void begin() {
        _isShown = true;
        GLOBAL::WaitShow(WaitText::Processing);
    }

    void end() {
        if (std::exchange(_isShown, false))
            GLOBAL::WaitHide();
    }

private:
    bool _isShown = false;
};
