#pragma once

#include "platform/foundation/Lifetime.h"

namespace wire {
class RseExtractReplaceSkill;
class RseGetMarshalSkillList;
class RseGetPrestige;
class RseGetPrestigeSkill;
class RseGetPrestigeSkillList;
class RseOpenBag;
class RseOpenMarshalSkill;
class RsePrestigeFeast;
class RsePrestigeRankUp;
class RseResetComEffect;
} // namespace wire

class Wnd_MarshalSkill;
class Wnd_MilitaryFeast;
class Wnd_MilitaryRank;
class Wnd_MilitaryRankSkillRefresh;
class Wnd_marshalSkillReset;

/// The windows of the ranks, and the answers that reach them.
namespace MilitaryRankManager {

/// Asks for the own record; the window opens when that has come.
void openMilitaryRankWindow();
void tick();

void rseGetPrestige_hd(const wire::RseGetPrestige& answer);
void rsePrestigeRankUp_hd(const wire::RsePrestigeRankUp& answer);
void rsePrestigeFeast_hd(const wire::RsePrestigeFeast& answer);
void rseOpenBag_hd(const wire::RseOpenBag& answer);
void rseGetPrestigeSkillList_hd(const wire::RseGetPrestigeSkillList& answer);
void rseGetPrestigeSkill_hd(const wire::RseGetPrestigeSkill& answer);
void rseOpenMarshalSkill_hd(const wire::RseOpenMarshalSkill& answer);
void rseGetMarshalSkillList_hd(const wire::RseGetMarshalSkillList& answer);
void rseExtractReplaceSkill_hd(const wire::RseExtractReplaceSkill& answer);
void rseResetComEffect_hd(const wire::RseResetComEffect& answer);

/// Each window enters itself as it opens.
inline platform::Weak<Wnd_MilitaryRank> rankWindow;
inline platform::Weak<Wnd_MilitaryFeast> feastWidnow;
inline platform::Weak<Wnd_MilitaryRankSkillRefresh> skillRefreshWindow;
inline platform::Weak<Wnd_MarshalSkill> marShalWindow;
inline platform::Weak<Wnd_marshalSkillReset> marshalSkillRefreshWnd;

} // namespace MilitaryRankManager
