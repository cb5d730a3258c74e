#pragma once

#include "buildings/kinds/BuildingTower.h"

/// The bunker: a tower without a gun, from which a garrison of soldiers fires. Nobody can hit them while it stands.
class Building22 : public BuildingTower {
public:
    Building22();

    // ---- The garrison (Bunker.cpp). The server is told of each change that the player makes. ----

    /// A soldier who was ordered here has arrived. If there is no room, he stays outside.
    void UnitEnter(Unit& unit);
    /// Those who leave a ruin have lost a quarter of their health.
    enum class Exit { Ordered, FromRuin };
    void DismissUnit(int slot, Exit exit = Exit::Ordered);
    void EjectAll(Exit exit = Exit::Ordered);
    void showWindow();

    /// In the order of their slots.
    std::vector<TroopRecord> troops() const;
    /// Nothing for an empty slot.
    std::optional<TroopRecord> troopIn(int slot) const;
    int housed() const;
    void healTroops();
    int capacity() const { return _buildingProps.capacity.at(_lvl); }

    std::string Description() const override;
    void Tick() override;
    void TickFast() override;
    void TickAttack() override;
    void updateBufEffect() override;
    bool RecycleC() override;

private:
    struct Troop {
        int type = 0, armyId = 0, stance = 0;
        int wounds = 0; ///< what he lacks of the health that the present bonuses give him
        platform::Weak<Unit> target;
        int fired = 0; ///< shots of this clip
        int reloadCountdown = 0;
    };

    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override { record.troops = troops(); }
    void Destroyed() override;
    bool lacksPower() const override { return false; }
    bool needsFrames() const override { return _hp > 0; }
    void sendUnitEnter();
    static TroopRecord recordOf(const Troop& troop);

    // ---- The fight (BunkerFire.cpp) ----

    /// Its range follows the longest weapon inside.
    void Props() override;
    void Fire(Unit& unit) override;
    void findTroopTargets();
    void TroopFire(Troop& troop);
    void reload();

    void watchDoors();
    void SetDoors(bool open);
    void moveDoors();

    std::vector<std::optional<Troop>> _troops; ///< a slot stays empty until the next soldier takes it
    int _step;                                 ///< starts by chance, so that two bunkers do not fire in unison
    int _doorFrame = 0;
    bool _doorsOpen = false; ///< or opening
    int _closeTime = 0;      ///< seconds
};
