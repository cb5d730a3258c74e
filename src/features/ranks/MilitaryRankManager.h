#pragma once

#include "battle/rules/Bonus.h"
#include "platform/foundation/Lifetime.h"

#include <string>

namespace wire {
class MarshalSkill;
class Prestige;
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

enum class CapacityKind;
class Wnd_MarshalSkill;
class Wnd_marshalSkillReset;
class Wnd_MilitaryFeast;
class Wnd_MilitaryRank;
class Wnd_MilitaryRankSkillRefresh;

/// The military rank of every player whose base has been loaded, and what it does in battle. As a player's id, "0" and
/// the empty text mean the own player. Each topic's code is in the file that its heading names.
class MilitaryRankManager {
public:
    // ---- The records (MilitaryRankManager.cpp) ----

    /// Null if the player has no record.
    static void setUserMilitaryData(const std::string& playerId, const wire::Prestige* record);
    /// An empty record for a player who has none.
    static const wire::Prestige& getUserMilitaryData(const std::string& playerId = {});
    static void setMarshalAndCombinationData(const std::string& playerId, const wire::MarshalSkill& marshal);
    /// Null for a player who has not opened the marshal slot.
    static const wire::MarshalSkill* getMarshalData(const std::string& playerId = {});

    /// 1 without a record.
    static int getPlayerRankLevel(const std::string& playerId = {});
    static int ownRank() { return getPlayerRankLevel(); }
    static std::string getPlayerMilitaryRankName(const std::string& playerId = {});
    /// The skill in one of the own slots; 0 if that is not open.
    static int skillIn(int slot);

    /// Both are the server's to change.
    static inline int exploit = 0;
    static inline int reputation = 0;

    // ---- Their bonuses (MilitaryRankManager.cpp) ----

    /// Always of the own rank, as it was at the last load or when the rank window last closed.
    static int getCapacityBuf(CapacityKind kind);
    /// The value with the bonus of the rank skills and of the defence event.
    static double getAddAblityResult(const BonusQuery& query, double value);
    /// The value with the bonus of the marshal skill, and then with that of its combination effect.
    static double computeMarshalResult(const BonusQuery& query, double value);
    /// A combination effect counts while this holds for both of its generals.
    static bool hasPosted(int general, const std::string& playerId = {});
    /// Puts the own rank and skills into force on the map.
    static void updateSkilleffect();

    /// A bonus of the defence event, in which the player defends. A group or a type of 0 is any.
    static void addNPCInDefenceBuf(Side side, Ability ability, int group, int type, double amount, int perTenThousand);
    static void clearDefenceBuf();

    // ---- The windows, and the answers that reach them (RankReplies.cpp) ----

    /// Asks for the own record; the window opens when that has come.
    static void openMilitaryRankWindow();
    static void tick();

    static void rseGetPrestige_hd(const wire::RseGetPrestige& answer);
    static void rsePrestigeRankUp_hd(const wire::RsePrestigeRankUp& answer);
    static void rsePrestigeFeast_hd(const wire::RsePrestigeFeast& answer);
    static void rseOpenBag_hd(const wire::RseOpenBag& answer);
    static void rseGetPrestigeSkillList_hd(const wire::RseGetPrestigeSkillList& answer);
    static void rseGetPrestigeSkill_hd(const wire::RseGetPrestigeSkill& answer);
    static void rseOpenMarshalSkill_hd(const wire::RseOpenMarshalSkill& answer);
    static void rseGetMarshalSkillList_hd(const wire::RseGetMarshalSkillList& answer);
    static void rseExtractReplaceSkill_hd(const wire::RseExtractReplaceSkill& answer);
    static void rseResetComEffect_hd(const wire::RseResetComEffect& answer);

    /// Each window enters itself as it opens.
    static inline platform::Weak<Wnd_MilitaryRank> rankWindow;
    static inline platform::Weak<Wnd_MilitaryFeast> feastWidnow;
    static inline platform::Weak<Wnd_MilitaryRankSkillRefresh> skillRefreshWindow;
    static inline platform::Weak<Wnd_MarshalSkill> marShalWindow;
    static inline platform::Weak<Wnd_marshalSkillReset> marshalSkillRefreshWnd;

private:
    /// To be changed: its skills are looked up anew afterwards.
    static wire::Prestige& ownRecord();
    static void recordPromotion(int rank);

    static inline int _rankInForce = 0;      ///< whose capacities hold
    static inline bool skillChanged = false; ///< the server has yet to hear what a new skill does to the base
};
