#pragma once

/// The codes by which client and server name what credits buy.
namespace StoreCode {

// Goods of the store's window
constexpr const char* metalBoost = "ACCMETAL1";
constexpr const char* metalTenth = "BR11";
constexpr const char* metalHalf = "BR12";
constexpr const char* metalFill = "BR13";
constexpr const char* oilBoost = "ACCOIL1";
constexpr const char* oilTenth = "BR21";
constexpr const char* oilHalf = "BR22";
constexpr const char* oilFill = "BR23";
constexpr const char* iceGround = "ICEWORLD";
constexpr const char* desertGround = "DESERT";
constexpr const char* compression = "BIP";
constexpr const char* widerBorder = "ENL";
constexpr const char* wallsToLevel2 = "BLK2";
constexpr const char* wallsToLevel3 = "BLK3";

// What is bought at a building
constexpr const char* repairAll = "FIX";
constexpr const char* speedUp = "SP4";
constexpr const char* instant = "IU";
constexpr const char* drillEnergy = "GOGO";
constexpr const char* missingResources = "BRTOPUP";
constexpr const char* mines = "MF";

// What is owned for a time
constexpr const char* productionOverdrive = "HOD";
constexpr const char* productionOverdrive2 = "HOD2";
constexpr const char* productionOverdrive3 = "HOD3";
constexpr const char* harvestOverdrive = "POD";
constexpr const char* researchOverdrive = "CLOD";
constexpr const char* fasterBuilding = "BST";

} // namespace StoreCode
