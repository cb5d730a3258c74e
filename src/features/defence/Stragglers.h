#pragma once

/// How long a fight has got nowhere: nobody has fallen, and the buildings have lost next to nothing. Wounds do not
/// count, since a medic may heal them as fast as they are struck.
class Standstill {
public:
    /// To be called in each second of the fight. The seconds until now.
    int tick();

private:
    double _standing = 0; ///< when something last happened
    int _seconds = 0;
};

/// The last of a wave may fly over towers that cannot aim so high, scratch at a wall out of reach, or shoot at a
/// soldier whom a medic heals, for as long as the player watches. This sends them on to where they can be fought.
void urgeOnStragglers();
