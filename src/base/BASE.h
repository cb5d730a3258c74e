#pragma once

#include "base/rules/Area.h"
#include "base/rules/Level.h"
#include "base/rules/Yard.h"
#include "core/Mode.h"
#include "core/Records.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

class BuildingBase;
class Unit;
struct BaseObject;
struct BaseRecord;
struct DailyGifts;
struct SaveAnswer;
struct UpdateSaveAnswer;

/// Whether a building may be placed or upgraded.
struct Permission {
    bool error = false;
    std::string errorMessage;
    std::optional<Resource> needResource; ///< only if all that stands in the way is a price
};

struct RepairFigures {
    int buildingsDamaged = 0;    ///< and not yet under repair
    std::int64_t time = 0;       ///< the seconds of all repairs that take more than five minutes
    std::int64_t timeSaving = 0; ///< the seconds of the longest
    std::int64_t cost = 0;       ///< credits for `time`
    int percentHealth = 0;       ///< of all but walls
};

/// Somebody who attacked the base while the player was away.
struct Attacker {
    std::string userid;
    std::string name;
    std::string pic;
    int count = 1;
    std::int64_t lastTime = 0;
    MetalAndOil loot; ///< the first attacker's holds what all of them took
    bool isStrike = false;
};

/// The one base that is on the map: the player's own, or the one that is viewed or attacked.
/// Each topic's code is in the file that its heading names.
class BASE {
public:
    /// By building id. A building enters the maps itself when it is placed.
    using BuildingMap = std::map<int, std::shared_ptr<BuildingBase>>;
    static inline const std::string home = "0"; ///< the id under which the own base is asked for

    // ---- Who plays ----

    static inline std::string _userID;    ///< logs in; each load replaces it with its base's owner
    static inline std::string _userOriID; ///< as logged in, from the first load on
    static inline std::string _loginID;
    static inline std::string _myOnlyUid;
    static inline std::string _secret;
    static inline std::string _mobile;
    static inline std::string _myPlayerName;
    /// Of a base or of its owner.
    static bool isOwnId(const std::string& id) { return id == home || id == _loginID; }

    // ---- From one base to another (BaseSwitching.cpp) ----

    /// Saves the own base if that is on the map, then loads the other. Does nothing while a load runs.
    static void LoadBase(const std::string& baseId = home, Mode mode = Mode::Build);
    /// Runs the load that waited for a save.
    static void LoadBaseB();
    /// Resets what belongs to the base that is being left; `GLOBAL::Setup` ends with it.
    static void Setup();
    /// Empties the map at once and asks the server for a base in the present mode.
    static void Load(const std::string& baseId = home);
    static void Cleanup();
    /// Goes to look at a base that the server has found.
    static void friendVisitedSucc(const BaseObject& base);
    /// Sets out on the first of `_helpVisits`. One that meets a move or a drill is dropped.
    static void CheckBaseHelp();

    enum class StormCard { No, Yes };
    /// Asks the server to let the attack on the viewed base begin.
    static void BeginAttack(Mode mode, StormCard card = StormCard::No);
    /// The server has allowed it.
    static void attackProcess();

    struct ParkedLoad {
        std::string baseId;
        Mode mode;
    };
    static inline std::optional<ParkedLoad> _loadBase;  ///< waits for the answer to a save
    static inline bool _loading = false;                ///< from the request until the base stands
    static inline std::string _baseID = home;           ///< as asked for
    static inline std::vector<std::string> _helpVisits; ///< friends who are to be helped; `home` leads back

    // ---- What the server sent (BaseLoading.cpp) ----

    /// Takes the record over and builds its base.
    static void loadProcess(const BaseRecord& record);
    /// As plain text; the rank follows the name of a player's base.
    static std::string BaseNameWithRank();

    static inline std::string _loadedBaseID;
    static inline std::string _baseName; ///< of a computer base, the title of its campaign
    static inline std::string _roleName;
    static inline std::string _ownerName;
    static inline std::string _ownerPic;
    static inline int _factionID = 0; ///< from 1 to 6; 0 for a player's base
    static inline bool _isOutpost = false;
    static inline std::int64_t _isProtected = 0; ///< until when, by the game clock
    static inline std::vector<Attacker> _attackerArray;
    static inline int _attackcnt = 0, _destroycnt = 0; ///< attacks that the player has made, and won

    // ---- Building it, and catching up with the server's time (BaseCatchUp.cpp) ----

    static void Build(const BaseRecord& record);
    /// Simulates the seconds from `_lastProcessed` to `_currentTime`, some in each frame, then hands the base over.
    static void Process();
    /// The server's time now, in seconds.
    static double GetCST();

