/*
 * Moves the game from one mode to the next, ahead of the load of the base. What the old base must
 * hand on, its stock and army, is copied into globals first, and `BASE::Setup` comes last. The
 * `_attacker` globals are written only on leaving Build mode, so they keep the player's army while
 * other bases are viewed.
 */
#include "base/yard/EnterMode.h"

#include "base/GRID.h"
#include "base/yard/Housing.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/army/Academy.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/Factions.h"
#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/units/UnitsArmy.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Armies.h"
#include "core/global/Launch.h"
#include "core/global/Modes.h"
#include "core/global/Names.h"
#include "core/global/Outposts.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "display/BuildingDisplayManager.h"
#include "display/GAssetManager.h"
#include "ui/ImageCache.h"

#include <utility>

namespace {

constexpr int mapSide = 800;
constexpr int outpostStorage = 2'000'000;

/// The own base is about to leave the map: notes what an attack will need of it.
void takeArmyAlong() {
    GLOBAL::_attackerCreatures = {{"defaults", Units::Export(Side::Defender)}};
    // Counts what the line above has just exported, so the two must stay in this order.
    GLOBAL::_attackerCreaturesTally = GLOBAL::TallyCreaturesAssoc(GLOBAL::_attackerCreatures);
    GLOBAL::_attackerCreatureUpgrades = GLOBAL::_playerCreatureUpgrades;
    GLOBAL::_attackerMaxCapacity = BASE::GetAttackCapacity();
    ATTACK::resetCountdown();
}

} // namespace

void GLOBAL::SetupOnce() {
    static bool done = false;
    // The mark is set before the work, so even a call made during the work returns at once.
    if (std::exchange(done, true))
        return;
    GAssetManager::buildAsset();
    Projectiles::Setup();
    FX::Setup();
    BuildingDisplayManager::createBuilding();
}

void GLOBAL::Setup(Mode mode) {
    // The old mode is kept, because the steps below depend on which base is being left.
    const Mode previous = std::exchange(_mode, mode);

    Factions::Setup();
    SetupFactionData();
    Units::setupUnitInfo();
    ImageCache::prependImagePath = _storageURL;

    _mapWidth = _mapHeight = mapSide;
    _outpostCapacity = outpostStorage;
    _savedAttackersDeltaResources = _attackersDeltaResources = {};
    // Going from Build to Build, as when the own base is loaded again, takes the stock along but
    // leaves the army's figures and the countdown alone.
    if (previous == Mode::Build)
        BASE::takeStockAlong();
    if (previous == Mode::Build && mode != Mode::Build)
        takeArmyAlong();

    _render = false;
    _timePlayed = 0;
    _resourceNames = {Locales::Get("metal_label"), Locales::Get("oil_label"), Locales::Get("credits_label"),
                      Locales::Get("time_label"), Locales::Get("exploit_label")};
    BASE::Setup();
}
