#pragma once

/// What the marshal's skills cost, in credits.
namespace GLOBAL {

inline int resetCombinaEffectPrice0 = 0, resetCombinaEffectPrice1 = 0, openMarshalSkillPrice = 0;

} // namespace GLOBAL