    static inline std::int64_t _currentTime = 0;   ///< the server's, at the load
    static inline double _curTimeGuy = 0;          ///< the server's, when the program started
    static inline std::int64_t _lastProcessed = 0; ///< the next second to simulate
    static inline std::int64_t _catchupTime = 0;   ///< seconds that were to be simulated
    static inline platform::Weak<Unit> _worker;

    // ---- Saving (BaseSaving.cpp) ----

    enum class Urgency { WhenDue, AtOnce };
    /// Counts a request; the second tick decides when to send. `over` is 1 for the last save of an attack.
    static void Save(int over = 0, Urgency urgency = Urgency::WhenDue);
    static void Tick();
    /// True if a save went out.
    static bool SaveB();
    static void saveProcess(const SaveAnswer& answer);
    /// The save was refused or got no answer: it is due again.
    static void saveFailed();
    static void updateSaveProcess(const UpdateSaveAnswer& answer);

    static bool isSaveDue() { return _saveCounterA != _saveCounterB; }
    static bool isSaved() { return !isSaveDue() && !_saving; }
    static bool CanSave();
    /// Whether the server is to hear of the own base's changed units and buildings: not in the tutorial, a drill or
    /// the defence event, whose losses are only played.
    static bool reportsChanges();

    static inline int _saveCounterA = 0; ///< requests made
    static inline int _saveCounterB = 0; ///< of them, sent or dropped
    static inline bool _saving = false;  ///< sent and not yet answered
    static inline bool _blockSave = false;
    static inline int _saveOver = 0;
    static inline std::int64_t _lastSaveRequest = 0, _lastSaved = 0; ///< by the game clock

    // ---- Stock, power and level (BaseStock.cpp) ----

    /// Asks the player's own stock, on whichever base.
    static bool CanAfford(std::int64_t metal, std::int64_t oil);
    /// The amount, or 0 and no change if the player's stock lacks it.
    static std::int64_t Charge(Resource resource, std::int64_t amount);
    /// Takes both or neither.
    static bool ChargeEach(std::int64_t metal, std::int64_t oil);
    enum class Funding { UpToCap, Forced };
    /// Gives what was added, which a harvester then takes from its own store.
    static std::int64_t Fund(Resource resource, std::int64_t amount, Funding funding = Funding::UpToCap);
    static void FundEach(std::int64_t metal, std::int64_t oil);
    /// The server's word on the player's metal or oil.
    static void setStock(Resource resource, std::int64_t amount);
    /// On the own base only.
    static void setCredit(std::int64_t credits);
    /// Metal and oil that are missing for a cost of the catalogue (0 the placing, n the upgrade from level n); -1 if
    /// the stores could not hold it.
    static std::int64_t GetResTopupAmount(BuildingType type, int costIndex);
    static void TopupResources(BuildingType type, int costIndex);
    static void SaveDeltaResources();
    static void CleanDeltaResources();

    /// Works out caps, hourly rates, power and productivity from the buildings.
    static void CalcResources();
    /// What all metal factories or all oil pumps make in an hour, as a text.
    static std::string CalcHourlyResource(BuildingType type);
    /// The value of what stands now. `_baseValue` rises to it and never falls.
    static std::int64_t CalcBaseValue();
    static void PointsAdd(std::int64_t points) { _basePoints += points; }
    /// Announces a level that the player has newly reached.
    static LevelRecord BaseLevel();

    static inline Resources _resources;
    static inline ResourceDelta _deltaResources;      ///< not yet in a save
    static inline ResourceDelta _savedDeltaResources; ///< in a save that is not yet answered
    static inline std::int64_t _credits = 0;
    static inline int _powerProduction = 0, _powerUsage = 0;
    static inline int _powerProductivity = 0; ///< percent, from 25 to 100 once it is worked out
    static inline int _baseLevel = 0;
    static inline std::int64_t _baseValue = 0, _basePoints = 0;
    static inline bool levelupFlag = false; ///< the gift window clears it
    /// As the server last reported them.
    static inline int _tmpLevel = 0;
    static inline std::int64_t _tmpBaseValue = 0, _tmpBasePoint = 0;

    // ---- Its buildings (BaseBuildings.cpp) ----

    /// Null if there is none.
    static BuildingBase* getBuilding(int id);
    static std::vector<BuildingBase*> getBuildingsByType(BuildingType type);
    /// All of them, as the rules see them.
    static std::vector<StandingBuilding> yard();
    static StandingBuilding standingOf(const BuildingBase& building);
    /// Gives each its turn, in which it may take itself or others out of the map.
    static void tickEach(const BuildingMap& buildings, void (BuildingBase::*tick)());
    static bool IsProducerType(BuildingType type);
    static bool IsAcademyType(BuildingType type);
    /// Counts the finished buildings of a type up or down, and tells the missions.
    static void TallyBuilding(BuildingType type, int step = 1);
    /// Whether the line between two screen points crosses a building that stands at neither.
    static bool WallIntersects(platform::Point from, platform::Point to);

