#pragma once

#include "buildings/DeliveryTrips.h"
#include "buildings/rules/BuildingRecord.h"
#include "buildings/rules/BuildingRules.h"
#include "display/BuildingDisplay.h"
#include "net/CommunicateTypeList.h"
#include "platform/foundation/Lifetime.h"

#include <memory>

namespace platform {
class SceneNode;
}
class GroundMarks;
class MoveBar;
struct Afterwards;

namespace GLOBAL {

/// Numbers the buildings as they are made: 1, 2, ... 999, 0, 1, ...
inline unsigned getDepathId() {
    static unsigned latest = 0;
    return ++latest % 1000;
}

} // namespace GLOBAL

/// A building on the map. `Buildings::make` makes it; a record sets it up, or the player places it.
///
/// The code of each topic is in the file that its heading names; `kinds/` holds what each type adds. Where the server
/// must agree, a plain name asks (`Upgrade`) and the same name with a B applies what was agreed (`UpgradeB`).
class BuildingBase : public platform::Tracked, public std::enable_shared_from_this<BuildingBase> {
public:
    using Point = platform::Point;
    using PowerQuery = BuildingRules::PowerQuery;
    enum class Force { No, Yes };

    // ---- What it is, where it stands, and its record (BuildingBase.cpp) ----

    explicit BuildingBase(BuildingType type);
    virtual ~BuildingBase();

    /// `CheckPlace` sets a building aside, far outside the base, if it overlaps another.
    enum class Arrival { AsRecorded, CheckPlace };
    void Setup(const BuildingRecord& record, Arrival arrival = Arrival::AsRecorded);
    BuildingRecord Export() const;
    /// Takes it out of the base's lists and off the map. Whoever remembers it weakly forgets it.
    void Clean();

    /// Null if it is of another kind: `building.as<BuildingProducer>()`.
    template <class Kind>
    Kind* as() {
        return dynamic_cast<Kind*>(this);
    }
    template <class Kind>
    const Kind* as() const {
        return dynamic_cast<const Kind*>(this);
    }

    std::string name() const;
    /// What the next level brings, as markup.
    virtual std::string Description() const;
    /// Stands before the name of its art.
    virtual std::string getPrefixAssetsName() const { return {}; }
    /// How full its store is, from 0 to `scale`; -1 if it has none.
    virtual int PercentFullPixels(int /*scale*/ = 100) const { return -1; }

    /// The top corner of its footprint, in whole pixels of the map.
    int x() const;
    int y() const;
    Point position() const;
    /// The same corner on the grid.
    Point gridPoint() const;
    const platform::Rect& footprint() const { return _buildingProps.ground.footprint; }
    /// The middle of its footprint, on the map.
    Point footprintCentre() const;
    /// Neither of the two touches the grid: see `GridCost`.
    void setPosition(Point position);
    void setGridPoint(Point point);
    /// The grid point on the map, uncut: `position` can lie half a pixel beside it.
    Point anchor() const { return {_gridPoint.x - _gridPoint.y, (_gridPoint.x + _gridPoint.y) / 2}; }
    enum class Ground { Block, Free };
    /// Takes its footprint on the building grid and the path grid, or gives it up.
    void GridCost(Ground ground = Ground::Block);

    const BuildingProps& _buildingProps;
    const BuildingType _type;
    const BuildingKind _class;
    const int _middle; ///< units aim so far below its position
    const unsigned _depathId = GLOBAL::getDepathId();
    int _id = 0;       ///< 0 until it is placed, and in the command centre of a new base
    int _lvl = 0;      ///< 0 while it is first being built
    MessageThread _thread;

    // ---- Time: construction and upgrade (BuildingWork.cpp) ----

    /// One second of its work.
    virtual void Tick();
    // These two run in every frame, while it is in the base's fast list; what only moves pauses with a drag of the map.
    void countDownJam();
    virtual void TickFast() {}
    void TickFastAdd();
    void TickFastRemove();
    /// The same for the list of those that a catch-up ticks.
    void CatchupAdd();
    void CatchupRemove();
    /// One step of a battle, for towers and traps.
    virtual void TickAttack() {}

    /// Work that was finished for credits earns no points.
    virtual void Constructed(std::int64_t credits = 0);
    virtual void Upgraded(std::int64_t credits = 0);

