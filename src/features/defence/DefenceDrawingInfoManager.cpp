/*
 * Keeps the drawings fitted to each tower under its building id, and answers what they add, what
 * may join them and what the bag offers for them. Data comes in by one path: a server record
 * replaces a tower's entry, after which the buffs, the tower's colour and an open window are
 * refreshed. The player's actions go out as requests and change nothing here; the tower's entry
 * waits for the next record. A building without a record is answered from a shared empty entry, so
 * callers need not check for one.
 */
#include "features/defence/DefenceDrawingInfoManager.h"

#include "base/yard/Buildings.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "core/tables/AssetManager.h"
#include "defence.pb.h"
#include "features/defence/Interact_DefenceDrawing.h"
#include "features/defence/windows/Wnd_MainDefenceDrawing.h"
#include "features/generals/AllTechLogic.h"
#include "features/store/BagInfo.h"
#include "platform/foundation/Numbers.h"
#include "ui/WindowManager.h"

DefenceDrawingInfoManager& DefenceDrawingInfoManager::getInstance() {
    static DefenceDrawingInfoManager instance;
    return instance;
}

// Rows found through this bundle are kept by pointer in _towers, long after the bundle itself is
// gone, so the tables behind it must stay loaded as long as the entries do.
DrawingTables DefenceDrawingInfoManager::tables() {
    return {AssetManager::table<DefenceDrawingCfg>(), AssetManager::table<SuitDrawingCfg>(),
            AssetManager::table<LevelupCostCfg>(), AssetManager::table<BuildingDefDrawingCapacityCfg>()};
}

void DefenceDrawingInfoManager::insertBuildingDrawingInfo(const wire::BuildingDefDrawingInfo& record) {
    std::vector<FittedDrawing> fitted;
    std::vector<int> items;
    for (const wire::DefDrawingInfo& drawing : record.defdrawinginfo()) {
        // A drawing whose item has no row is kept with a null row, so it still takes up its slot;
        // code that uses the row has to test it.
        fitted.push_back({drawing.defdrawingid(), drawing.position(),
                          tables().getDefenceDrawingCfgById(drawing.defdrawingitemid())});
        items.push_back(drawing.defdrawingitemid());
    }
    // Replaces the whole entry, so a drawing that the new record no longer lists is gone. This
    // must come before the refreshes below, or they would work with the old set.
    _towers[record.buildingid()] = {std::move(fitted), DrawingSet(tables(), items)};

    AllTechLogic::updateBufProperties();
    // A record may name a building that is not among the towers. Its entry is stored all the same,
    // and just the recolouring is left out.
    if (const auto tower = BASE::_buildingsTowers.find(record.buildingid()); tower != BASE::_buildingsTowers.end())
        tower->second->changeColor();
    updateMainDefenceDrawingWindow();
}

void DefenceDrawingInfoManager::updateMainDefenceDrawingWindow() {
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_MainDefenceDrawing>(
            WindowManager::MainDefenceDrawingWindow))
        window->updateWindow();
}

// ---- What they do for a tower ----

int DefenceDrawingInfoManager::calculateAddNum(Ability ability, int value, const BuildingBase& building) const {
    return setOf(building).addTo(ability, value);
}

int DefenceDrawingInfoManager::calcuDrawingInUse(TargetKind target, int damage, const BuildingBase& building) const {
    // The target kind is translated into the ability that works against it, and the damage is the
    // value that the ability raises.
    return calculateAddNum(strengthAgainst(target), damage, building);
}

int DefenceDrawingInfoManager::getPropertyAdd(BuildingBase& building, BuildingStat stat) {
    const auto valueWith = [&](BuildingBase* drawingsOf) {
        return platform::wholePartInt(Buildings::GetProperty(building._type, stat, building._lvl, drawingsOf));
    };
    // Works the stat out twice at the present level, with the drawings and without, and takes the
    // difference. Both are cut to whole numbers first: 110.9 and 100.2 give 110 - 100 = 10.
    return valueWith(&building) - valueWith(nullptr);
}

bool DefenceDrawingInfoManager::DrawingTypeCanEquip(const BuildingBase& building,
                                                    const DefenceDrawingCfg& drawing) const {
    return !setOf(building).hasGroupOf(drawing);
}

int DefenceDrawingInfoManager::getColorNum(int buildingId) const {
    return towerWithId(buildingId).set.bestQuality();
}

// ---- What its windows show ----

const std::vector<FittedDrawing>&
DefenceDrawingInfoManager::getDefDrawingByBuilding(const BuildingBase& building) const {
    // The reference leads into the stored entry, so iterators and pointers to its elements must
    // not be kept across a new record or clear().
    return towerWithId(building._id).fitted;
}

