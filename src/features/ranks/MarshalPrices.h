#pragma once

namespace GLOBAL {

// A new combination effect can be had for merit or for credits, the marshal skill itself for credits only.
inline int resetCombinaEffectPrice0 = 0, resetCombinaEffectPrice1 = 0, openMarshalSkillPrice = 0;

} // namespace GLOBAL
