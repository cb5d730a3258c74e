/*
 * Carries the server's answers about signets into the Signet bag of `WeaponBag`, and works out
 * from the line-ups kept there what signets add to a building. It holds no state of its own: a
 * bonus is asked for by player and position and read afresh from that bag. A line-up must have
 * been processed before its signets count; until then `calcuEmblemInUse` returns its fallback.
 */
#include "features/weapons/SignetSystem.h"

#include "base/yard/Switching.h"
#include "core/global/Player.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponRecords.h"
#include "features/weapons/windows/WeaponCenterPanel.h"

namespace {

/// In the order of the abilities.
constexpr int SignetRow::*signetEffects[] = {&SignetRow::hpPer,
                                             &SignetRow::buildAtkRange,
                                             &SignetRow::toArmyDamagePer,
                                             &SignetRow::toAirDamagePer,
                                             &SignetRow::toTankDamagePer,
                                             &SignetRow::toAirDefencePer,
                                             &SignetRow::toArmyDefencePer,
                                             &SignetRow::toTankDefencePer,
                                             &SignetRow::particleSpeed,
                                             &SignetRow::addMetalPer,
                                             &SignetRow::addOilPer};

} // namespace

void SignetSystem::processEmblemInUse(const wire::WeaponEmblemInuse& lineUp, const std::string& playerId) {
    // The index of a list is its position: 1 for guns, 2 for mortars, 3 for the rest. The empty
    // list at 0 keeps the others in step with `getPostionByBuildType`, which gives 0 for walls.
    WeaponBag::of(WeaponKind::Signet)
        .setLineUp(playerId, {{{},
                               copiesOf(lineUp.earthtoweremblem()),
                               copiesOf(lineUp.airtoweremblem()),
                               copiesOf(lineUp.otheremblem())}});
}

void SignetSystem::openSignet() {
    CommunicateWatcher::requestWPCEmblemOpen();
}

void SignetSystem::processSignetOpen(const wire::RseWPCEmblemOpen& answer) {
    processEmblemInUse(answer.embleminuse(), BASE::_loginID);
    WeaponBag::of(WeaponKind::Signet)
        .setOpenSlots({0, answer.earthturnoncnt(), answer.airturnoncnt(), answer.otherturnoncnt()});
    // The answer may come when the window has already been closed; then only the data is kept.
    if (WeaponCenterSystem::popups)
        WeaponCenterSystem::popups->changePanel(WeaponCenterPanel::Signets);
}

void SignetSystem::processEmblemBagList(const wire::RseWPCEmblemLst& bag) {
    WeaponBag::of(WeaponKind::Signet).setBag(copiesOf(bag.emblem()));
}

void SignetSystem::processEmblemOpt(const wire::RseWPCEmblemOpt& answer) {
    WeaponBag::of(WeaponKind::Signet).processOpt(resultOf(answer, answer.has_emblem() ? &answer.emblem() : nullptr));
}

int SignetSystem::calculateAddNum(const BonusQuery& query, int value) {
    const int position = getPostionByBuildType(query.type);
    return addOfSignets(WeaponBag::of(WeaponKind::Signet).getInUseOptData(BASE::_baseID, position), query.ability,
                        value);
}

int SignetSystem::getPostionByBuildType(int buildingType) {
    return WeaponPositions::ofSignetsFor(BuildingType{buildingType});
}

double SignetSystem::calcuEmblemInUse(const std::string& playerId, int position, SignetAbility ability,
                                      double fallback) {
    const WeaponEntries signets = WeaponBag::of(WeaponKind::Signet).getInUseOptData(playerId, position);
    // The fallback is for a position without signets. Signets whose effects add up to 0 give 0
    // instead.
    if (signets.empty())
        return fallback;
    // The abilities count from 1 and the table from 0: ABILITY_TOARMY_DMG is 3 and picks entry 2,
    // `toArmyDamagePer`. Enum and table must therefore keep the same order.
    const int sum = sumOfSignets(signets, signetEffects[ability - ABILITY_HP]);
    const bool isFlat = ability == ABILITY_BUILDATKRANGE || ability == ABILITY_PARTICLESPD;
    // Flat sums are whole amounts and are held at 0 or above. The others are thousandths and keep
    // their sign: a sum of 150 gives 0.15.
    return isFlat ? std::max(sum, 0) : sum * 0.001;
}