    /// Buildings that the player owns and has not placed.
    static void BuildingStorageAdd(BuildingType type);
    static bool BuildingStorageRemove(BuildingType type);
    static int BuildingStorageCount(BuildingType type);

    static inline BuildingMap _buildingsAll;  ///< all but scrap heaps
    static inline BuildingMap _buildingsMain; ///< nor walls, traps and decorations
    static inline BuildingMap _buildingsWalls;
    static inline BuildingMap _buildingsTowers; ///< and traps
    static inline BuildingMap _buildingsStorage;
    static inline BuildingMap _buildingsCatchup;                ///< those with timed work left
    static inline BuildingMap _buildingsFast;                   ///< those that move in every frame
    static inline std::map<BuildingType, int> _buildingsStored; ///< how many of each
    static inline std::map<BuildingType, int> _buildingCounts;  ///< of those that are finished

    // ---- Placing a new one (BasePlacing.cpp) ----

    static Permission CanBuild(BuildingType type);
    static Permission CanUpgrade(const BuildingBase& building);
    enum class Placing { IfPermitted, Forced };
    /// Puts a new building under the pointer, as `GLOBAL::_newBuilding`. Null, and the player is told why, if refused.
    static BuildingBase* addBuildingB(BuildingType type, Placing placing = Placing::IfPermitted);
    /// A building that is not yet on the map; null for a type that cannot stand there.
    static std::shared_ptr<BuildingBase> addBuildingC(BuildingType type);
    /// Whether something is in the way where the building stands. Decorations always count.
    static bool BuildBlockers(const BuildingBase& building, GroundTest test = {});

    // ---- Selecting (BaseSelecting.cpp) ----

    enum class Info { Show, No };
    /// A tap on a building: selects it, or sends the selected units into it or against it.
    static void BuildingSelect(BuildingBase& building, Info info = Info::Show, std::optional<platform::Point> tap = {});
    /// Also gives up a placing, and ends a move and the choice of a rally point.
    static void BuildingDeselect();
    /// Moves the row of like buildings in which this one stands.
    static void MoveInRow(BuildingBase& building);
    static void ShowFootprints();
    static void HideFootprints();
    static void ShowAllRanges();
    static void HideAllRanges();
    static void stopSelectTweens();
    static void Shake(int frames);
    static void ShakeB();

    static inline std::vector<platform::Weak<BuildingBase>> movingBuildings; ///< go along with the selected one

    // ---- Room for units (BaseHousing.cpp) ----

    enum class Housing { Ground, Air };
    enum class AtLevel { Present, Next };
    static int GetHousingUsed(Housing kind = Housing::Ground);
    static int GetHousingCapacity(Housing kind = Housing::Ground, AtLevel level = AtLevel::Present);
    /// Below 0 if the base is overcrowded.
    static int GetHousingSpace(Housing kind = Housing::Ground);
    /// What the ground army takes, with all that is queued or in production.
    static int GetTotalUnitsStorage();
    static int GetAttackCapacity();
    static int GetDroneCount(AtLevel level = AtLevel::Present);

    // ---- Damage, repairs and loot (BaseDamage.cpp) ----

    static bool IsRepairing();
    static bool IsUnharmed();
    static int GetPercentDamaged();
    static int getCommanCenterDamamge();
    static RepairFigures CostToRepair();
    static void StartRepairs();
    static void CompleteRepairs();
    /// What an attacker would get by destroying all that stands on the viewed base.
    static MetalAndOil getTotalTookResource();

    // ---- What gifts and generals keep here ----

    static inline int friendGiftNum = 0, friendRequestNum = 0, levelGiftCount = 0;
    static inline std::string levelGiftflag = "0";           ///< which level gifts were claimed
    static inline std::shared_ptr<DailyGifts> dailyGiftData; ///< null until the server has told of the login gift
    static inline bool dailyGiftInited = false;
    static inline std::int64_t _admiralSoul = 0;
    static inline int _useMoneyDelSkillNum = 0;

private:
    static void ProcessB();
    static void ProcessC();
    static void ProcessD();

    static inline platform::Tracked _catchUpPass; ///< ends with the pass, or with its base
    static inline bool _leftUnsaved = false;      ///< the player hears of it once the next base stands
};