    bool isUpgrading() const { return _countdownUpgrade > 0; }
    bool isUnderWork() const { return _countdownBuild > 0 || _countdownUpgrade > 0; }
    /// Finished, not being upgraded, and with at least half of its hit points.
    bool Available() const { return _constructed && !isUpgrading() && isSound(); }

    int PowerUsage(PowerQuery query = PowerQuery::Now) const;
    virtual int PowerProduced() const { return 0; }
    virtual bool isOverdriven() const { return false; }

    int _countdownBuild = 0, _countdownUpgrade = 0; ///< in seconds; they run with a worker and full hit points only
    int _prefab = 0;                                ///< the level at which its construction ends, if not the first
    bool _constructed = false;
    bool _hasWorker = false; ///< the worker has arrived, or none is needed
    bool _upgrading = false; ///< a unit is being researched in it

    // ---- Damage and repair (BuildingDamage.cpp) ----

    void Damage(int amount);
    /// A power plant loses `amount` of its power meanwhile; 0 stands for all.
    void Disable(int frames, int amount);
    /// Begins the repair; `Repaired` ends it.
    virtual void Repair();
    void Repaired();
    /// The seconds that a repair takes from here.
    int getRepairTime() const;
    /// Takes up a change of the bonuses.
    virtual void updateBufEffect();

    bool isSound() const { return BuildingRules::isSound(_hp, _hpMax); }

    int _hp = 0, _hpMax = 0;
    bool _destroyed = false; ///< until a repair begins
    bool _repairing = false;
    int _countdownDisable = 0, _disableAmount = 0;

    // ---- What the server must agree to (BuildingRequests.cpp) ----

    /// True if the request was sent; otherwise the player is told why not.
    bool Upgrade();
    void sendBuildingUpgrade(CommunicateTypeList::BuildingModify code);
    void UpgradeB();
    /// Null at the top level.
    const BuildingCost* UpgradeCost() const { return _buildingProps.costFrom(_lvl); }

    void InstantUpgrade(Afterwards afterwards);
    void InstantUpgradeB(std::int64_t credits) { Upgraded(credits); }
    std::int64_t InstantUpgradeCost() const;

    /// These three ask the player first.
    void UpgradeCancel();
    void BuildCancel();
    virtual void Recycle();
    void sendUpgradeCancel();
    void sendBuildCandcel();
    void UpgradeCancelB() { UpgradeCancelC(); }
    /// The countdown ends. The worker leaves by himself, and the refund comes with the server's totals.
    void UpgradeCancelC() { _countdownUpgrade = 0; }
    void BuildCancelB();
    MetalAndOil RecycleCost() const;
    /// Pays the refund and removes it.
    virtual void RecycleB();
    /// Removes it; false if it cannot be.
    virtual bool RecycleC();

    // ---- Deliveries and friends' help (BuildingHelp.cpp) ----

    void DroneNeeded(Resource resource, std::int64_t amount);
    void DroneDropoff(Resource resource);
    virtual void DroneCollected(Resource resource);
    /// The player helps with a friend's building.
    void Help();
    /// Gives the seconds that it has cut.
    int HelpB();

    DeliveryTrips _trips;
    std::vector<std::int64_t> _helpList; ///< who has helped with the running work

    // ---- How it shows (BuildingLook.cpp) ----

    /// Brings art, label and bars up to date, while the map is drawn.
    virtual void Update(Force force = Force::No);
    void computeDepth();
    /// Tints it by the best defence drawing that is fitted to it.
    void changeColor();

    void showFootprint();
    void hideFootprint();
    void ShowRange();
    void HideRange();
    /// Half transparent, and opaque again.
    void BlockClicks();
    void UnblockClicks();
    void stopSelectEffect();

    const std::shared_ptr<platform::SceneNode> _mc;
    BuildingDisplay _buildingDisplay;

    // ---- Placing a new one (BuildingPlacing.cpp) ----

    /// Puts it before the player, with the buttons for `Place` and `Cancel`.
    virtual void FollowMouse();
    void setBuildingPos(Point position);
    void Place();
    /// The server has accepted it.
    virtual void processBuildingPlace(const BuildingRecord& record);
    /// `withdraw`, once the tutorial is over.
    void Cancel();
    /// Takes it off the map again, unless it has been placed.
    void withdraw();

    /// Only while the player chooses its place.
    MoveBar* moveBar() const { return _moveBar.get(); }
    bool isPlaced() const { return !_placing; }

    bool canPutDown = false;

    // ---- Moving it (BuildingMoving.cpp), alone or with a row of walls (BuildingRows.cpp) ----

