#include "features/ranks/JewelSystemManager.h"

#include "core/tables/AssetManager.h"
#include "features/generals/AllTechLogic.h"
#include "features/ranks/BonusOwner.h"
#include "ranks.pb.h"

#include <unordered_map>

namespace {

std::unordered_map<std::string, wire::GemOp_MountGemDetail> jewelInlayDataMap;

} // namespace

void JewelSystemManager::setJewelInlayData(const std::string& playerId, const wire::GemOp_MountGemDetail& record) {
    jewelInlayDataMap[ownerKey(playerId)] = record;
    AllTechLogic::updateBufProperties();
}

void JewelSystemManager::takeMountResult(const wire::GemOp_Mount& result) {
    const GemSlot* slot = findGemSlot(result.mounttype());
    if (!slot)
        return;
    wire::GemOp_MountGemDetail record = getJewelInlayData(BASE::home);
    gemsOn(record, *slot) = result.detail();
    setJewelInlayData(BASE::home, record);
}

const wire::GemOp_MountGemDetail& JewelSystemManager::getJewelInlayData(const std::string& playerId) {
    const auto found = jewelInlayDataMap.find(ownerKey(playerId));
    return found == jewelInlayDataMap.end() ? wire::GemOp_MountGemDetail::default_instance() : found->second;
}

double JewelSystemManager::getAddAblityResult(const BonusQuery& query, double value) {
    const auto mounted = jewelInlayDataMap.find(ownerKey(query.side));
    if (mounted == jewelInlayDataMap.end())
        return value; // the table comes from the server alone, as every gem does
    return raisedByGem(mounted->second, AssetManager::table<GemBuffRow>(), query, value);
}

int JewelSystemManager::bonusOf(Gem gem) {
    const GemBuffRow* row = AssetManager::table<GemBuffRow>().find(&GemBuffRow::level, gem.level);
    return row ? row->amountOf(gem.type) : 0;
}

const GemSettingRow* GemUtilCfg::getValByKey(const std::string& key) {
    return AssetManager::table<GemSettingRow>().find(&GemSettingRow::key, key);
}
