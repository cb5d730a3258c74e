#pragma once

#include "core/DialogOptions.h"
#include "core/Mode.h"
#include "core/Records.h"
#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Json.h"

#include <array>
#include <memory>
#include <optional>

namespace platform {
class Stage;
struct GlowFilter;
} // namespace platform

class BuildingBase;
class GMainLoader;
class Unit;

struct DurationStyle {
    bool brief = false;       ///< "01h02m05s" in place of "1 hour 2 minutes 05s"
    bool seconds = true;      ///< without, they only show when there is nothing else
    bool alwaysHours = false; ///< hours and minutes show even when they are 0
};

/// The pieces that a clock text shows even when they, and all before them, are 0.
struct ClockPieces {
    bool hours = true;
    bool minutes = true;
    bool seconds = true;
};

/// The state of the whole run, which every room reads and writes directly, and the operations that all of them share.
/// Each topic's code is in the file that its heading names.
class GLOBAL {
public:
    using BuildingRef = platform::Weak<BuildingBase>;
    using DisplayRef = platform::Weak<platform::DisplayObject>;
    using Layer = std::shared_ptr<platform::Sprite>;

    // ---- Modes (GlobalModes.cpp) ----

    /// Builds the atlases and battle tables; later calls do nothing.
    static void SetupOnce();
    /// Enters a mode, ahead of the load of its base. Attacks begin without it.
    static void Setup(Mode mode = Mode::Build);
    static void SetupFactionData();
    /// Forgets the buildings of which a base has one, all but the power plant.
    static void Clear();

    static inline Mode _mode = Mode::None;
    static inline bool _catchup = false;        ///< a loaded base is catching up with the server's time
    static inline bool _render = false;         ///< the map is simulated and drawn
    static inline bool attackTickStart = false; ///< the attack's first troops have been sent
    static inline bool worldBossState = false;  ///< a world-boss fight is prepared or fought
    static inline int worldBossFlag = 1;        ///< which of the two bosses
    static inline int jewelFlag = -1;           ///< the gem trial being fought, positive while there is one
    static inline int nowNPCType = 0;           ///< 1 a campaign stage, 2 an NPC group
    static inline std::string nowZhanyiName;    ///< the name of the computer base on the map
    static inline int pveLevel = 0;             ///< campaign progress
    static inline int lastPveLevel = -1;        ///< what the campaign window showed last
    static inline int pveZengyuanLevel = 0;     ///< where reinforcements were last granted
    static inline int pveGround = 0;            ///< 0 normal, 1 snow, 2 desert
    static inline int _advancedMap = 0;         ///< 1 once the base stands on the advanced world map
    static inline int EnterBaseType_ = 0;       ///< how the viewed base was reached
    static inline int resTax = 0;               ///< loot is reduced by so many percent
    static inline int techTax = 0;              ///< per mille added to the loot ratio of one half
    static inline int _loadCount = 0;           ///< base loads begun in this run
    static inline bool reloading = false;       ///< a drill's end asks for the own base again
    static inline bool underReload = false;     ///< a silent reconnect is under way

    struct Faction {
        std::string name;
    };
    static inline std::array<Faction, 6> _factions; ///< faction n is entry n - 1
    /// Metal, oil, credits, time, exploit: resource n is entry n - 1.
    static inline std::array<std::string, 5> _resourceNames;

    // ---- The two ticks (GlobalTicks.cpp) and the limit on play time (GlobalPlayTime.cpp) ----

    static void TickFast();
    static void Tick();
    static std::int64_t Timestamp() { return t; }
    /// "1" switches the limit on.
    static void setIswallow(std::string_view marker);
    static void setGametotaltime(std::int64_t seconds);

    static constexpr platform::EventType<> TIME_EVENT_SECOND{"TimeEventSecond"};
    static inline platform::EventDispatcher TimeTick;

    static inline std::int64_t t = 0;       ///< the game clock, in seconds
    static inline std::int64_t shijian = 0; ///< its copy, from which saves take their time
    static inline std::int64_t serverClientTimeDiff = 0;
    static inline int _timePlayed = 0;  ///< seconds since the last save
    static inline int _frameNumber = 0; ///< frames since the last depth sort
    static inline unsigned _cullTick = 0;

