#pragma once

#include "base/yard/Switching.h"
#include "features/world/rules/AttackPermission.h"
#include "platform/foundation/Lifetime.h"

#include <memory>
#include <string>
#include <vector>

namespace wire {
class Army;
} // namespace wire

class BuildingBase;
class Unit;

/// What has happened to either side since the last report.
struct BattleChanges {
    std::vector<std::shared_ptr<Unit>> units;
    std::vector<platform::Weak<BuildingBase>> buildings;
};
enum class BattleReport { Periodic = 0, Deployment = 1 };

enum class BaseReport { Usual = 0, AfterRaid = 1 };

enum class ReportedBuildings { All, MinesOnly, None };

/// Attacks, and what changes in them. The client fights the battle; the server allows it, hears every five seconds
/// what has changed, and keeps the books.
namespace CommunicateWatcher {

/// Asks to begin, or tells how it has ended after a last report of all that stands.
void requestAttack(AttackMessage type, BASE::StormCard card = BASE::StormCard::No);
/// A deployment names the units with which a wave starts.
void requestBattleModify(const BattleChanges& changes, BattleReport type = BattleReport::Periodic);
/// Sends all that has changed on the map; every five seconds, while an attack is granted.
void onBattleModify_hd();
void stopBattleReports();

// Three kinds of battle announce their start.
void announceArenaWave(const std::string& baseId);
void announceBossWave();
void announceGemTrial();
void requestBuyBuff(const std::string& bossId);

/// Asks where in the campaign reinforcements were last granted, and tells of a new grant.
void rceGetZengyuan();
void rceSetZengyuan(int stagesCleared);

/// Tells the server of the changes to the own base; without a line they wait for the next report.
void requestBaseBattleModify(ReportedBuildings which = ReportedBuildings::All, BaseReport type = BaseReport::Usual);
wire::Army armyPacker(const Unit& unit);

/// Its rows of the handler table.
void bindBattleHandlers();

} // namespace CommunicateWatcher
