#pragma once

/// Bodies and wrecks.
namespace Units {

/// What is kept counts among the marks of the loaded base: see `FX::Push`.
enum class Keep { No, Yes };
void DeadBody(int type, int x, int y, int angle, Keep keep = Keep::Yes);

void layRemains();
void forgetRemains();

} // namespace Units