    // ---- The screen (GlobalDisplay.cpp) ----

    static int stageWidth();
    static int stageHeight();
    /// The folder of pictures for this game size: "960x640/".
    static std::string getScreenString();
    /// While a building is being moved, the HUD is hidden.
    static void setMovingMode(bool moving);
    static bool movingMode() { return _movingMode; }
    /// 1, 2, ... 999, 0, 1: keeps buildings that are equally deep in a steady order.
    static unsigned getDepathId();
    /// Qualities run from 1 (white) to 5 (orange); any other has the colour 0 and no glow (null).
    static std::uint32_t getColorByQuality(int quality);
    static const platform::GlowFilter* getColorGFByQuality(int quality);

    static inline platform::Weak<platform::Stage> _stage;
    static inline platform::Weak<GMainLoader> _mainLoader;
    static inline platform::Weak<platform::Sprite> _loaderRoot; ///< holds the preloader
    static inline bool _loaderRemoved = false;
    static inline Layer ROOT_;
    /// From bottom to top.
    static inline Layer _layerMap, _layerUI, _layerWindows, _layerBroadCast, _layerMessages, _layerTop, _layerTip,
        _layerLoading;
    static inline DisplayRef tutorialArrowTarget;

    static inline platform::Rect _gameSize{0, 0, 960, 640}; ///< the design space, in which dialogs are centred
    static inline platform::Rect _gameOriSize{0, 0, 960, 640};
    static inline platform::Rect _gameTargetSize{0, 0, 960, 640}; ///< the screen, long side first
    static inline platform::Size _useMaterialSize{960, 640};      ///< the size that the art was made for
    static inline int _mapWidth = 0;
    static inline int _mapHeight = 0;
    static inline double zoomNum = 1;

    // ---- Dialogs (GlobalDialogs.cpp, GlobalToolTips.cpp) ----

    /// The text is markup: a name that a player chose goes into it as a `PlayerName` (see `Locales`).
    static void Message(const std::string& text, const MessageOptions& options = {});
    static void confirm(const std::string& text, const ConfirmOptions& options);
    static void ErrorMessage(const std::string& text = {}, ErrorKind kind = ERROR_OOPS_ONLY);
    static void WaitShow(WaitText text = WaitText::RandomTip);
    static void WaitHide();
    /// Replaces the tip that shows. One that has a target is kept on the screen.
    static void ShowToolTips(const platform::DisplayObject* target, const std::string& text,
                             const ToolTipOptions& options = {});
    static void RemoveToolTips(Fade fade = Fade::Yes);
    static void ShowMap();
    /// Calls a function of the web page that hosts the game, where there is one.
    static void CallJS(std::string function, platform::Json arguments = {});

    static constexpr ErrorKind ERROR_OOPS_ONLY = ErrorKind::Halting;
    static constexpr ErrorKind ERROR_ORANGE_BOX_ONLY = ErrorKind::OrangeBox;
    static inline std::function<void(const std::string& function, const platform::Json& arguments)> _hostPage;

    // ---- Blockers: while there is one, map and HUD take no input (GlobalBlockers.cpp) ----

    /// Its dim goes on top of the layer, the windows layer if none is given.
    static Blocker BlockerAdd(platform::Sprite* layer = nullptr, Dim dim = Dim::Normal);
    /// Does nothing if that blocker is already gone.
    static void BlockerRemove(const Blocker& blocker);
    /// Removes the newest, whoever added it.
    static void BlockerRemove();
    static void BlockerRemoveAll();
    /// Runs now, or when the last blocker goes; a later call takes the place of one that waits.
    static void BlockerCallback(Action callback);
    static bool BlockerActive();

    // ---- Numbers and times as texts (GlobalFormats.cpp) ----

