#pragma once

#include "ui/Wnd_Base.h"

/// A plainer choice of server: the newest first, and a marker on the chosen row.
class Wnd_ServerChoose : public Wnd_Base {
public:
    Wnd_ServerChoose();

private:
    void excuteBeforeOpen() override;
    void markChosenServer();
    void goBack();

    const platform::SpritePtr _marker = platform::Layouts::make("FENFU_XUANZHONG");
};
