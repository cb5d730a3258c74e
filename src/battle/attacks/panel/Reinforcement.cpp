/*
 * Sends help to an attack on a computer base, at most once for each stage that earns it. The check
 * compares the housing sent into battle with what still stands; if enough is lost, one unit type
 * is drawn by lot and spawned around the last drop point. The view then glides there and a line
 * belonging to that type is spoken. It is called again and again during a battle, so the stage
 * that was served last is remembered.
 */
#include "battle/attacks/panel/Reinforcement.h"

#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Armies.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/world/CampaignStage.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

#include <array>

using namespace platform;

namespace {

constexpr int stagesPerReinforcement = 3;
constexpr int firstReinforcementId = 100032;
constexpr std::array reinforcementTypes{Units::UNIT_FOOT_FLAME,       Units::UNIT_FOOT_BOMBER,
                                        Units::UNIT_VEHICLE_MEGATANK, Units::UNIT_AIR_CHOPPERDRONE,
                                        Units::UNIT_AIR_WINGDRONE,    Units::UNIT_VEHICLE_TANK3};

/// So much housing must be lost, and so much is sent.
double reinforcedHousing() {
    return 0.3 * GLOBAL::_attackerMaxCapacity;
}

bool isReinforcementDue() {
    // Stages 3, 6, 9 and so on earn help. At stage 6 with 3 served last it may come; once 6 is
    // noted it may not.
    if (GLOBAL::_mode != Mode::WmAttack || GLOBAL::pveZengyuanLevel >= GLOBAL::pveLevel ||
        GLOBAL::pveLevel % stagesPerReinforcement != 0)
        return false;
    // Starts from all the housing deployed and takes off each attacker still there. With room for
    // 200, more than 60 must be lost: 150 sent and 80 standing makes 70, which is enough.
    int lost = ATTACK::_attackCapacity;
    for (const auto& unit : Units::_units)
        if (unit->_attacker)
            lost -= unit->_unitData.storage;
    return lost > reinforcedHousing();
}

void sendIn(const Obj_unitData& kind) {
    constexpr double spread = 60;
    Random& random = Random::shared();
    // The 1 that is added makes sure that at least one unit comes, however big. For 60 housing and
    // units of 25, 3.4 becomes 3 units. A type without housing counts as 1, to avoid a division by
    // zero.
    const int count = wholePartInt(reinforcedHousing() / std::max(kind.storage, 1) + 1);
    for (int i = 0; i < count; ++i) {
        const Point at =
            ATTACK::lastFangbingPos + Point{random.between(-spread, spread), random.between(-spread, spread)};
        Unit& unit = *Units::Spawn(at, kind.id, firstReinforcementId + i,
                                   {.side = Side::Attacker, .fadeIn = kind.air != AirKind::FlyBy});
        unit._startingCell = Unit::REINFORCEMENT_CELL;
        // The start of a wave selects the attackers who are there at that moment; these come later
        // and must be selected here.
        unit.Select();
    }
}

} // namespace

void reinforceIfDue() {
    if (!isReinforcementDue())
        return;
    // Noted before anybody is spawned, so that the next call finds nothing due.
    GLOBAL::pveZengyuanLevel = GLOBAL::pveLevel;
    CommunicateWatcher::rceSetZengyuan(GLOBAL::pveLevel);

    const int type = reinforcementTypes[Random::shared().below(reinforcementTypes.size())];
    sendIn(*Units::dataOf(type));
    MAP::FocusTo(ATTACK::lastFangbingPos, {.time = 2s, .target = Glide::MapPointToCentre});
    TUTORIAL::showSay(Locales::Get("zhiyuan_shuohua" + std::to_string(type)));
}
