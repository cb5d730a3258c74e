#pragma once

#include <functional>

/// What a button, a box or the end of some work sets off.
using Action = std::function<void()>;