    static std::string ToTime(std::int64_t seconds, DurationStyle style = {});
    /// "01:02:05"
    static std::string toColonTime(std::int64_t seconds, ClockPieces always = {});
    static std::string DoubleDigit(std::int64_t number);
    static std::string dd(std::int64_t number) { return DoubleDigit(number); }
    enum class Kilo { No, Yes };
    /// "1,234,567", or "1,234k".
    static std::string FormatNumber(double number, Kilo kilo = Kilo::No);
    /// "Ann, Bob and Cy" from pairs of id and player name, as markup.
    static std::string Array2StringB(const std::vector<std::pair<std::int64_t, std::string>>& players);
    /// From 0 up to, but not including, 360.
    static double NormalizeAngle(double degrees);
    /// What a producer of this level makes of a unit's production time.
    static double ProductionMultiplier(int level);

    // ---- Armies, and what the server hears of them (GlobalArmy.cpp) ----

    /// Units that are deployed do not count.
    static ByUnitType TallyCreaturesAssoc(const Armies& armies);
    struct StanceChange {
        bool force = false; ///< also if it is the stance that holds
        bool send = true;
    };
    static void setUnitStance(int stance) { setUnitStance(stance, {}); }
    static void setUnitStance(int stance, StanceChange how);
    /// Normal, aggressive, stand ground, and round again.
    static void addUnitStance();
    static void addBuildingModify(BuildingBase& building);
    static void addArmyModify(Unit& unit);
    /// A unit of the other side may have the same id, and stays.
    static void delArmyModify(const Unit& unit);
    /// Reports the changed units and the housing that the army takes.
    static void totalPeopleCheck();
    /// The same, but only on the own base.
    static void forcePeopleCheck();
    static void SaveAttackersDeltaResources();
    static void CleanAttackersDeltaResources();

    static inline int unitStance = 0;
    /// Changed and not yet reported; a unit that fell stays here until it is. Whoever sends a queue empties it.
    static inline std::vector<std::shared_ptr<Unit>> armyModify;
    static inline std::vector<std::shared_ptr<BuildingBase>> buildingModify;
    static inline ByUnitType _playerCreatureUpgrades; ///< research levels of the own academy

    // What the player takes along on leaving the own base. The two "Map" fields serve on the advanced world map.
    static inline Armies _attackerCreatures, _attackerMapCreatures;
    static inline ByUnitType _attackerCreaturesTally, _attackerMapCreaturesTally;
    static inline ByUnitType _attackerCreatureUpgrades;
    static inline int _attackerMaxCapacity = 0;
    static inline Resources* _attackersResources = nullptr;
    static inline ResourceDelta _attackersDeltaResources;      ///< not yet in a save
    static inline ResourceDelta _savedAttackersDeltaResources; ///< in a save that is not yet answered

    // ---- The player's wealth, kept while other bases are on the map ----

    static inline Resources _resources;
    static inline Resources _yardResources; ///< the caps without outposts
    static inline Resources _lastresources; ///< before a campaign fight
    static inline std::int64_t _credits = 0;
    static inline std::vector<platform::Point> _mapOutpost;
    static inline std::int64_t _outpostCapacity = 0; ///< what each outpost adds to both caps
    static inline int ShouchongGot = 0;              ///< state of the first top-up

    // ---- What owned store items do, worked out anew every second ----

    static inline std::int64_t _hatcheryOverdrive = 0; ///< seconds left of faster production
    static inline int _hatcheryOverdrivePower = 0;
    static inline std::int64_t _harvesterOverdrive = 0; ///< when faster harvest ends, by the game clock
    static inline int _harvesterOverdrivePower = 0;
    static inline std::int64_t _lockerOverdrive = 0; ///< seconds left of faster research
    static inline double _buildTime = 1;             ///< factor of upgrade times
    static inline double _upgradePacking = 1;        ///< factor of resource caps

    // ---- Buildings of the loaded base ----

    static inline BuildingRef _bTownhall, _bAcademy, _bTechCenter, _bBarracks, _bWarFactory, _bAirfield, _bMap,
        _bWeaponCenter, _bJunkyard, _bMineFactory, _bBar, _bPowerFactory, _bLRS;
    static inline std::map<int, platform::Point> _buildingsAllOnInit; ///< where each stood when it was loaded, by id

