/*
 * Keeps the mounted gems by player and raises battle values by them. Records come in through
 * `setJewelInlayData`, the one place that writes the map, and `getAddAblityResult` reads them for
 * the side that a query names.
 */
#include "features/ranks/JewelSystemManager.h"

#include "core/tables/AssetManager.h"
#include "core/util/ByPlayer.h"
#include "features/BonusOwner.h"
#include "features/generals/AllTechLogic.h"
#include "ranks.pb.h"

namespace {

ByPlayer<wire::GemOp_MountGemDetail> jewelInlayDataMap;

} // namespace

void JewelSystemManager::setJewelInlayData(const std::string& playerId, const wire::GemOp_MountGemDetail& record) {
    jewelInlayDataMap[playerId] = record;
    // What stands on the base holds bonuses worked out earlier, so each new record has to be
    // followed by this.
    AllTechLogic::updateBufProperties();
}

void JewelSystemManager::takeMountResult(const wire::GemOp_Mount& result) {
    // A slot number without a known slot leaves the record as it is.
    const GemSlot* slot = findGemSlot(result.mounttype());
    if (!slot)
        return;
    // Changes a copy and stores it whole, so that the bonuses are refreshed on the same path as
    // after a load.
    wire::GemOp_MountGemDetail record = getJewelInlayData(BASE::home);
    gemsOn(record, *slot) = result.detail();
    setJewelInlayData(BASE::home, record);
}

const wire::GemOp_MountGemDetail& JewelSystemManager::getJewelInlayData(const std::string& playerId) {
    return jewelInlayDataMap.of(playerId);
}

double JewelSystemManager::getAddAblityResult(const BonusQuery& query, double value) {
    const wire::GemOp_MountGemDetail* mounted = jewelInlayDataMap.find(bonusOwner(query.side));
    if (!mounted)
        return value; // the table comes from the server alone, as every gem does
    return raisedByGem(*mounted, AssetManager::table<GemBuffRow>(), query, value);
}

int JewelSystemManager::bonusOf(Gem gem) {
    const GemBuffRow* row = JewelBuff::getBufDataByLevel(gem.level);
    return row ? row->amountOf(gem.type) : 0;
}

const GemBuffRow* JewelBuff::getBufDataByLevel(int level) {
    return AssetManager::table<GemBuffRow>().find(&GemBuffRow::level, level);
}

const GemSettingRow* GemUtilCfg::getValByKey(const std::string& key) {
    return AssetManager::table<GemSettingRow>().find(&GemSettingRow::key, key);
}
