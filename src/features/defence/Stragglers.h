#pragma once

/// To be called in each second of a wave. The last of it may fly over towers that cannot aim so high, scratch at a wall
/// out of reach, or shoot at a soldier whom a medic heals, for as long as the player watches. So when nothing has fallen
/// for a while, on either side, the enemies move on to where they can be fought.
void urgeOnStragglers();
