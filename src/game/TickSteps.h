#pragma once

#include <functional>
#include <string_view>

/// Is told the name of each step of the frame tick and the second tick just before it runs: for tests and profiling.
inline std::function<void(std::string_view step)> tickStepWatcher;
