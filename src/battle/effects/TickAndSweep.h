#pragma once

#include <memory>
#include <vector>

/// Has each thing take a step, in their order, and drops those whose `Tick` says that they are finished.
/// A step may add things to the list.
template <class Pointer>
void tickAndSweep(std::vector<Pointer>& things) {
    for (std::size_t index = 0; index < things.size(); ++index)
        if (things[index]->Tick())
            things[index].reset();
    std::erase(things, nullptr);
}
