#pragma once

/// Makes the game follow what the rooms below tell of. Before this, they speak to nobody.
void connectRooms();