    void StartMove();
    /// Until it is put down, for which the server must agree.
    bool isOnTheMove() const { return _move.has_value(); }
    /// From this point of the stage it follows the pointer, with its row, until that is released.
    void beginDrag(Point point);
    /// One step of a drag. It tests the new place.
    void updatePosInMovingInRow(int dx, int dy);
    /// A prism tower shows to which others it would be linked here.
    virtual void LightTowerToLightTower() {}
    /// Ends the move: sends the new place, or goes back if that is blocked.
    void moveOk();
    /// The server's answer, and what happens if it refuses or stays silent.
    void moveOkFanhui(const BuildingRecord& record);
    void moveRefused();

    /// These three are for the wall that leads `BASE::movingBuildings`.
    void startMoveInRow();
    void rotateBuildingsInRow();
    void arrangeBuildingsInRow();

    bool movingInRow = false;

protected:
    // ---- What the kinds add to, and what they use ----

    /// Before it is put on the map, and after.
    virtual void readRecord(const BuildingRecord& /*record*/) {}
    virtual void afterSetup() {}
    virtual void writeRecord(BuildingRecord& /*record*/) const {}
    /// It joins the base.
    virtual void PlaceB();
    virtual void Destroyed();
    /// It produces or researches.
    virtual bool isWorking() const { return false; }
    /// A catch-up must go on ticking it.
    virtual bool hasTimedWork() const { return isUnderWork() || _repairing; }
    virtual bool needsFrames() const { return _countdownDisable > 0; }
    virtual BuildingState artState() const;
    virtual std::string recycleWarning() const;
    /// Where a new one appears.
    virtual Point firstPosition() const;
    /// The player has let go of it.
    virtual void endPreview() {}

    bool isAtTopLevel() const { return !UpgradeCost(); }
    void Render(Force force = Force::No);
    enum class From { Stock, OwnStore };
    void TakeLoot(Resource resource, std::int64_t amount, From from = From::Stock);
    /// To be called when `needsFrames` has changed.
    void updateFastList();
    void logDamage(const std::string& line) const;
    /// Shows one explosion somewhere on it.
    void explode();
    /// Drawn by chance, for an explosion.
    Point anyPointOnIt() const;
    /// Its node and its marks go; the lists and the grid are not touched.
    void leaveMap();
    GroundMarks& marks() { return *_marks; }

    bool _hasResources = false; ///< during the tutorial an upgrade waits for this

private:
    // In the order of the topics above.

    void readHitPoints(const BuildingRecord& record);
    void resumeWork();
    void takeRole();

    void advanceRepair();
    void advanceWork();
    void WorkerAssign();
    bool canHaveWorker() const;
    void raiseLevelCounters() const;
    int fullHitPoints();
    void logDestruction() const;

    void startSelectEffect();

    // Taps (BuildingTaps.cpp). All points are on the stage.
    void listenToPointer();
    void Mousedown();
    void buildingClick(Point point);
    void checkUnderClick(Point point);
    void takeTap(Point point, std::optional<Point> markAt);
    void DisableClicks();
    void stopOtherTouch();
    static void startTouch();

    void joinLists();
    void testPlace();
    void sendBuildingPlace();
    void endPlacing();

    void lift();
    void startDrag(Point point);
    void moveProcess(Point point);
    void stopDrag();
    void showControls(bool shown);
    std::vector<platform::Weak<BuildingBase>> movedBuildings();
    void setMoveInRow();
    bool hasMoved() const;
    void moveInRowOK();
    void sendMove();
    void moveCancel();
    void moveInRowCancel();
    void putDown(Point gridPoint);
    void endMove();

    /// Where it was when the player took it up.
    struct Move {
        Point oldGridPoint;
        bool sent = false;
        int rotateCount = 0;
        bool hasArrange = false;
    };

    std::unique_ptr<GroundMarks> _marks;
    std::unique_ptr<MoveBar> _moveBar;
    std::optional<std::pair<BuildingState, int>> _lastDrawn; ///< state and level
    Point _gridPoint;
    bool _placing = true;
    bool _recycled = false;
    int _damageTick = 0;              ///< the second of the attack at which it was last hit
    std::optional<Point> _touchBegin; ///< where the ground stood at a press that may become a tap
    std::optional<Point> _oldVec;     ///< while it is dragged: how far it has followed the pointer
    std::optional<Move> _move;
};
