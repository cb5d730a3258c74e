#pragma once

#include "core/Records.h"
#include "features/defence/rules/DefenceProtocol.h"
#include "features/defence/rules/WaveList.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"
#include "platform/time/Clock.h"

#include <array>
#include <memory>
#include <vector>

namespace platform {
class Sprite;
}
class Unit;
struct WaveGroup;

/// One wave of the defence event, fought on the own base.
class DefenceManager {
public:
    static DefenceManager& getInstance();

    // ---- The battle (DefenceManager.cpp) ----

    /// The node is one of the table's, and so outlasts the wave.
    void beginDefence(const WaveNode& wave);
    void addArmyModify(Unit& unit);
    /// Whether the last wave has left anybody for it.
    bool hasPatientsFor(Cure cure) const;
    /// With every base load: whatever wave there was is over, and has no result.
    void clear();

    // ---- Bonuses and reinforcements (DefenceSupport.cpp) ----

    /// The server has granted a reinforcement. After the battle's end it brings nobody.
    void jinnangAct();
    /// The price of the next one, in credits.
    static int jinnangCost();

    bool isStart = false;    ///< its battle runs
    bool pauseFight = false; ///< a wave is being counted in
    bool bResult = false;    ///< the last wave was won
    bool bGetPass = false;   ///< and that is still to be reported

private:
    enum class Result { Lost, Won };

    void sendEnemyArmy();
    void scheduleDirection(int direction, std::vector<WaveGroup> groups);
    void tick();
    void releaseFight();
    void judge();
    void specialBegin();
    void showInBar(const std::string& text);
    void End();
    void defenceJiesuan(Result result);
    void endDefence();
    static void repairsBuild();
    void stopBattle();
    platform::Point pointOf(int direction, double distance) const;

    static void addArmyProperty();
    void showBUFFPanel();
    void showJinnang();
    void updateJinnang();
    void hideJinnang();
    void hideBUFFPanel();

    const WaveNode* _wave = nullptr;
    platform::Tracked _battle;                              ///< owns what happens while it runs
    platform::Tracked _aftermath;                           ///< and what follows its end
    int tickNum = 0;                                        ///< seconds until the fight is released
    std::array<double, ArmyGroup::directions> angleArray{}; ///< in degrees
    int _directionsDue = 0;
    bool _bringsUnits = false;
    bool specialStarted = false;
    /// The defenders that have changed. Those who fell stay here, though they have left the map.
    std::vector<std::shared_ptr<Unit>> _armyArr;
    platform::Weak<platform::Sprite> _supportSheet; ///< the bonus panel and the reinforcement icon
};
