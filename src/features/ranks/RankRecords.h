#pragma once

#include "battle/rules/Bonus.h"

#include <functional>
#include <string>

namespace wire {
class MarshalSkill;
class Prestige;
class RseUserInfo;
} // namespace wire

enum class CapacityKind;
struct CombinationRow;
struct MarshalSkillRow;
struct MilitaryRankData;

/// The military rank of every player whose base has been loaded, and what it does in battle. As a player's id, "0" and
/// the empty text mean the own player.
namespace MilitaryRankManager {

/// Null if the player has no record.
void setUserMilitaryData(const std::string& playerId, const wire::Prestige* record);
/// An empty record for a player who has none.
const wire::Prestige& getUserMilitaryData(const std::string& playerId = {});
void setMarshalAndCombinationData(const std::string& playerId, const wire::MarshalSkill& marshal);
/// Null for a player who has not opened the marshal slot.
const wire::MarshalSkill* getMarshalData(const std::string& playerId = {});

/// 1 without a record.
int getPlayerRankLevel(const std::string& playerId = {});
inline int ownRank() {
    return getPlayerRankLevel();
}
/// The row of the own rank. Null if the table lacks it.
const MilitaryRankData* playerRankData();
std::string getPlayerMilitaryRankName(const std::string& playerId = {});
/// The skill in one of the own slots; 0 if that is not open.
int skillIn(int slot);

/// The player's own. They come with the own record, and by push whenever they change.
inline int exploit = 0;
inline int reputation = 0;
/// Keeps what the push leaves out.
void takeBalances(const wire::RseUserInfo& totals);

/// The rows of that player's marshal skill and of its combination effect, or null.
const MarshalSkillRow* getMarshalSkillMapData(const std::string& playerId);
const CombinationRow* getCombinationEffectMapData(const std::string& playerId);
inline const MarshalSkillRow* userMarshalSkillData() {
    return getMarshalSkillMapData({});
}
inline const CombinationRow* userCombinationEffectData() {
    return getCombinationEffectMapData({});
}

/// Has what stands on the base take up changed skills.
void updateSkilleffect();
void changeOwnRecord(const std::function<void(wire::Prestige&)>& change);

/// Always of the own rank.
int getCapacityBuf(CapacityKind kind);
/// The value with the bonus of the rank skills and of the defence event.
double getAddAblityResult(const BonusQuery& query, double value);
/// The value with the bonus of the marshal skill, and then with that of its combination effect.
double computeMarshalResult(const BonusQuery& query, double value);
/// A combination effect counts while this holds for both of its generals.
bool hasPosted(int general, const std::string& playerId = {});

/// A bonus of the defence event, in which the player defends. A group or a type of 0 is any.
void addNPCInDefenceBuf(Side side, Ability ability, int group, int type, double amount, int perTenThousand);
void clearDefenceBuf();

} // namespace MilitaryRankManager
