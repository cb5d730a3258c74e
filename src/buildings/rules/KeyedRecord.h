#pragma once

#include "buildings/rules/BuildingRecord.h"
#include "platform/foundation/Json.h"

/// A building as a timed update describes it, by the short names of its record. What is missing or makes no sense is 0.
BuildingRecord buildingRecordIn(const platform::Json& keyed);
