#pragma once

#include <memory>

namespace wire {
class RseNewTask;
} // namespace wire

struct FreshTargetConfig;

/// The newcomer's targets.
namespace GlobalReference {

/// Read when it is first asked for.
const FreshTargetConfig& freshTargetConfig();
inline std::shared_ptr<wire::RseNewTask> _rseNewTask;
/// What the player has done of them; null until the server has told.
inline const wire::RseNewTask* newTaskInfo() {
    return _rseNewTask.get();
}

} // namespace GlobalReference
