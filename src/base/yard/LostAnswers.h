#pragma once

/// A drill, a raid or a wave of the defence event. A load would break it off.
bool isFightAtHome();

/// For orders whose answers are lost: the server may have carried them out or not. The own base is loaded afresh as
/// soon as the line allows, which closes all windows, and the player is told why. In a fight that has to wait, and away
/// from home the way back is a load anyway: then this says no, and the player must be told at once.
bool loadAfreshOnceLineIsBack();
/// Where the server says that others have been at the own base while the line was down. Nothing is said of it.
void loadChangedBase();
