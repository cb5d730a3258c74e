#include "buildings/kinds/BuildingTrap.h"

#include "core/GLOBAL.h"
#include "core/NotBuiltYet.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"

BuildingTrap::BuildingTrap(BuildingType type) : BuildingBase(type) {
    _mc->setVisible(GLOBAL::_mode == Mode::Build);
}

void BuildingTrap::readRecord(const BuildingRecord& record) {
    _fired = record.f != 0;
    _countdownRebuild = record.cR;
}

void BuildingTrap::writeRecord(BuildingRecord& record) const {
    record.f = _fired;
    record.cR = _countdownRebuild;
}

void BuildingTrap::Tick() {
    BuildingBase::Tick();
    // Its little flag is the second frame while it is spent.
    if (_buildingDisplay._movie)
        _buildingDisplay._movie->gotoFrame(_fired ? 1 : 0);
}

void BuildingTrap::TickAttack() {
    notBuiltYet("BuildingTrap::TickAttack");
}

BuildingState BuildingTrap::artState() const {
    return _fired ? BuildingState::Destroyed : BuildingBase::artState();
}
