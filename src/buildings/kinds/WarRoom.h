#pragma once

#include "buildings/BuildingBase.h"
#include "launcher/web/URLLoaderApi.h"

/// The war room, without which there is no world map. Its second level moves the account to the new world map, and
/// recycling it moves the account back.
class Building11 : public BuildingBase {
public:
    Building11() : BuildingBase(BuildingType::WarRoom) {}

    bool canFunction() const { return _countdownBuild == 0 && isSound(); }

    void Tick() override;
    void Upgraded(std::int64_t credits = 0) override;
    void Recycle() override;

private:
    enum MapVersion { ClassicMap = 1, NewMap = 2 };

    void NewWorld();
    void requestMapVersion(MapVersion version);
    void takeMapVersion(MapVersion version, const platform::Json& answer);

    URLLoaderApi _web;
    bool callPending = false;
};
