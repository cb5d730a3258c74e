#pragma once

/// The ids of a newcomer's buildings, and of the first that is added.
enum StarterId { Centre, Factory, Pump, Plant, Barracks, WarRoom, FirstWall, FirstNew = 26 };
