#include "buildings/kinds/Mortar.h"

void Building20::setChangeLevel(int level) {
    const bool changesArt = (level > 0) != (_changeLevel > 0);
    _changeLevel = level;
    if (!changesArt)
        return;
    _buildingDisplay._renderLevel = -1;
    Render(Force::Yes);
}