    static inline BuildingRef _selectedBuilding;
    static inline BuildingRef _optBuilding;  ///< the one that the pop-up, and the windows opened from it, are about
    static inline BuildingRef _newBuilding;  ///< being placed
    static inline BuildingRef _moveBuilding; ///< its move waits for the server
    static inline BuildingRef _rallyPointSelectedBuilding;
    static inline std::int64_t _creditCost = 0;
    static inline bool buildInstance = false; ///< it is bought outright
    static inline std::optional<platform::Point> firstBuildPlace, secondBuildPlace;
    /// Keep taps on buildings, drags of units, panning and pinching out of each other's way.
    static inline bool _clickBuild = false, movingBuild = false, _stopDrag = false, nextMoveDisable = false,
                       nextClickDisable = false;

    // ---- The player's small settings, which travel with every save (GlobalSettings.cpp) ----

    static bool StatExists(const std::string& key);
    static int StatGet(const std::string& key);
    static bool StatGetBoolean(const std::string& key);
    enum class Save { No, Yes };
    /// Does nothing before the own base was loaded.
    static void StatSet(const std::string& key, int value, Save save = Save::Yes);
    static void SetFlags(platform::Json flags);

    static inline platform::Json _otherStats; ///< null until the own base was loaded
    static inline platform::Json _flags;
    static inline bool SAVE = true; ///< off if the loaded settings say "blockSave"
    static inline bool Settings_VO_ = true, Settings_Bodies_ = true, Settings_Vehicles_ = true;

    // ---- Addresses and identity, from the launch (GlobalSettings.cpp) ----

    static std::string webUrl();
    static std::string registerUrl();
    static std::string uploadPicUrl();
    static std::string headPicUrl();

    static constexpr std::string_view sharePath = "tavelk_loginInfomation";
    static constexpr std::string_view CURRENCY_FBC = "fbc";
    static constexpr int _version = 1; ///< of the save record
    static inline std::string _ip = "127.0.0.1";
    static inline int _port = 8001;
    static inline std::string _coinServer = "http://127.0.0.1/";
    static inline std::string _baseURL, _storageURL, _soundPathURL, _mapURL;
    static inline std::string _openid, _openkey, _pf;                ///< for the online ping and payments
    static inline std::string openId, openKey, pf, pfkey, loginCode; ///< for the other web calls
    static inline platform::Json _fbdata;                            ///< all launch values
    static inline std::string _currency, lang;
    static inline std::string emailStr;   ///< the account as the settings show it
    static inline bool notZhuced = false; ///< a guest

    // ---- What the server says at login, and what features keep here ----

    static inline bool _drelkWenhuashu = false, wenhuashuSwtich = false, itemListBtnSwitch = false;
    static inline bool _openNewStore = false;
    static inline int _displayAlwaysVIPLv = 0; ///< from this VIP level on the new store's icon always shows
    /// When the new store is open, in Unix time.
    static inline std::int64_t _noonBeginTime = 0, _noonEndTime = 0, _nightBeginTime = 0, _nightEndTime = 0;
    static inline double chargePowerDistance = 0, lightTowerAddDamagePer = 0;
    static inline int worldBossDamageNums1 = 0, worldBossDamageNums2 = 0; ///< reductions, in parts of 10000
    static inline int worldBossNeedLevel = 0;
    static inline int resetCombinaEffectPrice0 = 0, resetCombinaEffectPrice1 = 0, openMarshalSkillPrice = 0;
    static inline int _questionTime = 0; ///< minutes to answer the anti-bot question
    /// Membership of the social platform.
    static inline bool IsVip = false, YearVip = false, newVip = false, hasReward = false;
    static inline int VipLevel = 0;
    static inline int _friendCount = 0, _unreadMessages = 0;
    static inline std::int64_t creatTime = 0; ///< of the account, by the game clock
    static inline bool newTaskOver = false;   ///< the newcomer targets are finished
    static inline std::string renameStr;      ///< the base's new name, shown after the next load
    static inline std::vector<int> missionNumArr;
    static inline int yesterdayExploreNum = 0, todayExploreNum = 0, yesterdayBuyTimesNum = 0, todayBuyTimesNum = 0;
    static inline platform::Json _platformFriends;
    static inline int _playerInfoType = 0;
    static inline int _whatsnewid = 0;

private:
    static void checkPlayTime();

    static inline bool _movingMode = false;
    static inline unsigned _sDepthId = 0;
};
