#pragma once

#include "../display/PreparedBase.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "base/yard/EnterMode.h"
#include "battle/Reports.h"
#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/rules/BuildingType.h"
#include "core/Mode.h"
#include "core/global/Modes.h"
#include "display/GMainDisplay.h"
#include "platform/display/Stage.h"
#include "platform/scene/Scene.h"
#include "ui/samples/Samples.h"

/// A map on which a battle is stepped by hand. `bench/battle.cpp` fights on it too.
class Battlefield {
public:
    using Point = platform::Point;

    /// Where no game runs: puts an empty map under attack on the stage, without a server or a HUD.
    static void setStage() {
        Samples::setStage();
        platform::Stage& stage = platform::Stage::current();
        stage.children().front()->removeFromParent(); // the samples' backdrop would hide the map
        platform::Scene::getInstance().start(stage);
        platform::Clock::advance({});
        GLOBAL::SetupOnce();
        Units::setupUnitInfo();
        GLOBAL::_mode = Mode::Attack;
        GLOBAL::_mapWidth = GLOBAL::_mapHeight = 2000;
        GMainDisplay::root = &platform::Scene::getInstance().root();
        clear();
    }

    static void clear() {
        Units::Clear();
        Projectiles::Clear();
        FX::Clear();
        for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsAll))
            building->Clean();
        GLOBAL::forgetChanges();
        PATHING::Setup();
        GRID::CreateGrid();
        GMainDisplay::init();
        GLOBAL::_render = true;
    }

    // Both stay readable after they have left the map.
    Unit& defender(int type, Point at) { return hold(Units::Spawn(at, type, ++_lastId)); }
    Unit& attacker(int type, Point at) { return hold(Units::Spawn(at, type, ++_lastId, {.side = Side::Attacker})); }

    BuildingBase& build(BuildingType type, Point gridPoint) {
        PATHING::ResetCosts();
        return putBuilding({.t = type, .X = int(gridPoint.x), .Y = int(gridPoint.y)});
    }

    /// A square of walls around the middle of the map, `reach` grid pixels from it.
    void wallIn(int reach) {
        constexpr int wallSide = 20;
        for (double along = -reach; along < reach; along += wallSide)
            for (const Point place : {Point{along, -1.0 * reach}, Point{1.0 * reach, along}, Point{-along, 1.0 * reach},
                                      Point{-1.0 * reach, -along}})
                build(BuildingType::Wall, place);
    }

    /// A walled base of 250 buildings. Half of the units defend it, half come from all around.
    void besiege(int count) {
        putCrowdedBase();
        PATHING::ResetBuildingCost();
        constexpr int types[] = {Units::UNIT_FOOT_RIFLE,    Units::UNIT_FOOT_SAW,      Units::UNIT_FOOT_RPG,
                                 Units::UNIT_FOOT_SNIPER,   Units::UNIT_FOOT_MEDIC,    Units::UNIT_VEHICLE_HUMVEE,
                                 Units::UNIT_VEHICLE_TANK1, Units::UNIT_VEHICLE_TANK2, Units::UNIT_FOOT_MECH};
        for (int n = 0; n < count / 2; ++n) {
            const double angle = n * 2.4, depth = n * 37 % 100;
            const Point direction{std::cos(angle), std::sin(angle)};
            const Point onSquare = direction * (1 / std::max(std::abs(direction.x), std::abs(direction.y)));
            const int type = types[n % std::size(types)];
            defender(type, PATHING::ToISO(onSquare * (535 - 2 * depth)));
            attacker(n % 20 == 0 ? Units::UNIT_AIR_CHOPPER1 : type, PATHING::ToISO(onSquare * (750 + 3 * depth)));
        }
    }

    /// What a frame does for the battle, but for the search for paths.
    static void fight() {
        Units::Tick();
        Projectiles::Tick();
        for (const auto& [id, tower] : BASE::_buildingsTowers)
            tower->TickAttack();
        FX::Tick();
    }

    static void step(int steps = 1) {
        for (int n = 0; n < steps; ++n) {
            fight();
            PATHING::Tick();
        }
    }

    /// False if it has not come true within so many steps.
    [[nodiscard]] static bool stepUntil(const std::function<bool()>& condition, int limit = 3000) {
        for (int n = 0; n < limit && !condition(); ++n)
            step();
        return condition();
    }

private:
    Unit& hold(Unit* unit) { return *_held.emplace_back(unit->shared_from_this()); }

    int _lastId = Units::FIRST_SERVER_ID;
    Units::List _held;
};
