#pragma once

#include "battle/paths/Floods.h"
#include "battle/paths/PathGrid.h"
#include "platform/foundation/Geometry.h"

/// The cells that a flood has reached and not yet spread from.
class FloodEdge {
public:
    struct Entry {
        int depth;
        Cell cell;
    };

    /// Depths never fall from one `pop` to the next, so the cells of open ground, which are most and all cost the same,
    /// come sorted by themselves. Only the others need a heap.
    void push(Entry entry, int cost);
    /// The least deep.
    Entry pop();
    bool empty() const { return _nextOpen == _open.size() && _heap.empty(); }
    void clear();

private:
    std::vector<Entry> _open;
    std::size_t _nextOpen = 0;
    std::vector<Entry> _heap;
};

/// Spreads from a destination over the path grid, the cheapest cell first. The *depth* of a cell that it has reached
/// is the cost of the best walk between the two, so from there the way to the destination is all downhill.
class FloodSearch {
public:
    /// Forgets the last destination. `size` is in grid pixels.
    void begin(Cell corner, platform::Size size);
    /// `spread` will stop when it reaches this cell.
    void await(Cell cell);
    /// From so many cells at most.
    void spread(int cells);

    bool isExhausted() const { return _edge.empty(); }
    bool hasReached(Cell cell) const { return _depths[cell.index()] >= 0; }

    enum class Walls { Stop, Pass };
    /// From a cell that it has reached to one beside the destination.
    PathAnswer descend(Cell start, Walls walls) const;

private:
    static constexpr int unreached = -1;
    static constexpr int awaited = -2;

    void setDepth(Cell cell, int depth);
    void reach(Cell cell, int depthBefore, int cost);

    std::vector<int> _depths = std::vector(Cell::count, unreached);
    std::vector<int> _touched; ///< the depths that the next search has to wipe
    FloodEdge _edge;
};
