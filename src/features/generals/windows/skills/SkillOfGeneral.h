#pragma once

#include "features/generals/AdmiralOptData.h"

/// What the windows that raise and delete a skill are opened with.
struct SkillOfGeneral {
    AdmiralOptData general;
    AdmiralSkillOptData skill;
};
