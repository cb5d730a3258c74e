#pragma once

#include "ui/Wnd_Base.h"

/// The form on which a player gives the VIP club a platform account and a birthday. No button of this edition opens it.
class Wnd_UserDrelkSubmit : public Wnd_Base {
public:
    Wnd_UserDrelkSubmit();

private:
    void excuteBeforeOpen() override;

    void submitDrelkNum();
    /// Empty if the form may go out.
    std::string complaint() const;
};
