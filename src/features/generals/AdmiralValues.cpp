/*
 * Works out abilities, soul prices and scores by handing table rows, server records and weapon
 * book bonuses to the shared rules. What the books add depends on the function: getFinalAbility
 * takes the given player's, while the sums in use and the score take the player's own. Both the
 * best general and a player's total rest on calcuScore.
 */
#include "features/generals/AdmiralValues.h"

#include "core/global/Player.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/rules/AdmiralRules.h"
#include "features/weapons/BookSystem.h"

std::int64_t AdmiralSystem::getFinalAbility(const AdmiralOptData& general, BattleAbility ability,
                                            const std::string& userId) {
    // With an ability of 120 and books worth 30, a posted general has 150 and any other 120.
    return general.abilities()[ability] + (general.isPosted() ? BookSystem::getAbilityAdd(userId)[ability] : 0);
}

int AdmiralSystem::getAdmiralAntiAbility(TargetKind target, const AdmiralOptData& general) {
    return general.dataBase->antiAbilities()[static_cast<int>(target)];
}

double AdmiralSystem::getAbilityAddValue(const AdmiralOptData& general, BattleAbility ability, TargetKind target,
                                         std::int64_t add) {
    // The addition joins the ability before the target's percentage is applied, so it is weighed
    // by the same share.
    return pointsAgainst(general.abilities()[ability] + add, getAdmiralAntiAbility(target, general));
}

std::array<std::array<double, 4>, AdmiralTypes::targetKinds> AdmiralSystem::getAbilityAddInUse() {
    std::array<std::array<double, 4>, AdmiralTypes::targetKinds> sums{};
    const ByAbility books = BookSystem::getAbilityAdd("");
    for (const AdmiralOptData& general : known(getMyAdmiralData())) {
        for (int target = 0; target < AdmiralTypes::targetKinds; ++target) {
            // The books count once for each general: with three posted, their bonus enters each
            // sum three times.
            for (const BattleAbility ability : AdmiralTypes::abilities)
                sums[target][ability] += getAbilityAddValue(general, ability, TargetKind{target}, books[ability]);
        }
    }
    return sums;
}

int AdmiralSystem::getAddAbility(const AdmiralOptData& general, BattleAbility ability) {
    return general.serverData ? addedAbilities(*general.serverData)[ability] : 0;
}

bool AdmiralSystem::checkHasTrain(const AdmiralOptData& general) {
    return general.dataBase->canTrain();
}

bool AdmiralSystem::checkSoulCost(int already, int count) {
    // No price means that so many points do not exist. Soul equal to the price is enough.
    const auto price = admiralTables().getSoulCostByAdd(already, count);
    return price && *price <= BASE::_admiralSoul;
}

int AdmiralSystem::calcuSoulDel(const AdmiralOptData& general) {
    // The record is null for a general known only from the table.
    return soulOfBanishing(*general.dataBase, general.serverData.get());
}

/// It counts the own weapon books, whoever the general serves.
int AdmiralSystem::calcuScore(const AdmiralOptData& general) {
    return scoreOf(admiralTables(), *general.dataBase, general.serverData.get(), BookSystem::getAbilityAdd(""));
}

/// Until the server has been asked for all of them, only those who are posted are known.
std::optional<AdmiralOptData> AdmiralSystem::getTopScoreAdmiralData() {
    const Generals all = getAdmiralList();
    // The own list is also empty when all its generals are disabled, and then the line-up is used
    // as well.
    const Generals generals = all.empty() ? getPosAdmiralListByUid(BASE::_loginID) : all;
    // Of equal scores the first in the list wins; in the sorted own list a posted general
    // therefore goes before others.
    const auto best = std::ranges::max_element(generals, {}, calcuScore);
    // The end is tested before the iterator is read. A best score of 0 counts as having no
    // general.
    if (best == generals.end() || calcuScore(*best) <= 0)
        return std::nullopt;
    return *best;
}

AdmiralSystem::NumAndScore AdmiralSystem::getAdmiralNumAndScore(const std::string& userId) {
    NumAndScore sums;
    for (const AdmiralOptData& general : getPosAdmiralListByUid(userId)) {
        ++sums.admiralNum;
        sums.score += calcuScore(general);
    }
    return sums;
}
