#pragma once

#include "ui/Wnd_Base.h"

/// The server's question that tells a person from a script: it names a unit, whose portrait is to be tapped in time.
/// It is opened with the `wire::RseVerificationQuestion`.
class Wnd_Verifyquestion : public Wnd_Base {
public:
    Wnd_Verifyquestion() : Wnd_Base({.windowClassName = "VerifyQuestion", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override;
    void offer(platform::Sprite& slot, int question, int unitType);
};

namespace GLOBAL {

inline int _questionTime = 0; ///< minutes to answer the anti-bot question

} // namespace GLOBAL
