#pragma once

#include "buildings/BuildingBase.h"
#include "buildings/StatusIcon.h"

/// The power plant. In overdrive it gives half as much again, and wears itself out in four hours.
class Building6 : public BuildingBase {
public:
    Building6();

    /// Asks to switch the overdrive over.
    void sendOverdrive();
    void ToggleOverdrive(bool on);

    std::string Description() const override;
    int PowerProduced() const override;
    bool isOverdriven() const override { return _powerOverdrive; }
    void Tick() override;
    void Upgraded(std::int64_t credits = 0) override;

private:
    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override;
    void Destroyed() override;
    std::string recycleWarning() const override;
    bool hasTimedWork() const override { return _powerOverdrive || BuildingBase::hasTimedWork(); }

    void setOverdrive(bool on);
    void wearOut();

    bool _powerOverdrive = false;
    StatusIcon _spriteAlert;
};
