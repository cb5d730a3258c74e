#pragma once

/// Bodies and wrecks.
namespace Units {

/// What is kept is saved with the base's ground effects.
enum class Keep { No, Yes };
void DeadBody(int type, int x, int y, int angle, Keep keep = Keep::Yes);

void layRemains();
void forgetRemains();

} // namespace Units
