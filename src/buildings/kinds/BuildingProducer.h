#pragma once

#include "buildings/BuildingBase.h"

#include <span>

/// Trains units, one at a time. The server keeps the queue and says when a unit is done; this counts down for the eye.
class BuildingProducer : public BuildingBase {
public:
    struct FinishedUnit {
        int type = 0;
        int id = 0;
    };

    explicit BuildingProducer(BuildingType type);

    // ---- The queue (BuildingProducer.cpp) ----

    /// The queue, the unit in production and its countdown, as the server has them.
    void takeQueue(const BuildingRecord& record) {
        _monsterQueue = record.mq;
        _inProduction = record.rIP;
        _countdownProduce = record.rCP;
    }
    /// Sets the countdown for the unit in production, or else takes the next from the queue.
    void StartProduction();
    /// The unit comes out, and walks to the rally point.
    void Spawn(int unitType, int unitId = 0);
    /// The whole queue was bought, and these come out.
    void FinishNow(std::span<const FinishedUnit> units);

    /// What one unit takes here.
    int productionSeconds(int unitType) const;
    /// The waiting units count with their plain time, whatever the level and the tech.
    int getRemainingQueueTime() const;
    std::int64_t CostToFinishQueue() const;

    std::string Description() const override;
    void Tick() override;

    const int _unitGroup;
    int _inProduction = 0;     ///< a unit type; 0 for none
    int _countdownProduce = 0; ///< its seconds left
    std::vector<QueuedUnits> _monsterQueue;

    // ---- The rally point (RallyPoint.cpp) ----

    /// The airfield has none.
    bool UsesRallyPoint() const { return _rallyPoint.has_value(); }
    /// The player's next tap chooses it.
    void SetRallyPoint();
    void CancelRallyPoint() { HideRallyPoint(); }
    void ShowRallyPoint();
    /// There is one flag for all producers. It stays while a point is being chosen.
    static void HideRallyPoint();
    static bool IsValidRallyPoint(Point point);

    std::optional<Point> _rallyPoint;

private:
    /// Listens to the stage for as long as it exists.
    struct RallyChoice : platform::Tracked {
        RallyChoice();
        ~RallyChoice();

        std::optional<Point> press;
    };

    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override;
    bool isWorking() const override { return _inProduction != 0 && isSound() && !isUnderWork(); }
    bool hasTimedWork() const override;

    void takeNextFromQueue();
    void chooseRallyPoint(Point release);
    void keepRallyPoint();
    void sendRallyPoint(Point point);

    std::int64_t _timeStamp = 0; ///< the countdown waits until then
    std::optional<RallyChoice> _rallyChoice;
};

class Building13 : public BuildingProducer {
public:
    Building13() : BuildingProducer(BuildingType::Airfield) {}
};

class Building29 : public BuildingProducer {
public:
    Building29() : BuildingProducer(BuildingType::Barracks) {}
};

class Building30 : public BuildingProducer {
public:
    Building30() : BuildingProducer(BuildingType::WarFactory) {}
};
