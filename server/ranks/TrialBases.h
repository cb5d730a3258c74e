#pragma once

namespace server {

class Player;

/// The owner of the gem trial's base for a difficulty from 0 on. It has nothing to loot.
Player makeTrialBase(int difficulty);

} // namespace server
