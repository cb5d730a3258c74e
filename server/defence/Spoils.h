#pragma once

#include "server/defence/Runs.h"

// What the defence event gives and sells: the rewards of waves and places, boxes, packages and missed days.

namespace server {

void grantWaveReward(const DefenceOrder& order);
void describeBoxes(const DefenceOrder& order);

/// Whether yesterday's place has a gift that is not yet paid.
bool isRankGiftDue(Session& session);

// Each is one operation.
DefenceError payRankGift(const DefenceOrder& order);
DefenceError sellYesterday(const DefenceOrder& order);
DefenceError openWaveBox(const DefenceOrder& order);
DefenceError listPackages(const DefenceOrder& order);
DefenceError sellPackage(const DefenceOrder& order);

} // namespace server