const DrawingSet& DefenceDrawingInfoManager::setOf(const BuildingBase& building) const {
    return towerWithId(building._id).set;
}

std::string DefenceDrawingInfoManager::getBuildingGridUseInfoString(const BuildingBase& building) const {
    return std::to_string(getDefDrawingByBuilding(building).size()) + "/" +
           std::to_string(tables().getGridNumByBuildingType(building._type));
}

std::vector<BagDrawing_Struct> DefenceDrawingInfoManager::getDrawingList(const BuildingBase& building) {
    std::vector<BagDrawing_Struct> cards;
    for (const BagItemData& record : BagInfo::getInstance().getDrawingCardList()) {
        // Cards with no row or for another type of building are skipped. This is what lets
        // getCanLevelUpDrawingList dereference the row of a card without a test.
        if (const auto* row = tables().getDefenceDrawingCfgById(record.itemId); row && row->fits(building._type))
            cards.push_back({record.id, row});
    }
    return cards;
}

std::vector<BagDrawing_Struct> DefenceDrawingInfoManager::getCanLevelUpDrawingList(const FittedDrawing& drawing,
                                                                                   const BuildingBase& building) {
    std::vector<BagDrawing_Struct> cards = getDrawingList(building);
    std::erase_if(cards, [&](const BagDrawing_Struct& card) {
        // The test for a null row has to come first, since the second half dereferences it. A
        // fitted drawing without a row thus loses all cards and gets an empty list.
        return !drawing.row || !drawings::servesAsMaterial(*card.defenceDrawingCfg, *drawing.row, building._type);
    });
    return cards;
}

const DefenceDrawingInfoManager::Tower& DefenceDrawingInfoManager::towerWithId(int buildingId) const {
    // One shared constant entry serves all buildings without a record, so the returned reference
    // is valid in either case and asking adds nothing to the map.
    static const Tower bare;
    const auto tower = _towers.find(buildingId);
    return tower == _towers.end() ? bare : tower->second;
}

// ---- What the player can do ----

void DefenceDrawingInfoManager::onClickDefenceDrawingEntrance(BuildingBase& building) {
    WindowManager::getInstance().openWindow(WindowManager::MainDefenceDrawingWindow, platform::Weak(&building));
}

void DefenceDrawingInfoManager::equipDrawing(const BuildingBase& building, int position,
                                             const BagDrawing_Struct& card) {
    // The drawing is named by its bag record, as it is not fitted yet; unloading and levelling up
    // name it by its defDrawingID.
    Interact_DefenceDrawing::SendDefenceDrawingOpt(
        {DrawingOperation::OPT_EQUIPT, building._id, card.recordId, position});
}

void DefenceDrawingInfoManager::unloadDrawing(const BuildingBase& building, const FittedDrawing& drawing) {
    Interact_DefenceDrawing::SendDefenceDrawingOpt(
        {DrawingOperation::OPT_UNLOAD, building._id, drawing.defDrawingID, drawing.position});
}

void DefenceDrawingInfoManager::levelUpDrawing(const BuildingBase& building, const FittedDrawing& drawing,
                                               const BagDrawing_Struct& material, DrawingPayment payment) {
    // Two cases end here without a request: a drawing with no row, and a row with no cost.
    // Otherwise the price for the chosen payment is sent along with the material.
    if (const LevelupCostCfg* cost = drawing.row ? tables().getDrawingLevelupCost(*drawing.row) : nullptr)
        Interact_DefenceDrawing::SendDefenceDrawingOpt(
            {DrawingOperation::OPT_LEVELUP, building._id, drawing.defDrawingID, drawing.position},
            {{material.recordId}, payment, cost->priceIn(payment)});
}

// ---- Against whom a tower is good ----

const std::array<double, 4>* BuildingStrengths::getBuildingStrength(const BuildingBase& building) {
    const auto& strengths = building._buildingProps.strengths;
    // Points into the building's own properties, so it must not be kept longer than the building.
    return strengths ? &*strengths : nullptr;
}

std::array<int, 4> BuildingStrengths::getDrawingStrenth(const BuildingBase& building) {
    std::array<int, 4> adds{};
    // The counter runs from 0 to 3 beside the array, so the index of an entry is the number of its
    // TargetKind. With the whole passed as damage, the amount added is itself a share of the
    // whole.
    for (int kind = 0; int& add : adds)
        add = DefenceDrawingInfoManager::getInstance().calcuDrawingInUse(TargetKind{kind++}, DrawingEffect::whole,
                                                                         building);
    return adds;
}
