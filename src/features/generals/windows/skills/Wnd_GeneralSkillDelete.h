#pragma once

#include "features/generals/windows/GeneralParts.h"

/// Deletes a learned skill, plainly or for credits. It is opened with a `SkillOfGeneral`.
class Wnd_GeneralSkillDelete : public generals::Window {
public:
    Wnd_GeneralSkillDelete() : Window("General_SkillDeleteWindow") {}

private:
    void excuteBeforeOpen() override;
    void send(SkillOpt type);
};
