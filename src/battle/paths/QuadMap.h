#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"
#include "platform/foundation/Numbers.h"

#include <vector>

class BuildingBase;
class Unit;

/// What stands in one cell of the `QuadMap`, in the order in which it came.
struct QuadNode {
    std::vector<platform::Weak<Unit>> units;
    std::vector<platform::Weak<BuildingBase>> buildings;

    int nodeCount() const { return int(units.size() + buildings.size()); }
};

/// Files units and buildings in square cells of the screen, so that a search for targets looks at what is near first.
/// A unit is filed at its position, a building at the centre of its footprint; drones and workers are never filed.
class QuadMap {
public:
    using Point = platform::Point;

    static constexpr int NODE_WIDTH_POW = 8;
    static constexpr double NODE_WIDTH = 1 << NODE_WIDTH_POW;
    static constexpr double NODE_HEIGHT = NODE_WIDTH;

    /// The columns and rows that searches visit, for a ground of this size.
    static void Setup(platform::Size ground);
    static inline int MAP_LEFT = -9, MAP_RIGHT = 10;
    static inline int MAP_BOTTOM = -7, MAP_TOP = 6;

    /// The column of an x, or the row of a y.
    static int cellOf(double coordinate) { return platform::wholePartInt(coordinate) >> NODE_WIDTH_POW; }
    /// Null for a cell with nothing in it.
    const QuadNode* getNode(int column, int row) const {
        const QuadNode& node = _nodes[indexOf(column, row)];
        return node.units.empty() && node.buildings.empty() ? nullptr : &node;
    }
    /// Of all cells.
    int nodeCount() const { return _nodeCount; }

    void addNode(Unit& unit, Point place);
    void addNode(BuildingBase& building, Point place);
    /// They look only in the cell of `place`.
    void delNode(const Unit& unit, Point place);
    void delNode(const BuildingBase& building, Point place);
    /// Does nothing for a unit that is not filed at `from`.
    void updateNode(Unit& unit, Point to, Point from);
    void clearBuilding();
    void clear();

private:
    /// Twice what the map needs. Whatever is still further out is filed at the rim, where no search comes.
    static constexpr int reach = 20;
    static constexpr int side = 2 * reach + 1;

    static int indexOf(int column, int row) { return within(column) * side + within(row); }
    static int within(int cell) { return cell < -reach ? 0 : cell > reach ? side - 1 : cell + reach; }
    QuadNode& nodeAt(Point place) { return _nodes[indexOf(cellOf(place.x), cellOf(place.y))]; }

    std::vector<QuadNode> _nodes{side * side};
    int _nodeCount = 0;
};
