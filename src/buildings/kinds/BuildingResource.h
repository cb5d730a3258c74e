#pragma once

#include "buildings/BuildingBase.h"
#include "buildings/StatusIcon.h"

namespace platform {
class DisplayObject;
}

/// Makes metal or oil in cycles, and holds it until the player collects it.
class BuildingResource : public BuildingBase {
public:
    explicit BuildingResource(BuildingType type);

    Resource resource() const { return _type == BuildingType::MetalFactory ? Resource::Metal : Resource::Oil; }
    /// Without regard to power and overdrive.
    int GetHourlyProduction() const;
    /// Minds that a production buff may end before that.
    int getCollectLeftTime() const;
    /// 1, unless the store's overdrive for all harvesters runs.
    static int overdriveFactor();

    /// Begins a cycle, unless it is full or has no hit points.
    void StartProduction();
    /// Asks to collect; a badly damaged one does not.
    void sendBank();
    /// The server has moved so much into the base's stock, and left `stored` here.
    void Bank(MetalAndOil gains, int stored);

    std::string Description() const override;
    int PercentFullPixels(int scale = 100) const override;
    void Tick() override;
    void Constructed(std::int64_t credits = 0) override;
    void Upgraded(std::int64_t credits = 0) override;
    void Repair() override;
    void Update(Force force = Force::No) override;

    int _stored = 0;
    bool _producing = false;

    /// 1 plus the production buffs that run, and their span in server seconds (0 without any).
    static inline double s_metalacc = 1, s_oilacc = 1;
    static inline std::int64_t s_metalbegin = 0, s_metalend = 0, s_oilbegin = 0, s_oilend = 0;

private:
    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override;
    void Destroyed() override;
    bool isWorking() const override { return _producing && isSound() && !isUnderWork(); }

    double multiplier() const { return resource() == Resource::Metal ? s_metalacc : s_oilacc; }
    int capacity() const { return _buildingProps.capacity.at(_lvl); }
    void Produce();
    void resumeProduction();
    void showBankEffect(std::int64_t amount);

    int _countdownProduce = 0; ///< in hundredths of a second at full power
    StatusIcon _spriteAlert, _spritePower;
    platform::Weak<platform::DisplayObject> _bankEffect;
};

class Building1 : public BuildingResource {
public:
    Building1() : BuildingResource(BuildingType::MetalFactory) {}
};

class Building2 : public BuildingResource {
public:
    Building2() : BuildingResource(BuildingType::OilPump) {}
};
