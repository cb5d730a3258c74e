#pragma once

/// The numbers by which records, requests and tables name a building. The numbers from 1 to 46 that have no name here
/// are spare rows of the catalogue: who takes one strikes it from `UnbuiltRows.cpp`.
enum class BuildingType {
    None = 0,
    MetalFactory = 1,
    OilPump = 2,
    MetalStorage = 3,
    OilStorage = 4,
    MineFactory = 5,
    PowerPlant = 6,
    Junkyard = 9,
    WarRoom = 11,
    Airfield = 13,
    CommandCentre = 14,
    Wall = 17,
    SpareWall = 18,
    DrillBar = 19,
    Mortar = 20,
    GunTurret = 21,
    Bunker = 22,
    Mine = 24,
    Academy = 26,
    OutpostCentre = 27,
    Barracks = 29,
    WarFactory = 30,
    TechCentre = 31,
    ScrapHeap = 40,
    SecondGunTurret = 41,
    WeaponCentre = 42,
    MeritMortar = 43, ///< this and the next are bought with exploit points
    MeritGunTurret = 44,
    GoldenGun = 45,
    PrismTower = 46,

    // Rows of the catalogue of which no building is ever made.
    OldMine = 7,
    Blueprints = 10,
    LaserCannon = 23,
    TeslaCoil = 25,
    RadioTower = 28,
    LongRangeStrike = 33,
    RepairShop = 34,
};

constexpr int numberOf(BuildingType type) {
    return static_cast<int>(type);
}

enum class BuildingKind { Resource, Storage, Special, Tower, Wall, Trap, Loot, ProductionLand, ProductionAir };

/// The list that offers a type to the player.
enum class BuildingGroup { None, Resources, Army, Defence, RankShop };

/// The values that bonuses can be asked for.
enum class BuildingStat { Hp, Range, Damage, Rate, Speed, Splash };
