// A row of walls moves with the selected wall, its lead, and can be turned around it and lined up.
#include "buildings/BuildingBase.h"

#include "base/BuildingInfo.h"
#include "base/yard/Selecting.h"
#include "core/global/Handling.h"
#include "display/MovingArrows.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

/// The diagonal of the screen on which a member lies from the lead, as two signs. None lies level with it or in line.
std::pair<int, int> diagonalOf(Point offset) {
    return {offset.x > 0 ? 1 : -1, offset.y > 0 ? 1 : -1};
}

/// A quarter turn on the grid mirrors on the screen: down right, up right, up left, down left, and round again.
Point quarterTurned(Point offset) {
    const auto [right, down] = diagonalOf(offset);
    return right == down ? Point{offset.x, -offset.y} : Point{-offset.x, offset.y};
}

/// Moves each member to the offset from the lead that `newOffset` makes of its present one.
void reshapeRow(const BuildingBase& lead, const std::function<Point(Point)>& newOffset) {
    for (const auto& member : BASE::movingBuildings) {
        if (!member)
            continue;
        const Point offset = member->position() - lead.position();
        const Point step = newOffset(offset) - offset;
        member->updatePosInMovingInRow(wholePartInt(step.x), wholePartInt(step.y));
    }
}

} // namespace

void BuildingBase::startMoveInRow() {
    if (!_move)
        return;
    movingInRow = true;
    BuildingInfo::Show(*this);
    startSelectEffect();
    for (const auto& member : BASE::movingBuildings)
        member->setMoveInRow();
    // Only now has the whole row left the grid.
    reshapeRow(*this, std::identity());
    GMainDisplay::showMovingArrows(movedBuildings());
}

void BuildingBase::setMoveInRow() {
    movingInRow = true;
    lift();
}

void BuildingBase::rotateBuildingsInRow() {
    if (!movingInRow)
        return;
    ++_move->rotateCount;
    reshapeRow(*this, quarterTurned);
    GMainDisplay::showMovingArrows(movedBuildings());
}

void BuildingBase::arrangeBuildingsInRow() {
    if (!movingInRow)
        return;
    _move->hasArrange = true;
    std::map<std::pair<int, int>, int> linedUp;
    reshapeRow(*this, [&](Point offset) {
        const auto [right, down] = diagonalOf(offset);
        const int place = ++linedUp[{right, down}];
        return Point{right * footprint().width, double(down * _middle)} * place;
    });
    GMainDisplay::showMovingArrows(movedBuildings());
}

/// In a row the members, then the lead; else this one alone.
std::vector<Weak<BuildingBase>> BuildingBase::movedBuildings() {
    if (!movingInRow)
        return {this};
    std::vector<Weak<BuildingBase>> moved = BASE::movingBuildings;
    // A member that is dragged takes its lead along.
    const bool isMember = std::ranges::any_of(moved, [this](const auto& member) { return member == this; });
    moved.push_back(isMember ? GLOBAL::_selectedBuilding : this);
    std::erase_if(moved, [](const auto& building) { return !building; });
    return moved;
}
