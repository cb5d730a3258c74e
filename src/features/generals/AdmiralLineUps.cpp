/*
 * Keeps the posted generals of each player whose line-up has come, and works out how far one
 * side's generals outdo the other's in battle. A new line-up enters through `processAdmiralData`,
 * which replaces the records, drops the cached factors, and passes the generals on to skills and
 * technologies. Lists of generals are built on demand by `known` and `enabled`, which join each
 * record with its row of the table.
 */
#include "features/generals/AdmiralLineUps.h"

#include "base/yard/PlayerLevel.h"
#include "core/util/ByPlayer.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/AllTechLogic.h"
#include "features/generals/rules/AdmiralRules.h"
#include "generals.pb.h"

namespace {

ByPlayer<AdmiralSystem::Records> admiralInUse;
/// By `TargetKind`. Every hit asks for three or four factors.
std::array<std::optional<GeneralsBalance>, 4> generalAbilityAdd;

// Copies, because the records must outlive the answer they came in.
AdmiralSystem::Records sharedCopies(const auto& records) {
    AdmiralSystem::Records copies;
    for (const wire::AdmiralData& record : records)
        copies.push_back(std::make_shared<wire::AdmiralData>(record));
    return copies;
}

} // namespace

// ---- The line-ups ----

void AdmiralSystem::processAdmiralData(const std::string& userId, const wire::AdmiralInuse& lineUp) {
    const Records& posted = admiralInUse[userId] = sharedCopies(lineUp.admiral());
    // Without this, hits would go on using factors worked out from the old line-up.
    clearAbilityAddData();
    AdmiralSkillSystem::processSkillData(userId, known(&posted));
    AllTechLogic::updateBufProperties();
}

const AdmiralSystem::Records* AdmiralSystem::getAdmiralDataById(const std::string& userId) {
    return admiralInUse.find(userId);
}

const AdmiralSystem::Records* AdmiralSystem::getMyAdmiralData() {
    return getAdmiralDataById(BASE::home);
}

bool AdmiralSystem::checkHasPostion(int admiralId) {
    const Records* lineUp = getMyAdmiralData();
    return lineUp && std::ranges::count(*lineUp, admiralId, &wire::AdmiralData::admiralid) > 0;
}

// Counts records, also those that the table lacks, so it can exceed the size of the lists below. A
// line-up that has not come counts as 0.
int AdmiralSystem::getPosAdmiralCount() {
    const Records* lineUp = getMyAdmiralData();
    return lineUp ? static_cast<int>(lineUp->size()) : 0;
}

int AdmiralSystem::getAllowedPosCount() {
    return AdmiralCountData::getCountByUserLv(BASE::levelNow().level);
}

Generals AdmiralSystem::getPosAdmiralListByUid(const std::string& userId) {
    return enabled(getAdmiralDataById(userId));
}

Generals AdmiralSystem::getPosAdmiralList() {
    return enabled(getMyAdmiralData());
}

Generals AdmiralSystem::getAdmiralList_Ranklist(const std::vector<wire::AdmiralData>& records) {
    // The generals returned share ownership of these copies, so they remain valid after this list
    // is gone.
    const Records copies = sharedCopies(records);
    return enabled(&copies);
}

// Records without a row in the table are dropped, so an index in the result need not be the index
// of the slot. Null gives an empty list.
Generals AdmiralSystem::known(const Records* records) {
    Generals generals;
    if (!records)
        return generals;
    for (const auto& record : *records) {
        if (const auto general = AdmiralOptData::processData(record->admiralid(), record))
            generals.push_back(*general);
    }
    return generals;
}

Generals AdmiralSystem::enabled(const Records* records) {
    Generals generals = known(records);
    std::erase_if(generals, [](const AdmiralOptData& general) { return !general.dataBase->enable; });
    return generals;
}

// ---- In battle ----

ByAbility AdmiralSystem::getAllAdmiralAbility() {
    ByAbility sums{};
    // Disabled generals count here too, as they do for the factors in battle; only the lists for
    // display leave them out.
    for (const AdmiralOptData& general : known(getMyAdmiralData())) {
        for (const BattleAbility ability : AdmiralTypes::abilities)
            sums[ability] += general.abilities()[ability];
    }
    return sums;
}

void AdmiralSystem::clearAbilityAddData() {
    generalAbilityAdd = {};
}

double AdmiralSystem::calcuAdmiralAbilityAdd(BattleAbility ability, TargetKind target, Side side) {
    auto& balance = generalAbilityAdd[static_cast<int>(target)];
    if (balance)
        return balance->factor(ability, side);

    // One pass over both sides fills in every ability for this kind of target, so later calls only
    // read the result until it is cleared.
    balance.emplace();
    for (const Side each : {Side::Attacker, Side::Defender}) {
        const std::string& user = AdmiralSkillSystem::getCurrentUser(each);
        // A side whose line-up is not known adds nothing to the balance.
        for (const AdmiralOptData& general : known(getAdmiralDataById(user))) {
            ByAbility values{};
            for (const BattleAbility which : AdmiralTypes::abilities)
                values[which] = getFinalAbility(general, which, user);
            balance->add(each, values, getAdmiralAntiAbility(target, general));
        }
    }
    return balance->factor(ability, side);
}
