#pragma once

#include "ui/Wnd_Base.h"

/// The marshal skill, and its combination effect with the two generals who must be posted for that.
class Wnd_MarshalSkill : public Wnd_Base {
public:
    Wnd_MarshalSkill() : Wnd_Base({.windowClassName = "marshalSkillPanel"}) {}

    void updateMarshalSkill();
    void updateComEffect();

private:
    void excuteBeforeOpen() override;
};
